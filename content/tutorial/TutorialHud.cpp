/*
 * Turns the HUD of a match into that of the tutorial. It gives controls tags, by which the lessons
 * hide them or place hints on them, adds the plates for task and dialog, and puts a skip button in
 * the corner. The templates are the pictures and the question that the lessons load by name. The
 * layers are ordered so that the question covers the messages, while pause and skip stay above it.
 */
#include "content/tutorial/TutorialHud.h"

#include "content/Builder.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "controls/buttons/ButtonPositionLoader.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Sprite.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/messages/MessageWidgets.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/PauseButtons.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/screens/ItemSlotSelector.h"
#include "lobby/scene/GameUI.h"
#include "tutorial/firstmatch/DialogPanel.h"
#include "tutorial/firstmatch/Drills.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "tutorial/firstmatch/MultiTag.h"
#include "world/map/MapWindow.h"

namespace {

constexpr int hintDepth = 25;  // above the cells of the weapons
// Derived from one another, so that moving the messages keeps the order: messages, question, ways
// out.
constexpr int questionDepth = HudDepth::Messages + 1, waysOutDepth = questionDepth + 1;

void Tag(SceneObject& object, const std::string& tag) { object.Add<MultiTag>().tags = {tag}; }

// Besides the tag it gets UIEvents, for controls whose press a lesson has to notice.
void TagPressable(SceneObject& control, const std::string& tag) {
  Tag(control, tag);
  control.Add<UIEvents>();
}

// A control gets two tags: its place bears the key itself, such as "Shot", and the part with the
// collider "Shot button". The lessons hide by the first and hint at the second. A place without a
// collider gets the first alone.
void TagControls(SceneObject& hud, SceneObject& layer) {
  for (const Ref<ButtonPositionLoader>& place : hud.FindAllBelow<ButtonPositionLoader>(Among::All)) {
    Tag(place->object, place->keyButton);
    if (const Ref<BoxCollider> control = place->object.FindBelow<BoxCollider>(Among::All))
      TagPressable(control->object, place->keyButton + " button");
  }
  const WalkWindow& onFoot = *hud.FindBelow<WalkWindow>(Among::All);
  Tag(onFoot.grenadeSlotSelector->object, "Grenade slot");
  TagPressable(onFoot.consumableSlotSelector->object.Find<ItemSlotSelector>()->slotButton->object, "Medicine button");

  const GameTopWindow& top = *hud.FindBelow<GameTopWindow>(Among::All);
  // Three parts share one tag, so hiding "Scores" takes them all away.
  for (const Ref<SceneObject>& part : {top.leaderBoardButton, top.containerKill, top.panelLevel}) Tag(*part, "Scores");
  Tag(*hud.FindBelow<MapWindow>(Among::All)->panelMiniMap, "Map");

  // The view has no place of its own, and the cells of the weapons come only with the inventory.
  Tag(At(layer, {230, -20}, {}).Add("on the view"), "View");
  // An empty object stands where the first cell will be. Five columns with gaps of 4 in 376 are 72
  // wide each, and the first of them is taken.
  Tag(AtScreen(layer, Side::Middle, Side::Low, {376, 62}, 8).Columns(5, 4)[0].Add("on the first weapon"), "Weapon");
}

/// The task stands where a match has its clock, the dialog below it.
void AddMessages(SceneObject& hud, SceneObject& layer) {
  // The match's own panel is kept and given a new plate. Its old holder must be switched off
  // before the field is overwritten, or it would stay in sight with no one to hide it.
  MessagePanel& task = *hud.FindBelow<MessagePanel>(Among::All);
  task.holder->object.SetActive(false);
  task.holder = AddPlate(AtTop(layer, 14, {380, 64}), "task", Palette::Ink.WithAlpha(0.85f));
  task.label = AddLabel(Inside(*task.holder).Inset(12, 4), "");
  task.label->color = Palette::Yellow;
  task.showAnimationTime = task.hideAnimationTime = 0.25f;

  DialogPanel& dialog = layer.Add<DialogPanel>();
  // The task ends at 14 + 64 = 78, so the dialog at 88 leaves a gap of 10.
  dialog.holder = AddPlate(AtTop(layer, 88, {700, 120}), "dialog", Palette::Ink.WithAlpha(0.88f));
  dialog.showAnimationTime = 0.3f;
  Area room = Inside(*dialog.holder).Inset(10);
  // The portrait is cut off first; of 680 within the margins, 564 remain for the text.
  const Area portrait = room.CutLeft(100, 16);
  AddFrame(portrait, "card", Palette::Blue);
  dialog.personTexure = AddImage(portrait);
  dialog.label = AddLabel(room, "", TextLook::Body, Alignment::Left);
}

/// No question of the lessons covers them.
void AddWaysOut(SceneObject& hud) {
  // The pause button gets a panel of its own, which lifts it above the question without moving the
  // rest of the HUD.
  AddInterfacePanel(hud.FindBelow<butPause>(Among::All)->object, waysOutDepth);
  Area corner = AtScreen(AddLayer(hud, "skip", waysOutDepth), Side::High, Side::High, {236, 56}, 16);
  // The piece cut off is not used: it keeps 66 free, and 170 of the 236 remain for the skip
  // button.
  corner.CutRight(56, 10);  // for the pause
  SceneObject& skip = Off(AddButton(corner.Inset(0, 4), Term("Tutorial/Skip"))).object;
  GiveThumbRoom(skip);
  // The button reaches 85 to the left of its middle and the key cap to 91, so the cap stands just
  // outside it.
  AddKeyCap(At(skip, {-102, 0}, {22, 22}), "P");
  TagPressable(skip, GamePlayTutorialManager::KEY_SKIP_TUTORIAL_BUTTON);
  hud.Find<KeyFingers>()->keys.push_back({"P", skip, {}});
}

// The name makes the text keys and the method: "AutoFire" binds to "ChooseAutoFire", so that
// method must exist under this spelling. The button and the icon are cut off first, and the hint
// fills what is left.
void AddWayOfFiring(Area area, const char* icon, const std::string& name, ShootingTypeChoice& choice) {
  area = AddCard(area).Inset(8);
  Bind(AddButton(area.CutBottom(60), Term("Tutorial/" + name), ButtonLook::Main), choice, "Choose" + name);
  AddIcon(area.CutTop(84), icon, Palette::Yellow);
  AddLabel(area, Term("Tutorial/" + name + "Hint"));
}

}  // namespace

// The tags are given while the HUD is still that of the match, before messages and skip button are
// added. GameUI is added if the HUD has none, so there are never two through this call.
void AddTutorialHud() {
  SceneObject& hud = AddMatchHud();
  if (!hud.Find<GameUI>()) hud.Add<GameUI>();
  SceneObject& layer = AddLayer(hud, "tutorial", HudDepth::Messages);
  layer.Add<MultiTagManager>();
  TagControls(hud, layer);
  AddMessages(hud, layer);
  AddWaysOut(hud);
}

/// From above: most controls are at the lower edge.
TEMPLATE("Tutorial/Finger") {
  // The root lies on the control: the ring surrounds it, and the finger points down at it from 88
  // above. The dark finger, 3 to the right and 3 lower, is drawn as its shadow.
  AddInterfacePanel(root, hintDepth);
  root.Add<FingerScale>();
  AddIcon(At(root, {}, {116, 116}), "ring", Palette::Yellow);
  AddIcon(At(root, {3, 85}, {84, 84}), "finger", Palette::Ink.WithAlpha(0.6f));
  AddIcon(At(root, {0, 88}, {84, 84}), "finger");
}

TEMPLATE("Tutorial/Swipe") {
  AddInterfacePanel(root, hintDepth);
  root.Add<FingerScale>();
  // Turned by 180 degrees the finger points up, like one laid on the screen, and the sign beside
  // it shows which way to swipe.
  AddIcon(At(root, {}, {96, 96}), "finger").object.SetLocalEulerAngles({0, 0, 180});
  AddIcon(At(root, {84, 24}, {64, 64}), "next", Palette::Yellow);
}

TEMPLATE("Tutorial/WayOfFiring") {
  ShootingTypeChoice& choice = root.Add<ShootingTypeChoice>();
  AddInterfacePanel(root, questionDepth);
  Window window = AddWindow(root, Term("Tutorial/WayOfFiring"), {780, 480});
  // Escape goes through the window's own close button, so both ways of closing end in the same
  // method.
  choice.closing = {.key = "Escape",
                    .control = Bind(window.close, choice, "Close").object,
                    .urgency = static_cast<int>(Urgency::Ahead)};  // of the pause, which stays in sight
  // The note is cut off before the columns are made, so it runs below both cards.
  AddLabel(window.content.CutBottom(26), Term("Tutorial/ChangeLater"), TextLook::Small);
  const auto halves = window.content.Columns(2);
  AddWayOfFiring(halves[0], "aim", "AutoFire", choice);
  AddWayOfFiring(halves[1], "shoot", "Button", choice);
}
