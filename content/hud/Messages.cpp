/*
 * Builds the widgets that bring news during a match and hands the controllers the references they
 * work through. The piece at the end makes one layer for the kill feed and one for the other news,
 * then calls the builders in turn. The system overlays go below the object of hud.system instead,
 * so that has to be set before the piece runs. Texts that change during play start empty, and
 * several widgets are patterns, kept in a template cell or switched off, from which a controller
 * takes its look.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/progression/RewardTiles.h"
#include "content/ui/Ui.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/content/Resources.h"
#include "engine/sound/AudioClip.h"
#include "engine/widgets/layout/SpringMover.h"
#include "foundation/animations/UIAnimator.h"
#include "hud/messages/FlyingPointsController.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/GoalCard.h"
#include "hud/messages/KillNotificationController.h"
#include "hud/messages/KillNotificationGrid.h"
#include "hud/messages/ManagerLabelCoins.h"
#include "hud/messages/MessageBase.h"
#include "hud/messages/MessageManager.h"
#include "hud/messages/MessageWidgets.h"
#include "hud/messages/MessageWindow.h"
#include "hud/scores/KillStreaksManagerUI.h"
#include "net/connection/NetworkStatusUI.h"
#include "world/audio/SoundPlayers.h"

// News of the match: the kill feed at the right, lines and cards at the top, and what covers it all.
namespace {

// Builds the pattern line of the feed. The cuts eat into one room, so their order sets the layout:
// of a width of 300 the inset leaves 284, each nick takes 116 and a gap of 6, and the weapon gets
// the last 40.
KillNotification& AddKillLine(const Area& area) {
  Widget& all = AddGroup(area, "kill");
  KillNotification& line = all.object.Add<KillNotification>();
  all.object.Add<SpringMover>();
  line._mainObject = all;
  Area room = Inside(all);
  line._bg = AddFrame(room, "card", Palette::Ink.WithAlpha(0.55f));
  // Covers the same room as _bg and has the yellow outline as its child, so switching this sprite
  // takes the outline along.
  line._spriteMyPlayer = AddFrame(room, "card", Palette::Ink.WithAlpha(0.8f));
  AddFrame(Inside(*line._spriteMyPlayer), "card_outline", Palette::Yellow);
  room = room.Inset(8, 1);
  line._killerNick = AddHudLabel(room.CutLeft(116, 6), "", 18, Palette::Text, Alignment::Right);
  line._killedNick = AddHudLabel(room.CutRight(116, 6), "", 18, Palette::Text, Alignment::Left);
  line._killerNick->overflow = line._killedNick->overflow = Overflow::Cut;  // long names keep their size
  line._spriteWeapon = AddIcon(room, "Kill_Rifles");
  line._killedNameColor = Palette::QuietText;
  line._myTeamColor = Palette::Cyan;
  line._enemyTeamColor = Palette::Orange;
  return line;
}

/// In the corner, below the buttons of the menu.
KillNotificationGrid& AddKillFeed(SceneObject& parent, const std::string& name) {
  SceneObject& feed = SceneObject::Create(name, &parent);
  // The height of 236 is 66 kept free at the top and 170 for the grid, which is room for five
  // lines of 34.
  Area room = AtScreen(feed, Side::High, Side::High, {300, 66 + 170}, 12);
  KillNotificationGrid& lines = feed.Add<KillNotificationGrid>();
  lines._grid = AddGrid(room.CutBottom(170), 34);
  // The place of a line follows from the name of its object, so whoever adds lines has to name
  // them in the wanted order.
  lines._grid->sortsByName = true;
  // The negative inset lets the line reach 2 beyond its cell at the top and at the bottom.
  lines._exampleNotification = AddKillLine(TemplateCell(*lines._grid).Inset(0, -2));
  return lines;
}

// Puts three separate components on one layer: the short notice, the goal card and the task panel.
// The notice and the card start switched off, the plate of the task does not.
void AddNewsLine(SceneObject& layer) {
  GameplayNotificationController& news = layer.Add<GameplayNotificationController>();
  news.notificationTypeUI = {{TypeOfNotification::Default, Palette::White},
                             {TypeOfNotification::YouWasKilled, Palette::Red},
                             {TypeOfNotification::YouKilled, Palette::Green}};
  news.lableTop = Off(Grounded(AddHudLabel(AtTop(layer, 118, {640, 32}), "", 24)));
  SceneObject& line = news.lableTop->object;
  // The fade waits 3 seconds and takes 0.4, so the line may go off at 3.4 and no sooner. Change
  // these numbers together, or the fade is cut short or an invisible line stays on.
  Animate(line, {FadeTo(line, 0, 0.4f, 3), SwitchOff(line, 3.4f)});
  line.Add<PlaySoundOnEnable>().soundKey = "Notice";

  GoalCard& goal = layer.Add<GoalCard>();
  Widget& card = Off(AddPlate(AtTop(layer, 150, {640, 84}), "goal", Palette::Ink.WithAlpha(0.75f)));
  goal.card = card.object;
  goal.label = AddHudLabel(Inside(card).Inset(20, 6), "", 34, Palette::Yellow);
  // The plate of 84 less 6 at either edge leaves 72, enough for two lines of size 34.
  goal.label->maxLines = 2;

  MessagePanel& task = layer.Add<MessagePanel>();
  task.holder = AddPlate(AtTop(layer, 80, {340, 64}), "task");
  task.label = AddLabel(Inside(*task.holder).Inset(12, 6), "");
}

// Makes a message of two labels with the same text box: the front one, and a dark copy shifted by
// {2, -3} that serves as its shadow. The copy is a child of the front label, so it follows when
// that is moved or scaled. A text has to be set on both.
template <typename Kind>
Kind& AddAnnouncement(SceneObject& examples, float size = 44) {
  Kind& message = SceneObject::Create("announcement", &examples).Add<Kind>();
  message.lbTxtF = AddHudLabel(At(message.object, {}, {640, size + 10}), "", size, Palette::Yellow);
  message.lbTxtBack = AddHudLabel(At(message.lbTxtF->object, {2, -3}, {640, size + 10}), "", size, Palette::Ink);
  message.lbTxtF->effect = message.lbTxtBack->effect = TextEffect::None;
  // Puts the copy behind its parent, over which it would otherwise be drawn as a child.
  message.lbTxtBack->depth = -1;
  return message;
}

void AddAnnouncements(SceneObject& layer) {
  MessageManager& manager = AddGroup(At(layer, {0, 64}, {2, 2}), "announcements").object.Add<MessageManager>();
  // The examples hang below an object that is switched off, so they stay unseen while the manager
  // holds references to them.
  SceneObject& examples = Off(SceneObject::Create("examples", &layer));
  MsgScaleToCenter& zooming = AddAnnouncement<MsgScaleToCenter>(examples);
  zooming.animationTimeBeforeParticle = zooming.animationTimeAfterParticle = 0.35f;
  MsgScaleToCenter& huge = AddAnnouncement<MsgScaleToCenter>(examples, 84);
  huge.animationTimeBeforeParticle = huge.animationTimeAfterParticle = 0.25f;
  MsgScaleToUp& rising = AddAnnouncement<MsgScaleToUp>(examples);
  // The player sits on the front label, so the shadow rises with it.
  rising.animationComp = rising.lbTxtF->object.Add<ClipPlayer>();
  rising.animText = Resources::Load<AnimationClip>("Hud/Rise");
  using enum TypeAnimMessage;
  // Three examples serve five types. A change to zooming therefore shows in normalMsg, levelUp and
  // longTimeMessage alike.
  manager.listExampleMsg = {{bottomToUp, rising},
                            {normalMsg, zooming},
                            {missionComplete, huge},
                            {levelUp, zooming},
                            {longTimeMessage, zooming}};
  manager.sampleColor = {{IdClForMsg::levelUp, Palette::Yellow, Palette::Ink},
                         {IdClForMsg::failedMission, Palette::Red, Palette::Ink}};
}

// Builds the card for streaks. Its manager goes on the layer, which stays on, because the plate
// itself starts switched off.
void AddStreakCard(SceneObject& layer) {
  Widget& plate = Off(AddPlate(AtTop(layer, 188, {320, 64}), "streak"));
  KillStreakUI& card = plate.object.Add<KillStreakUI>();
  layer.Add<KillStreaksManagerUI>().killStreakUI = card;
  card.widget = plate;
  card.killStreakSound = Resources::Load<AudioClip>("Sounds/Interface/Reward");
  Area room = Inside(plate).Inset(10, 6);

  // Both groups cover the whole room and put a 48 wide icon at its left, so they overlap if they
  // are shown together.
  Area reward = Inside(AddGroup(room, "reward")), progress = Inside(AddGroup(room, "progress"));
  card.rewardContainer = reward.parent;
  card.rewardIcon = AddIcon(reward.CutLeft(48), "medal", Palette::Yellow);
  // Hangs below the plate: the upper edge lies at -84 + 48 = -36 from the middle, and the plate
  // ends at -32.
  card.rewardGrid = AddGrid(At(*reward.parent, {0, -84}, {300, 96}), 96, 3);
  card.rewardUI = AddRewardTile(TemplateCell(*card.rewardGrid));
  card.progressContainer = progress.parent;
  card.rprogressIcon = AddIcon(progress.CutLeft(48), "medal", Palette::QuietText);
  Area count = progress.CutRight(70);
  // The bar is cut first and takes the lowest 16 of the 52 in height, which leaves 36 for the
  // figures above it.
  card.rprogressBar = AddGauge(count.CutBottom(16, 0), Palette::Yellow);
  card.progressLabel = AddHudLabel(count, "");

  // The cut area is not used. It keeps the texts clear of the icon that either group shows there,
  // and must come after the groups were given the full room.
  room.CutLeft(48, 10);
  card.score = AddHudLabel(room.CutRight(70, 6), "", 30, Palette::Yellow);
  card.title = AddHudLabel(room.CutTop(30, 0), "", 25, Palette::Text, Alignment::Left);
  card.subText = AddHudLabel(room, "", 17, Palette::QuietText, Alignment::Left);
}

void AddFlyingMoney(SceneObject& layer) {
  ManagerLabelCoins& coins = At(layer, {200, 40}, {}).Add("amounts").Add<ManagerLabelCoins>();
  // The pattern for an amount. Its coin is a child placed left of the text: the label begins at
  // -55 and the icon ends at -60.
  coins.instLabel = Off(AddHudLabel(At(layer, {}, {110, 40}), "0", 32, Palette::Text, Alignment::Left));
  AddIcon(At(coins.instLabel->object, {-84, 0}, {48, 48}), "coin");
  coins.bonuseIconsList = {{TypeLabelBonuse::Cash, "cash", Palette::Green},
                           {TypeLabelBonuse::Gold, "coin", Palette::Yellow},
                           {TypeLabelBonuse::Points, "star", Palette::White}};
  coins.colorMinus = Palette::Red;

  FlyingPointsController& flying = SceneObject::Create("flying points", &layer).Add<FlyingPointsController>();
  flying.example = Off(SceneObject::Create("icon", &flying.object)).Add<FlyingPoints>();
  flying.example->sprite = AddIcon(At(flying.example->object, {}, {40, 40}), "coin");
  // The clips move the sprite within the flying object, so their sway is added to the path of the
  // object itself.
  flying.example->anim = flying.example->sprite->object.Add<ClipPlayer>();
  for (const char* clip : {"Hud/FlyingPointsAnimation_1", "Hud/FlyingPointsAnimation_2"})
    flying.example->anim->others.push_back(Resources::Load<AnimationClip>(clip));
  // The kinds differ in icon and color alone. The closing 0.9 equals the length of the two clips
  // loaded above.
  const auto flight = [](const char* icon, const Color& color) {
    return FlyingPointsInfo{icon, color, true, "", "", 1, 0.9f};
  };
  flying.CashFlyingPointsInfo = flight("cash", Palette::Green);
  flying.GoldFlyingPointsInfo = flight("coin", Palette::Yellow);
  flying.HealtsFlyingPointsInfo = flight("heart", Palette::Red);
  flying.AmmoFlyingPointsInfo = flight("shoot", Palette::White);
  flying.JetpackFlyingPointsInfo = flight("fuel", Palette::Orange);
}

// Both notes made with this stand in the same place, so they cover each other if shown at once.
Sprite& AddSystemNote(SceneObject& layer, const char* term) {
  Sprite& note = Off(AddFrame(At(layer, {0, 100}, {400, 60}), "panel", Palette::Ink));
  AddLabel(Inside(note).Inset(12, 6), Term(term));
  return note;
}

void AddSystemOverlays(MessageWindow& system) {
  SceneObject& layer = system.object;
  SceneObject& view = AddLayer(layer, "view", HudDepth::Overlays);
  system.deformationPanel = Off(AddOverlay(view, "jolt", Palette::Ink.WithAlpha(0.6f))).object;
  system.blindingPanel = Off(SceneObject::Create("blinding", &view));
  SceneObject& flash = AddOverlay(*system.blindingPanel, "flash", Palette::White.WithAlpha(0), true).object;
  // The white is full after 0.1 seconds, begins to fade at 2 and is gone at 3.2. It starts with no
  // alpha, so nothing flashes before the first step.
  Animate(flash, {FadeTo(flash, 1, 0.1f), FadeTo(flash, 0, 1.2f, 2)});

  system.blockPanel = Off(AddVeil(layer)).object;
  // Holds the veil and the panel together, so that one switch shows or hides both.
  system.panelReconnect = Off(SceneObject::Create("reconnect", &layer));
  AddVeil(*system.panelReconnect);
  Area room = AddPanel({*system.panelReconnect, Vector2{480, 220}});
  AddButton(room.CutBottom(60).Middle({280, 60}), Term("Hud/ToLobby"), ButtonLook::Plain, "home")
      .object.Add<butCancelRecconect>();
  AddLabel(room, Term("Hud/Reconnecting"));
  system.noConnection = AddSystemNote(layer, "Game_Common/chest_no_internet");
  system.mapUnavailable = AddSystemNote(layer, "Hud/MapUnavailable");
}

}  // namespace

HUD_PIECE(HudLayer::Messages) {
  KillNotificationController& feed =
      AddLayer(hud.root, "kill feed", HudDepth::Status).Add<KillNotificationController>();
  feed._topGrid = AddKillFeed(feed.object, "on foot");
  // Lies in the same corner as the other grid, hence it starts switched off.
  feed._downGrid = Off(AddKillFeed(feed.object, "in a vehicle"));

  SceneObject& layer = AddLayer(hud.root, "news", HudDepth::Messages);
  AddNewsLine(layer);
  AddAnnouncements(layer);
  AddStreakCard(layer);
  AddFlyingMoney(layer);
  AddSystemOverlays(*hud.system);
}
