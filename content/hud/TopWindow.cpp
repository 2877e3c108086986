/*
 * Builds what stands on the screen during play and stores the references in GameTopWindow,
 * StatsManager and WalkWindow. Parts that are seen only at times start switched off, and the
 * stored reference is the way to show them. The piece for the windows fills hud.top and the one
 * for the status fills hud.onFoot, so both must exist by then. AddMenu also leaves
 * top.leaderBoardButton for the scoreboard in Scores.cpp.
 */
#include <algorithm>

#include "content/controls/Layout.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/modes/Arena.h"
#include "content/modes/Mode.h"
#include "content/ui/Ui.h"
#include "foundation/TypeGame.h"
#include "hud/markers/UITagManager.h"
#include "hud/markers/WorldLabels.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/MessageWidgets.h"
#include "hud/results/DeathMessage.h"
#include "hud/scores/WaitingNote.h"
#include "hud/status/DownedNote.h"
#include "hud/status/HealthBarAnim.h"
#include "hud/status/JetpackFuelBehavior.h"
#include "hud/status/LinkBars.h"
#include "hud/status/MoneyPanel.h"
#include "hud/status/MoneyPanelController.h"
#include "hud/status/ReloadingUI.h"
#include "hud/status/StatsManager.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/PauseButtons.h"
#include "hud/windows/SpectatorUI.h"
#include "hud/windows/WalkWindow.h"
#include "net/matchmaking/RoomButtons.h"
#include "social/chat/ChatWindow.h"

// What is in view while the player plays: his bars at the upper left, the menu at the upper right, and rings around
// the crosshair.
namespace {

// Two fills share one track, the red bgBar added first and mainBer after it. The component sits on
// the track's object, so switching that off hides the whole bar.
HealthBarAnim& AddHealthBar(const Area& area, const Color& color, const Color& belowHalf) {
  Sprite& track = AddFrame(area, "", Palette::White);
  track.object.name = "health bar";
  const Area room = Inside(AddPlate(Inside(track), "gauge")).Inset(4);
  HealthBarAnim& bar = track.object.Add<HealthBarAnim>();
  bar.bgBar = AddFill(room, Palette::Red);
  bar.mainBer = AddFill(room, color);
  bar.colorAtRest = color;
  bar.colorBelowHalf = belowHalf;
  bar.mainBarAlpha = 0.92f;
  bar.animTime = 0.35f;
  return bar;
}

void AddHealth(GameTopWindow& top, StatsManager& stats, const Area& area) {
  Area row = Inside(AddGroup(area, "health"));
  stats.healthgameObject = row.parent;
  AddFrame(row.Inset(-6, -3), "card", Palette::Ink.WithAlpha(0.55f));
  top.healtsIcon = AddIcon(row.CutLeft(32, 6), "heart", Palette::Red).object;
  stats.healthLabel = AddHudLabel(row.CutRight(50, 6), "100", 26, Palette::Text, Alignment::Left);
  row = row.Inset(0, 3);
  stats.healthBarAnim = AddHealthBar(row, Palette::Green, Palette::Yellow);
  // The three bars stand in the same place and only the first starts switched on. The one for the
  // car is 4 lower at either edge, and the zombie's gets violet twice, so its colour stays the
  // same below half.
  stats.healthBarAnimInCar = Off(AddHealthBar(row.Inset(0, 4), Palette::Green, Palette::Yellow));
  stats.healthBarAnimZombie = Off(AddHealthBar(row, Palette::Violet, Palette::Violet));
  // Each bar sits on its track's object, so the sprites found here are the tracks, not the fills.
  stats.healthBar = stats.healthBarAnim->object.Find<Sprite>();
  stats.healthBarInCar = stats.healthBarAnimInCar->object.Find<Sprite>();
  stats.healthBarZombie = stats.healthBarAnimZombie->object.Find<Sprite>();
}

/// Armour and a vehicle's health take turns below the health.
void AddProtection(StatsManager& stats, const Area& area) {
  Area armour = Inside(Off(AddGroup(area, "armour")));
  stats.armorGameObject = armour.parent;
  AddIcon(armour.CutLeft(32, 6), "shield", Palette::Cyan);
  // Nothing is written here. The strip is cut off so that the armour's bar ends where those of the
  // health and the vehicle do, which keep theirs for a number.
  armour.CutRight(50, 6);
  stats.armorBar = AddGauge(armour.Inset(0, 3), Palette::Cyan);

  Area vehicle = Inside(Off(AddGroup(area, "vehicle")));
  stats.entityGameObject = vehicle.parent;
  AddIcon(vehicle.CutLeft(32, 6), "car", Palette::Orange);
  stats.entityHealthLabel = AddHudLabel(vehicle.CutRight(50, 6), "", 20, Palette::Text, Alignment::Left);
  stats.entityHealthBar = AddGauge(vehicle.Inset(0, 2), Palette::Orange);
}

void AddExperience(GameTopWindow& top, StatsManager& stats) {
  // This hangs on top.object and not on the layer of the stats, so hiding that layer leaves it in
  // view. The outer group is switched through top.panelLevel and the inner one through
  // stats.experienceWidget, each without the other.
  Widget& holder = AddGroup(AtTop(top.object, 78, {260, 26}), "level");
  top.panelLevel = holder.object;
  stats.experienceWidget = AddGroup(Inside(holder), "experience");
  Area row = Inside(*stats.experienceWidget);
  stats.experienceBarBG = AddFrame(row.Inset(-3), "card", Palette::White.WithAlpha(0));
  stats.lvlLabel = AddHudLabel(row.CutLeft(40, 4), "", 22, Palette::Yellow);
  stats.experienceBar = AddGauge(row.Inset(0, 4), Palette::Yellow);
}

void AddStats(GameTopWindow& top) {
  SceneObject& layer = AddLayer(top.object, "stats", HudDepth::Status);
  top.healthBar = layer;
  HideFor(layer, UITag::DisableOn_Spectator);
  Area bars = AtScreen(layer, Side::Low, Side::High, {300, 60}, 16);
  StatsManager& stats = bars.parent->Add<StatsManager>();
  top.statsManager = stats;
  AddHealth(top, stats, bars.CutTop(32, 4));
  AddProtection(stats, bars);
  AddExperience(top, stats);

  Area invisibility = Inside(AddGroup(At(top.object, {0, 76}, {200, 24}), "invisibility"));
  InvisibleIndicator& indicator = invisibility.parent->Add<InvisibleIndicator>();
  AddIcon(invisibility.CutLeft(24, 6), "eye_off");
  indicator.slider = AddBar(invisibility.Inset(0, 4), Palette::Cyan);
  indicator.maxTime = 10;
}

/// An icon and a number, for the modes that count without a clock of their own.
Label& AddCounter(const Area& area, const std::string& icon, Ref<SceneObject>& block) {
  // The number comes back as the result, but it is the whole plate that gets switched, so that
  // goes out through block. It starts switched off.
  Area room = Inside(Off(AddPlate(area, icon))).Inset(10, 6);
  block = room.parent;
  AddIcon(room.CutLeft(28, 4), icon);
  return AddHudLabel(room, "0", 26);
}

void AddCounters(GameTopWindow& top) {
  const auto places = AtTop(top.object, 16, {330, 44}).Columns(3, 6);
  top.lbPoints = AddCounter(places[0], "star", top.indicatorPoints);
  top.lbTimeGame = AddCounter(places[1], "clock", top.indicatorTimeGame);
  // The third place holds two blocks with switches of their own, pvpKills and containerKill.
  // AddCounter leaves both off, and the second is switched on again below.
  top.lbKillPVP = AddCounter(places[2], "skull", top.pvpKills);
  top.playerKillsLabel = AddCounter(places[2], "skull", top.containerKill);
  top.containerKill->SetActive(true);
  top.pvpTime = Off(SceneObject::Create("time", &top.object));  // the rounds' clocks stand with their scores

  OnlyIn(AddPurses(AtTop(top.object, 16, {320, 40}), 8).object, GameTypes::Sandboxes);
}

void AddLinkBars(const Area& area) {
  constexpr float lowest = 7;
  Widget& plate = AddPlate(area.Middle({44, 40}), "link");
  LinkBars& link = plate.object.Add<LinkBars>();
  link.good = Palette::Green;
  link.fair = Palette::Yellow;
  link.bad = Palette::Red;
  link.unlit = Palette::White.WithAlpha(0.25f);
  for (Area column : Inside(plate).Inset(7, 6).Columns(4, 3)) {
    // The size is read before the new bar is pushed, so the four heights are 7, 14, 21 and 28. The
    // last one just fills the plate: 40 less 6 at either edge is 28. A fifth bar would need a
    // lower step.
    const float height = lowest * static_cast<float>(link.bars.size() + 1);
    link.bars.push_back(AddFrame(column.CutBottom(height), "plain", link.unlit));
  }
}

void AddMenu(MatchHud& hud, GameTopWindow& top) {
  Area row = AtScreen(top.object, Side::High, Side::High, {370, ThumbRoom}, 3);
  // Each call of add cuts from the right end of this same row, so the order of the calls is the
  // order from right to left: pause, scores, chat. The link's bars and the honours get what is
  // left.
  const auto add = [&](const char* icon) -> Button& {
    Button& button = AddRoundButton(ForFingers(row.CutRight(ThumbRoom, 0).Middle({56, 56})), icon);
    GiveThumbRoom(button.object);
    return button;
  };
  Button& pause = add("pause");
  pause.object.Add<butPause>();
  hud.AddKey("Escape", pause.object);

  Button& scores = add("list");
  scores.object.name = "scores";
  // No action is bound here; AddScoreboard does that later through this reference.
  top.leaderBoardButton = scores.object;

  Button& chat = add("chat");
  chat.object.Add<butShowChat>();
  top.butChat = chat.object;

  AddLinkBars(row.CutRight(44, 4));
  Area honours = Inside(AddGroup(row, "honours"));
  top.indicatorPVP = honours.parent;
  top.leaderIcon = Off(AddIcon(honours.CutRight(35, 2), "crown", Palette::Yellow)).object;
  top.indicatorIamWinner = Off(AddIcon(honours.CutRight(35, 2), "trophy", Palette::Yellow)).object;
}

Widget& AddNote(SceneObject& parent, const char* term, float width) {
  Widget& plate = AddPlate(AtTop(parent, 115, {width, 30}), "note");
  AddHudLabel(Inside(plate).Inset(10, 2), Term(term), 19);
  return plate;
}

void AddWaitingNotes(GameTopWindow& top) {
  top.messageWait = Off(SceneObject::Create("waiting", &top.object));
  // Both notes lie in the same place under one switch, messageWait. Their masks are opposites, so
  // OnlyIn leaves one of the two in any single game type. The party's and the training's notes
  // hang outside it and have their own switches.
  OnlyIn(AddNote(*top.messageWait, "Hud/Waiting", 320).object, ~TypeGame::normal);
  OnlyIn(AddNote(*top.messageWait, "Hud/NobodyElse", 320).object, TypeGame::normal);
  WaitingNote& notes = top.object.Add<WaitingNote>();
  notes.partyNote = Off(AddNote(top.object, "Hud/WaitingForParty", 320)).object;
  notes.trainingNote = Off(AddNote(top.object, "Hud/WaitingOrTraining", 620)).object;
  // A mode counts as soon as one of its arenas is for training; one without arenas never does. The
  // normal type is masked out even if it has such an arena.
  notes.typesWithTraining = ~TypeGame::normal & TypesOfModes([](const Mode& mode) {
    return std::ranges::any_of(mode.arenas, [](const std::string& arena) { return FindArena(arena).isForTraining; });
  });
}

/// Who is seldom found where few play. It stands apart from all that thumbs are busy with.
void AddWayToOthers(MatchHud& hud) {
  // The component goes on the window's object, not on the button, because the button starts
  // switched off.
  ButtonOtherMode& way = hud.top->object.Add<ButtonOtherMode>();
  Button& button =
      AddButton(AtTop(hud.top->object, 170, {480, 46}), Term("Hud/OtherModes"), ButtonLook::Main, "people");
  way.button = Off(Bind(button, way, "OnClick")).object;
  GiveThumbRoom(button.object);
  hud.AddKey("J", button.object);
  // The button is 480 wide, so its edge is at 240 and the cap's middle stands 16 beyond it.
  hud.AddKeyCap(button.object, {256, 0});
}

void AddLines(GameTopWindow& top) {
  Area lines = AtScreen(top.object, Side::High, Side::High, {460, 388}, 16).CutBottom(156);  // below the kill feed
  // Six lines of 26 fill the 156 exactly, from top to bottom in this order. AddHudLabel switches
  // markup off; these lines switch it on again, so tags in their text take effect.
  for (Ref<Label>* line :
       {&top.lbMessage1, &top.lbMessage2, &top.lbMessage3, &top.lbMessage21, &top.lbMessage22, &top.lbMessage23}) {
    const Area place = lines.CutTop(26, 0);
    *line = Grounded(AddHudLabel(place.Inset(10, 0), "", 19, Palette::Text, Alignment::Right));
    (*line)->hasMarkup = true;
    (*line)->object.Add<clearMessage>();
  }
  top.lbWarning = Off(Grounded(AddHudLabel(At(top.object, {0, -144}, {640, 34}), "", 28, Palette::Yellow)));

  AddWaitingNotes(top);

  top.leaderHud = SceneObject::Create("leader", &top.object).Add<LeaderHUD>();
  top.leaderHud->labeltText =
      Grounded(AddHudLabel(AtTop(top.leaderHud->object, 152, {360, 30}), "", 24, Palette::Yellow));

  // It has to be created before the label below, which is placed on it.
  top.anchorCenter = SceneObject::Create("middle", &top.object);
  top.hitPercentObjectRAVLO = Off(AddHudLabel(At(*top.anchorCenter, {}, {120, 40}), "", 32));
}

void AddRings(GameTopWindow& top) {
  SceneObject& layer = AddLayer(top.object, "rings", HudDepth::Status);
  // The rings share one middle, with radii of 42, 52 and 62, so each lies around the one before.
  // All start switched off.
  const auto ring = [&](float size, const Color& color) -> Sprite& {
    return Off(AddRing(At(layer, {}, {size, size}), color));
  };
  top.ReloadAnimation = ring(84, Palette::White.WithAlpha(0.85f)).object;
  top.ApplicationMedKitAnimation = ring(104, Palette::Green).object;
  top.resurrectionHPBar = ring(124, Palette::Red);
  // The note is a child of the ring, so it comes and goes with it.
  Grounded(AddHudLabel(At(top.resurrectionHPBar->object, {0, 100}, {620, 32}), "", 22)).object.Add<DownedNote>();

  Widget& reloading = Off(AddGroup(At(layer, {}, {94, 94}), "reloading"));
  top.reloading = reloading.object.Add<ReloadingUI>();
  top.reloading->reloadingSpritrs = {AddRing(Inside(reloading), Palette::White)};
  top.reloading->noAmmo = AddHudLabel(At(reloading.object, {0, -74}, {260, 30}), Term("Hud/NoAmmo"), 24, Palette::Red);
}

void AddAilments(GameTopWindow& top) {
  SceneObject& layer = AddLayer(top.object, "ailments", HudDepth::Overlays);
  top.fireParticles = Off(AddOverlay(layer, "fire", Palette::Orange.WithAlpha(0.8f))).object;
  SceneObject& healing = Off(AddOverlay(layer, "healing", Palette::Green.WithAlpha(0.6f))).object;
  // Both steps start when the object is switched on. The fade takes 0.7 seconds and the switching
  // off waits as long, so the overlay ends by itself; a shorter wait would cut the fade short. The
  // other ailments have no such steps and stay until they are switched off.
  Animate(healing, {FadeTo(healing, 0, 0.7f), SwitchOff(healing, 0.7f)});
  top.healingParticles = healing;
  top.freezePanel = Off(AddOverlay(layer, "frost", Palette::WindowGlass)).object;
  top.stunPanel = Off(AddOverlay(layer, "stun", Palette::Ink)).object;
  top.electroPanel = Off(AddOverlay(layer, "shock", Palette::Cyan.WithAlpha(0.8f))).object;
}

}  // namespace

HUD_PIECE(HudLayer::Windows) {
  GameTopWindow& top = *hud.top;
  AddStats(top);
  AddCounters(top);
  AddMenu(hud, top);
  AddLines(top);
  AddWayToOthers(hud);
  AddRings(top);
  AddAilments(top);
  top.deathMessagePanel = top.object.Add<DeathMessage>();
  top.parentForHPAndInventory = SceneObject::Create("inventory", &top.object);
  top.butParachuteStage = Off(AddRoundButton(At(top.object, {0, -200}, {100, 100}), "parachute")).object;
  top.butParachuteStage->Add<ButtonParachuteStage>();
  hud.AddKey("Space", *top.butParachuteStage);
  // The button reaches 50 below its middle, so at -62 the cap's middle is 12 under its edge.
  hud.AddKeyCap(*top.butParachuteStage, {0, -62});
  hud.root.Add<MoneyPanelController>();
}

HUD_PIECE(HudLayer::Status) {
  WalkWindow& onFoot = *hud.onFoot;
  SceneObject& overlays = AddLayer(onFoot.object, "overlays", HudDepth::Overlays);
  // The group is only 2 by 2, but the flash inside it is stretched over the screen by its anchors.
  // The group's alpha of 0.55 is kept apart from the flash's own, which starts at 0, so the flash
  // can be faded without touching it.
  onFoot.textDamage =
      AddOverlay(AddGroup(At(overlays, {}, {2, 2}), "damage").object, "flash", Palette::Red.WithAlpha(0));
  onFoot.textDamage->object.Parent()->Find<Widget>()->color.a = 0.55f;
  onFoot.textShock = AddOverlay(overlays, "shock", Palette::Cyan.WithAlpha(0));

  // Without fuel there is nothing to see.
  JetpackFuelBehavior& fuel = At(onFoot.object, {0, -112}, {}).Add("fuel").Add<JetpackFuelBehavior>();
  // The behaviour stands on the outer object, which stays on, while this group is what it shows
  // and hides through fuel.icon.
  Area gauge = Inside(Off(AddGroup(At(fuel.object, {}, {170, 22}), "gauge")));
  fuel.icon = gauge.parent;
  AddIcon(gauge.CutLeft(22, 6), "fuel", Palette::Orange);
  fuel.slider = AddBar(gauge.Inset(0, 3), Palette::Orange);
  onFoot.fuelJetpack = fuel;

  // Either button may be missing, hence the test in the loop. The states are added to those that a
  // button already has.
  constexpr UITag outOfPlay = UITag::DisableOn_Resurrection | UITag::DisableOn_Spectator;
  for (const Ref<SceneObject>& button : {onFoot.buttonCrouch, onFoot.buttonLieDown})
    if (button) HideFor(*button, outOfPlay);
}
