// Builds a scene of nine cards, each showing interface components wired up by hand. The scene
// walks the cards table, makes a card with a title for an entry and passes the remaining room to
// its function. An Area is a piece of room from which cuts take strips, so the order of the cuts
// is the layout. Components that wait for something else to call them go onto a switched-off
// object instead.
#define CONTENT_PACK WORKSHOP_PACK
#include "combatants/player/PlayerTransformViews.h"
#include "content/Builder.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/tutorial/Courses.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/results/RAVLOEndWindow.h"
#include "missions/hud/MissionBanners.h"
#include "missions/hud/OldMissionsWindow.h"
#include "missions/story/MissionTargetKills.h"
#include "net/connection/NetworkStatusUI.h"
#include "progression/reputation/MapDistrict.h"
#include "social/screens/FriendsHints.h"
#include "store/bank/BankButtons.h"
#include "store/purchases/RestorePurchases.h"
#include "store/subscriptions/InAppSubscriptionsControllerOLD.h"
#include "tutorial/course/CourseHelpers.h"
#include "tutorial/course/CoursePanels.h"
#include "tutorial/course/Learning.h"
#include "tutorial/course/TutorialSteps.h"
#include "tutorial/guided/DistrictLessons.h"
#include "tutorial/guided/TutorialGoals.h"

/// Earlier or other forms of what players see in a better one. The scene "Earlier" keeps them at work, each on a card.
namespace earlier {

void ShowRoyaleSum(Area area) {
  RAVLOEndGameWindow& end = area.Add("royale").Add<RAVLOEndGameWindow>();
  // From here on the room belongs to the window's own object, so what is added goes into the
  // window and not beside it.
  area = Area(end.object, area.Size());
  const auto add = [](const Area& place, const char* text) -> Label& { return AddHudLabel(place, text, 20); };
  Area head = area.CutTop(30);
  end.winnerLabel = add(head.CutRight(100), "Winner");
  // Placed inside the winner's label, so both take the same spot.
  end.looserLabel = add(Inside(*end.winnerLabel), "Beaten");
  end.playerNameLabel = add(head, "Ada");
  // Takes the addresses of the window's fields, so that a label is made and stored in one go. The
  // room is captured by reference: a call cuts its own strip of 26, and the next row starts below
  // it.
  const auto row = [&](std::initializer_list<std::pair<Ref<Label>*, const char*>> labels) {
    const std::vector<Area> places = area.CutTop(26, 2).Columns(static_cast<int>(labels.size()));
    std::size_t next = 0;
    for (const auto& [label, text] : labels) *label = add(places[next++], text);
  };
  row({{&end.myPlaceLabel, "#3"}, {&end.playersPlayedLabel, "/ 30"}, {&end.rankLabel, "3"}, {&end.killsLabel, "4"}});
  row({{&end.rankPointsLabel, "100"},
       {&end.killPointsLabel, "20"},
       {&end.hitPointsLabel, "5"},
       {&end.rewardLabel, "125"}});
  end.spectatorButton = AddIcon(area, "eye").object;
}

void ShowLostMission(Area area) {
  SceneObject& banner = SceneObject::Create("lost mission", area.parent);
  // The button is placed beside the banner and not in it, so it stays within reach while the
  // banner is hidden. Its strip is cut first because the banner takes all the room that is left.
  AddButton(area.CutBottom(40), "Again").object.Add<ButtonToggleGameObject>().goToToggle = banner;
  WindowLostMission& lost = banner.Add<WindowLostMission>();
  // The window component sits on the banner, but the widget it works with is this group, which
  // holds both plates.
  Widget& all = AddGroup(Area(banner, area.rect), "banner");
  lost.widget = all;
  const std::vector<Area> halves = Inside(all).Rows(2, 4);
  lost.top = AddPlate(halves[0], "top", Palette::Red);
  lost.bot = AddPlate(halves[1], "bottom");
  AddLabel(Inside(*lost.top), Term("Missions/TimeOut"));
  AddLabel(Inside(*lost.bot), "Hot noodles");
}

void ShowMissionExit(Area area) {
  OldMissionsWindow& window = area.Add("missions").Add<OldMissionsWindow>();
  // The field takes the object behind the Area that AddPanel returns, and the text is put into
  // that same object, so the two go together.
  window.panelEndMission = AddPanel(Area(window.object, area.Size())).parent;
  AddLabel(Area(*window.panelEndMission, area.Size()), "Leave this mission?");
}

/// Three notices, each with a button that closes it.
void ShowRestoring(Area area) {
  area.parent->Add<RestorePurchases>();
  InfoForRestorePurchase& notices = area.parent->Add<InfoForRestorePurchase>();
  const std::vector<Area> rows = area.Rows(3, 4);
  // The last parameter has no name and is not read: its type alone tells which closing component
  // the button gets. That is why the calls below pass null pointers cast to a type.
  const auto add = [&]<typename Closing>(const Area& row, const char* text, Closing*) {
    Widget& notice = AddPlate(row, "notice");
    Area room = Inside(notice);
    // A strip as wide as the row is high gives a square button.
    AddIconButton(room.CutRight(row.rect.height), "close").object.Add<Closing>();
    AddLabel(room, text, TextLook::Small);
    return Ref(notice.object);
  };
  notices.cloudPanel_Restore = add(rows[0], "All is restored", static_cast<ButHideRestoredPanel*>(nullptr));
  notices.cloudPanel_NotRestored = add(rows[1], "Nothing was restored", static_cast<ButHideNotRestored*>(nullptr));
  notices.cloudPanel_NoInternet = add(rows[2], "There is no connection", static_cast<ButHideNoInternet*>(nullptr));
}

/// A pack that gives something on top, and one that does not.
void ShowPacks(Area area) {
  const std::vector<Area> packs = area.Columns(2);
  for (const Area& pack : packs) AddPriceTag(AddCard(pack).CutTop(40), PriceLook::Cash, "500");
  packs[1].Add("no bonus").Add<RemoveBonusMoney>();
  BankAdditionalMoney& bonus = packs[0].Add("bonus").Add<BankAdditionalMoney>();
  Area room = Area(bonus.object, packs[0].Size()).CutBottom(50).Inset(16, 8);
  // Both icons share this strip. The cash one starts switched off, so that it does not cover the
  // coin.
  const Area icon = room.CutLeft(34);
  bonus.goldIcon = AddIcon(icon, "coin", Palette::Yellow).object;
  bonus.cashIcon = Off(AddIcon(icon, "cash", Palette::Green)).object;
  bonus.amountLabel = AddHudLabel(room, "+50");
}

void ShowFiring(Area area) {
  TutorialSelectShoot& question = area.Add("firing").Add<TutorialSelectShoot>();
  const std::vector<Area> rows = Area(question.object, area.Size()).Rows(2);
  // The handler is given by name as text, so renaming the method means changing the string here as
  // well.
  Bind(AddButton(rows[0], "I fire"), question, "SelectSimpleShoot");
  Bind(AddButton(rows[1], "It fires by itself"), question, "SelectAutoFire");
}

void ShowMoney(Area area) {
  HowTakeMoneyPanel& panel = area.parent->Add<HowTakeMoneyPanel>();
  // The panel component sits on the card's object and not on the gray screen, so switching that
  // screen off leaves the panel itself on.
  panel.grayScreen = AddPlate(area, "money").object;
  Area room(*panel.grayScreen, area.Size());
  panel.buttonOK = Bind(AddButton(room.CutBottom(44), Term("Lobby/Ok")), panel, "DeactivateGrayScreen");
  AddLabel(room, "Matches and missions pay money.", TextLook::Small);
}

void ShowLearning(Area area) {
  SceneObject& walk = area.Add("walk");
  Learning& learning = walk.Add<Learning>();
  // Cut off before the walk takes its room, so the button that starts the walk lies outside it.
  Bind(AddButton(area.CutBottom(40), "Show me"), learning, "startLearning");
  Area room(walk, area.rect);
  learning.fieldMessage = AddLabel(room.CutTop(30), "", TextLook::Small);
  const char* icons[] = {"home", "shop", "people"};
  const std::vector<Area> places = room.Columns(std::size(icons));
  for (std::size_t i = 0; i < std::size(icons); ++i) {
    SceneObject& button = AddIconButton(places[i].Middle({50, 50}), icons[i]).object;
    button.Add<LearningCallback>();
    // The items follow the order of the icons, and i + 1 makes their texts count from 1 to 3.
    learning.items.push_back({.itemTransform = button, .itemText = Join("Tap on number ", i + 1)});
  }
  learning.finger = AddPointingFinger(Area(walk, Vector2{40, 40})).object;
}

void ShowJoining(Area area) {
  Widget& line = AddPlate(area.Middle({260, 48}), "joining");
  FriendsUIJoinMessage& message = line.object.Add<FriendsUIJoinMessage>();
  // The plate itself is made the button, so a tap anywhere on the message calls the handler.
  Bind(MakeButton(line), message, "HideMessage");
  AddLabel(Inside(line), "You join Bob's match", TextLook::Small);
}

// The order here is the order in which the grid is filled. The functions share one signature, so a
// new card needs a function that takes an Area and one entry in this table.
constexpr std::pair<const char*, void (*)(Area)> cards[] = {{"A royale, summed up", ShowRoyaleSum},
                                                            {"A lost mission", ShowLostMission},
                                                            {"The way out of a mission", ShowMissionExit},
                                                            {"Restored purchases", ShowRestoring},
                                                            {"More in a pack", ShowPacks},
                                                            {"Who fires", ShowFiring},
                                                            {"Where money comes from", ShowMoney},
                                                            {"A finger that leads", ShowLearning},
                                                            {"Joining a friend", ShowJoining}};

/// They wait for a course, a mission or a match that asks for them.
void AddWaitingOnes() {
  // Switched off before the components are added, so none of them is added to an active object.
  SceneObject& waiting = Off(SceneObject::Create("waiting"));
  waiting.Add<TutorialMob>();
  waiting.Add<ExampleTutor>();
  waiting.Add<MissionTargetKillPlayer>();
  // The view's list holds the two transform views that are added here to the same object.
  waiting.Add<NetView>().streamed = {waiting.Add<NetTransformViewCustomForPlayer>(),
                                     waiting.Add<ZAVNetTransformView>()};

  SceneObject& district = Copy(*Resources::Load<SceneObject>("ReputationMap/DistrictExample"), {.parent = &waiting});
  // The lessons below point to this tile in the copied district. The prefab must therefore hold a
  // MapDistrict, whose bar is read at once for the last of them.
  const Ref<MapDistrict> tile = district.Find<MapDistrict>();
  district.Add<InGameTutorialDistCaptured>();
  district.Add<InGameTutorialObjectEnableBlock>();
  district.Add<inGameTutorialUnlockDistrict>().mapDistrict = tile;
  district.Add<inGameTutorialGetPoints>().bar = tile->reputationNormalBar;
}

SCENE("Earlier") {
  SceneObject& root = AddInterface(Palette::Ink);
  Grid& grid = AddGrid(AtScreen(root, Side::Middle, Side::Middle, {1020, 620}), 200, 3);
  // The title strip is cut off first, and the function then gets its own copy of what remains, so
  // it may cut and reassign the Area freely.
  for (const auto& [title, show] : cards) {
    Area room = AddCard(NextCell(grid));
    AddLabel(room.CutTop(24, 6), title, TextLook::Small, Alignment::Left);
    show(room);
  }
  AddWaitingOnes();
  // On an object of its own and not under the switched-off one.
  SceneObject::Create("subscription").Add<InAppSubscriptionsControllerOLD>();
}

}  // namespace earlier
