/*
 * Builds the panels, steps and counters of four guided courses. A step template lists in nextSteps
 * pairs of an awaited value and the step that follows, and the counters put on buttons, panels and
 * scene objects carry these values. The two sides are joined by equal strings alone, so a value
 * renamed on one side no longer matches the other. The objects made for the whole run hold a
 * course's key and its panel; that key is also the middle part of the names of its step templates.
 */
#include "content/tutorial/Courses.h"

#include <string>
#include <vector>

#include "content/Builder.h"
#include "content/catalogue/Possessions.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/texts/Texts.h"
#include "content/ui/Ui.h"
#include "content/ui/icons/Icons.h"
#include "engine/core/content/Resources.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/GameModesUI.h"
#include "lobby/play/OfflineEntries.h"
#include "lobby/play/PlayButtons.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "missions/beacons/MissionBeacon.h"
#include "net/matchmaking/RoomButtons.h"
#include "tutorial/guided/InGameTutorBlockPanel.h"
#include "tutorial/guided/InGameTutorial.h"
#include "tutorial/guided/InGameTutorialObject.h"
#include "tutorial/guided/InGameTutorialStep.h"
#include "tutorial/guided/LobbyCourse.h"
#include "tutorial/guided/TutorialGoals.h"
#include "tutorial/guided/TutorialWaits.h"

/// The courses that lead through the lobby, a first match, the chests and the missions of the city.
namespace {

// The veil lies at 20 and the message line at 60, so the line stays readable over the veil. Its
// outline, text and skip button are raised by one more.
constexpr int veilDepth = 20, lineDepth = 60;

// --- What a step waits for ---

constexpr const char* skip = "Skip";

// Adds a counter of the chosen kind with a single value and returns it, so that the caller can set
// what is special to that kind. A second call on the same object adds another component instead of
// a second value.
template <typename Kind = InGameTutorialBtn>
Kind& Counts(SceneObject& object, const std::string& value) {
  Kind& counted = object.Add<Kind>();
  counted.values = {{.value = value}};
  return counted;
}

/// Marked by an arrow, and free to be used under the veil.
void Points(SceneObject& button, const std::string& value, Vector3 arrowPlace) {
  // Counts has just stored one entry, so front() exists. Both flags belong to that entry, not to
  // the whole component.
  InGameTutorialBtn& pointed = Counts(button, value);
  pointed.values.front().enableOnThisStep = pointed.values.front().unlockThis = true;
  pointed.prefabForEnable = Resources::Load<SceneObject>("Tutorial/Arrow");
  pointed.prefabLocalPosition = arrowPlace;
}

// --- The panels ---

Area AddMessageLine(InGameTutorBlockPanel& panel, const Area& area) {
  Sprite& line = AddFrame(area, "panel", Palette::Ink);
  line.depth = lineDepth;
  // The negative inset makes the outline 2 units larger than the line on each side.
  AddFrame(Inside(line).Inset(-2), "outline", Palette::Blue).depth = lineDepth + 1;  // windows are dark, too
  // The panel is given the whole line here, while the label inside it is set by the caller. What
  // is returned is the room left within the margins, from which a button can still be cut.
  panel.labelObj = line.object;
  return Inside(line).Inset(16, 8);
}

// It starts empty, as the text differs from step to step. Its depth is one above the line, or the
// line's own background could cover it.
Label& AddMessage(const Area& area) {
  Label& label = AddLabel(area, "", TextLook::Body, Alignment::Left);
  label.depth = lineDepth + 1;
  return label;
}

void AddSkipButton(const Area& area) {
  Button& button = AddButton(area, Term("Tutorial/Skip"));
  // A button consists of several widgets with depths of their own. Adding the same 61 to all of
  // them lifts the button above the line and keeps their order among themselves.
  for (const Ref<Widget>& widget : button.object.FindAllBelow<Widget>(Among::All)) widget->depth += lineDepth + 1;
  GiveThumbRoom(button.object);
  // The button starts switched off and is itself what the counter enables. A step has to list this
  // value in nextSteps to be left by it; Take, for one, does not.
  InGameTutorialBtn& way = Counts(Off(button).object, skip);
  way.values.front().enableOnThisStep = true;
  way.enableOnStart = {button.object};
  button.object.Add<CloseOnEscape>();
}

}  // namespace

Sprite& AddPointingFinger(const Area& area) {
  using namespace ZAV::UI::Animation;
  Sprite& finger = AddIcon(area, "finger");
  TweenSettings bounce;
  bounce.target = finger.object;
  bounce.animationType = AnimType::Position;
  // The end is reckoned from where the finger stands now, so it must be laid out before this. The
  // movement is local: a caller who moves or turns the parent moves or turns the bounce with it.
  bounce.endVector = finger.object.LocalPosition() + Vector3::Up * 16;
  bounce.time = 0.45f;
  bounce.easeType = EaseType::EaseInOutSine;
  bounce.loop = true;
  Animate(finger.object, {bounce});
  return finger;
}

TEMPLATE("Tutorial/Arrow") { AddPointingFinger({root, Vector2{84, 84}}); }

// The panel for courses in the lobby: a veil, a line with text and skip button, and a timer.
TEMPLATE("Tutorial/LobbyPanel") {
  AddInterfacePanel(root, 110);
  InGameTutorBlockPanel& panel = root.Add<InGameTutorBlockPanel>();
  Widget& veil = AddVeil(root);
  veil.depth = veilDepth;
  // The veil starts off, because some steps that use this panel set blockScreen to false.
  panel.BlockBG = Off(veil).object;
  Area line = AddMessageLine(panel, At(root, {0, -256}, {452, 60}));
  // The button is cut off first and the text gets the rest: 452 less two margins of 16 is 420, and
  // less 128 for the button and 12 for the gap leaves 280.
  AddSkipButton(line.CutRight(128, 12).Inset(0, 2));
  panel.textLabel = AddMessage(line);
  // After 6 seconds the value "Read" is counted, which matters to a step that lists it, such as
  // GotchaEnd.
  Counts<InGametutorialWatetime>(root, "Read").wateTime = 6;
}

/// Nothing is covered: the match goes on.
TEMPLATE("Tutorial/MatchPanel") {
  AddInterfacePanel(root, 110);
  InGameTutorBlockPanel& panel = root.Add<InGameTutorBlockPanel>();
  // A tiny empty group takes the veil's place, so that the panel still has an object to switch.
  panel.BlockBG = Off(AddGroup(Area(root, Vector2{2, 2}), "no veil")).object;
  panel.textLabel = AddMessage(AddMessageLine(panel, AtTop(root, 150, {620, 76})));
  Counts<InGametutorialWatetime>(root, "Read").wateTime = 20;
}

// --- The lobby: the way into the next match ---

TEMPLATE("InGameTutorial/new_lobby_tutorial/Start") {
  InGameTutorialStep& step = root.Add<InGameTutorialStepSaveKey>();
  step.startStepMessage = {"Play"};
  step.messageShift = {-118, -47, 0};  // beside the button
  // "Play" leads on to Mode. The other two values name no further step: a friend's lead or the
  // skip button ends the course here.
  step.nextSteps = {{"Play", "Mode"}, {"Led", ""}, {skip, ""}};
}

/// Whatever he does here, he has found the way.
TEMPLATE("InGameTutorial/new_lobby_tutorial/Mode") {
  InGameTutorialStep& step = root.Add<InGameTutorialStep>();
  step.startStepMessage = {"Mode"};
  // "Join" is counted by several buttons, whichever mode he picks. Hiding the list of modes counts
  // as "Back" and returns to Start, where the play button is pointed at again.
  step.nextSteps = {{"Join", ""}, {"Back", "Start"}, {"Led", ""}, {skip, ""}};
  step.blockScreen = step.saveStep = false;
  step.skipOnLoaded = step.reloadTutorOnStart = true;
}

// Puts the counters for Start and Mode on the finished lobby. The results of the searches are
// dereferenced at once, so these parts must exist by now, and the objects "play", "follows the
// leader" and "hint" must keep their names.
LOBBY_PIECE(101) {
  SceneObject& play = *lobby.mainMenu.Descendant("play");
  Points(play, "Play", {0, 110, 0});
  LobbyCourse& course = lobby.menu.object.Add<LobbyCourse>();
  course.firstButton = play;

  const GameModesUI& modes = *lobby.menu.object.Find<GameModesUI>();
  Counts(modes._gameModeDummy->buttonPlayGame->object, "Join");
  Counts(modes._gameModesHolder->FindBelow<ButtonFindGame>(Among::All)->object, "Join");
  // There is no need to find a back button: the holder's being disabled is the event.
  Counts<InGameTutorialOnDisable>(*modes._gameModesHolder, "Back").staysEnabled = true;
  Counts<InGameTutorialBtnAdventure>(lobby.waysToPlay.FindBelow<btnStartAdventure>(Among::All)->object, "Join");
  // A friend takes him into matches.
  Counts<InGameTutorialOnEnable>(*lobby.mainMenu.Descendant("follows the leader"), "Led").staysEnabled = true;
  // The message takes its place.
  Counts<InGameTutorialDisabler>(*modes._gameModesHolder->Descendant("hint"), "Join").staysEnabled = true;
}

// --- The first match after that ---

TEMPLATE("InGameTutorial/new_tutorial/Start") {
  // This course has a single step and names no next one. It waits 9 seconds before its text, which
  // then stays for 8.
  InGameTutorialStep& step = root.Add<InGameTutorialStepSaveKey>();
  step.waitAfterStart = 9;  // who comes from the old course is told first what he plays
  step.startStepMessage = {"Match"};
  step.waitAfterPrintText = 8;
  step.stepPriority = 1;
  step.skipOnLoaded = true;
}

// --- Chests ---

constexpr Vector3 besideFirstChest = {116, 9, 0};

TEMPLATE("InGameTutorial/new_tutorial_gotcha/Start") {
  InGameTutorialStep& step = root.Add<InGameTutorialStepSaveKey>();
  step.startStepMessage = {"Chest"};
  step.messageShift = besideFirstChest;
  // Opening leads to Take. Closing the screen ends the lesson, here as well as in Take, so he is
  // not held in it.
  step.nextSteps = {{"Open", "Take"}, {"Close", ""}, {skip, ""}};
  step.blockScreen = false;
}

// It says nothing at its start. The text comes at its end and stands for 4 seconds.
TEMPLATE("InGameTutorial/new_tutorial_gotcha/Take") {
  InGameTutorialStep& step = root.Add<InGameTutorialStep>();
  step.nextSteps = {{"Taken", ""}, {"Close", ""}};
  step.endStepMessage = {"Prize"};
  step.messageShift = besideFirstChest;
  step.waitAfterPrintText = 4;
  step.blockScreen = false;
}

// Shows the text that Take keeps for its end, but at the start, and goes on after the panel's 6
// seconds or by the skip button.
TEMPLATE("InGameTutorial/new_tutorial_gotcha/GotchaEnd") {
  InGameTutorialStep& step = root.Add<InGameTutorialStepSaveKey>();
  step.startStepMessage = {"Prize"};
  step.messageShift = besideFirstChest;
  step.nextSteps = {{"Read", ""}, {skip, ""}};
  step.blockScreen = false;
}

// Unlike Points it loads no arrow and leaves unlockThis alone, since the chest steps do not block
// the screen.
void AddChestLesson(SceneObject& open) { Counts(open, "Open").values.front().enableOnThisStep = true; }
void AddPrizeLesson(SceneObject& take) { Counts<InGameTutorialGetMoney>(take, "Taken").staysEnabled = true; }
void EndChestLesson(SceneObject& close) { Counts(close, "Close"); }

// --- Missions of the city ---

TEMPLATE("InGameTutorial/new_mission_Tutorial/Start") {
  InGameTutorialStep& step = root.Add<InGameTutorialStepSaveKey>();
  step.waitAfterStart = 3;
  step.nextSteps = {{"Beacon", "Follow"}};
  step.blockScreen = false;
}

TEMPLATE("InGameTutorial/new_mission_Tutorial/Follow") {
  InGameTutorialStep& step = root.Add<InGameTutorialStepSaveKey>();
  step.startStepMessage = {"Missions"};
  // Four events end the lesson, whichever comes first: 20 seconds of the match panel, the nearest
  // beacon, a visit to one, or a mission that runs.
  step.nextSteps = {{"Read", ""}, {"Nearest", ""}, {"Visit", ""}, {"Work", ""}};
  step.blockScreen = false;
}

// One counter watches all beacons for "Beacon", one on a child object handles "Nearest", and each
// beacon gets its own for "Visit". The beacons are collected once, so they must stand below this
// object before the call; one added later is not counted.
void AddMissionLesson(SceneObject& beacons) {
  InGameTutorialMissionBeaconEnabled& seen = Counts<InGameTutorialMissionBeaconEnabled>(beacons, "Beacon");
  InGameTutorialSellectNear& nearest =
      Counts<InGameTutorialSellectNear>(SceneObject::Create("pointer to the nearest", &beacons), "Nearest");
  for (const Ref<MissionBeacon>& beacon : beacons.FindAllBelow<MissionBeacon>(Among::All)) {
    seen.beacons.push_back(beacon);
    Counts<InGameTutorialVisit>(beacon->object, "Visit").staysEnabled = true;  // he is offered a mission
    nearest.objects.emplace_back(beacon->object);
  }
}

void EndMissionLesson(SceneObject& task) { Counts<IngameTutorialLoadMap>(task, "Work").staysEnabled = true; }

// --- For the whole run ---

POSSESSION(120) {
  // The key serves as the object's name and as tutorialKey, and must equal the folder in the names
  // of the step templates. The depth stays 0 for the lobby, while the match courses pass that of
  // the messages.
  const auto add = [&](const char* key, const char* panel, int depth = 0) {
    InGameTutorial& tutorial = SceneObject::Create(key, &root).Add<InGameTutorial>();
    tutorial.tutorialKey = key;
    tutorial.panelPrefab = Resources::Load<SceneObject>(panel);
    tutorial.depthPanel = depth;
  };
  add("new_lobby_tutorial", "Tutorial/LobbyPanel");
  add("new_tutorial_gotcha", "Tutorial/LobbyPanel");
  add("new_tutorial", "Tutorial/MatchPanel", HudDepth::Messages);
  add("new_mission_Tutorial", "Tutorial/MatchPanel", HudDepth::Messages);
  SceneObject::Create("pressed button", &root).Add<InGameTutorialStepOnDisable>();
}

// The keys are those which steps give as startStepMessage or endStepMessage; "Prize" serves two
// steps. "Match_keys" is the wording of "Match" for a keyboard, with Esc in place of the button.
TEXTS("respect_tutor") {
  text("Play", "Your next match begins here!", "Следующий матч начинается здесь!");
  text("Mode", "Pick what you want to play, and join in!", "Выберите, во что сыграть, и вперёд!");
  text("Match", "Good luck! The button at the top right leads back to the lobby.",
       "Удачи! Кнопка вверху справа вернёт вас в лобби.");
  text("Match_keys", "Good luck! Esc leads back to the lobby.", "Удачи! Esc вернёт вас в лобби.");
  text("Chest", "New levels bring chests. Open them here!", "За новые уровни дают сундуки. Открывайте их здесь!");
  text("Prize", "It is yours! New clothes and weapons wait in the shop.",
       "Это ваше! Новые вещи и оружие ждут в магазине.");
  text("Missions", "People on yellow spots have work for you. A ring shows the way to the nearest.",
       "У людей на жёлтых кругах есть для вас работа. Кольцо показывает путь к ближайшему.");
}

ICONS() { icon.Also("ring", {"iconMap_Red Cercle"}); }
