/*
 * Lays the course over the HUD of an ordinary match. Gestures are made first, then tied to the
 * match's own controls through TutorialButton, which gives a control an id, a place and a hint.
 * After that come the lines of text, the way to skip, and the windows for the present, the driving
 * controls and the name. Most of it hangs in one layer called "course", but the lines belong to
 * the top window and the wheel button to the car window. What has to wait starts switched off, and
 * the course holds references to much of it.
 */
#include "content/tutorial/yard/YardHud.h"

#include <algorithm>
#include <map>
#include <string_view>

#include "content/Builder.h"
#include "content/catalogue/Weapons.h"
#include "content/catalogue/Wearables.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/lobby/Questions.h"
#include "content/progression/RewardTiles.h"
#include "controls/buttons/ButtonPositionLoader.h"
#include "controls/sticks/CameraZone.h"
#include "controls/sticks/HUDControlAvto.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Sprite.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/KeySigns.h"
#include "lobby/profile/Nicknames.h"
#include "progression/rewards/RewardsGrid.h"
#include "tutorial/course/CoursePanels.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "tutorial/firstmatch/DialogPanel.h"

namespace {

using Id = TutorialButtonId;

// Hints lie below windows, and the skip button goes 10 above these.
constexpr int yardHintDepth = 25, yardWindowDepth = 100;

// --- Hints ---

/// A finger, and the ways in which it goes.
SceneObject& AddGesture(TutorialManagerOld& course, const char* name, std::initializer_list<float> ways) {
  SceneObject& hint = SceneObject::Create(name, course.parentForAnimation.Get());
  AddInterfacePanel(hint, yardHintDepth);
  hint.Add<FingerScale>();
  SceneObject& shown = SceneObject::Create("for fingers", &hint);  // keys are named in the text
  shown.Add<OnlyForWay>().isForKeys = false;
  if (ways.size() == 0) AddIcon(At(shown, {}, {116, 116}), "ring", Palette::Yellow);
  for (const float way : ways) {
    // Ways are degrees counted from the right against the clock: 0 is right, 90 is up, 180 is
    // left. The arrow sits 92 from the middle in that direction and is turned by the same angle. A
    // gesture without ways gets a ring instead, as for a tap.
    const Vector3 place = Quaternion::Euler(0, 0, way) * Vector3::Right * 92;
    AddIcon(At(shown, {place.x, place.y}, {64, 64}), "next", Palette::Yellow).object.SetLocalEulerAngles({0, 0, way});
  }
  // The same finger in dark, 3 to the right and 3 lower, is drawn first as the shadow of the next.
  AddIcon(At(shown, {3, -65}, {84, 84}), "finger", Palette::Ink.WithAlpha(0.6f))
      .object.SetLocalEulerAngles({0, 0, 180});
  AddIcon(At(shown, {0, -62}, {84, 84}), "finger").object.SetLocalEulerAngles({0, 0, 180});
  hint.SetActive(false);
  course.listAnimation.push_back(hint);
  return hint;
}

void AddGestures(TutorialManagerOld& course, SceneObject& hud) {
  // Must be set before the first AddGesture, which hangs its hint below it.
  course.parentForAnimation = SceneObject::Create("hints that wait", &hud);
  course.animBtnTap = AddGesture(course, "tap", {});
  course.animBtnTapShoot = AddGesture(course, "hold", {});
  // One object serves both fields, so it is in listAnimation once; switching it through one field
  // switches it for the other too.
  course.animBtnSwipeLR = course.animBtnRotate = AddGesture(course, "to both sides", {0, 180});
  course.animBtnSwipeFB = AddGesture(course, "ahead", {90});
  course.animBtnSwipeLeft = AddGesture(course, "to the left", {180});
  course.animBtnSwipeRight = AddGesture(course, "to the right", {0});
  course.animCarGyroLeft = AddGesture(course, "tilt to the left", {180});
  course.animCarGyroRighr = AddGesture(course, "tilt to the right", {0});
}

// --- What it talks about ---

TutorialButton& Teach(SceneObject& control, Id id, const Ref<SceneObject>& place = nullptr,
                      const Ref<SceneObject>& hint = nullptr) {
  TutorialButton& lesson = control.Add<TutorialButton>();
  lesson.id = id;
  lesson.parentObj = place;
  lesson.animObj = hint;
  return lesson;
}

/// Whatever is not named here stays hidden.
void TeachPlaces(SceneObject& window, const std::map<std::string_view, Id>& ids, const Ref<SceneObject>& hint) {
  for (const Ref<ButtonPositionLoader>& place : window.FindAllBelow<ButtonPositionLoader>(Among::All)) {
    const auto id = ids.find(place->keyButton);
    // The lesson goes on the part that can be pressed, while the movable place around it is what
    // gets shown. A place without a collider has nothing to press and is passed over.
    const Ref<BoxCollider> control = place->object.FindBelow<BoxCollider>(Among::All);
    if (!control) continue;
    // A key missing from the map still gets a lesson, as Id::other. On foot "Jump" becomes
    // Id::jump with its place, "Shot" becomes Id::shoot without one.
    const Id named = id == ids.end() ? Id::other : id->second;
    Ref<SceneObject> shown = place->object;
    if (named == Id::shoot) shown = nullptr;  // steps switch that one also by its own object
    Teach(control->object, named, shown, hint);
  }
}

void TeachControls(TutorialManagerOld& course, SceneObject& hud, SceneObject& layer) {
  for (const Ref<CameraZone>& zone : hud.FindAllBelow<CameraZone>(Among::All)) {
    const float side = zone->object.LocalPosition().x;  // away from the stick
    // An area of no size gives an empty object that just marks a spot, at the zone's own x.
    Teach(zone->object, Id::rotate, At(layer, {side, -20}, {}).Add("on the view"));
  }
  // Five columns with gaps of 4 in a strip of 376 are 72 wide, so the first has its middle 152
  // left of the strip's. The lesson sits on a new object there, not on the weapon's own, and has
  // to be moved along if the weapons are laid out anew.
  Teach(AtScreen(layer, Side::Middle, Side::Low, {376, 62}, 8).Columns(5, 4)[0].Add("on the first weapon"),
        Id::switchWeapon, nullptr, course.animBtnTap);

  const GameTopWindow& top = *hud.FindBelow<GameTopWindow>(Among::All);
  Teach(*top.buttonGetInCar, Id::sitInCar, nullptr, course.animBtnTap);
  TeachPlaces(*hud.Child("on foot"), {{"Shot", Id::shoot}, {"Jump", Id::jump}}, course.animBtnTap);
  for (const Ref<ButtonPositionLoader>& place : hud.FindAllBelow<ButtonPositionLoader>(Among::All))
    if (place->keyButton == "Joystick")
      Teach(place->object.FindBelow<BoxCollider>(Among::All)->object, Id::joystick, place->object,
            course.animBtnSwipeFB);

  // The three ways of driving use the same keys for different ids: "CarHandBrake" is
  // carButtonEbrake, carJoystickEbrake or carGyroscopeEbrake. So each panel is taught with a map
  // of its own, besides an id for the panel as a whole.
  const HUDControlAvto& ways = *hud.FindBelow<HUDControlAvto>(Among::All);
  Teach(*ways.hudButton, Id::carButtonControll);
  Teach(*ways.hudJoystic, Id::carJoystickControll);
  Teach(*ways.hudGyroscope, Id::carGyroscopeControll);
  TeachPlaces(*ways.hudButton,
              {{"CarGas", Id::carForwardAlt},
               {"CarBrake", Id::carBackwardAlt},
               {"CarButtonLeft", Id::carLeft},
               {"CarButtonRight", Id::carRight},
               {"CarHandBrake", Id::carButtonEbrake}},
              course.animBtnTap);
  TeachPlaces(*ways.hudJoystic, {{"CarJoystick", Id::carJoystickJoy}, {"CarHandBrake", Id::carJoystickEbrake}},
              course.animBtnTap);
  TeachPlaces(*ways.hudGyroscope, {{"CarGas", Id::carGyroscopeForward}, {"CarHandBrake", Id::carGyroscopeEbrake}},
              course.animBtnTap);
  // Tilting has no control to press, so an empty object bears this lesson.
  Teach(At(*ways.hudGyroscope, {}, {}).Add("in the middle"), Id::carGyroscopeTurn);
}

// --- What it says ---

Label& AddLine(const Area& area, const Color& color, const char* portrait) {
  Label& line = AddLabel(area.Inset(portrait ? 96 : 20, 8), "");
  line.color = color;
  // Frame and portrait hang on the label, so switching the line off hides them too. The text is
  // inset equally on both sides, so its middle is also that of the full area and the frame fits
  // around it. In the coach's line, 96 high, the portrait takes 76 after a margin of 10, and the
  // text starts 10 further on.
  const Area back(line.object, area.Size());
  AddFrame(back, "card", Palette::Ink.WithAlpha(0.85f)).depth = line.depth - 1;
  if (portrait) AddImage(back.Inset(10).CutLeft(76).Square(), portrait).depth = line.depth;
  return Off(line);
}

void AddLines(GameTopWindow& top) {
  SceneObject& layer = AddLayer(top.object, "course", HudDepth::Messages);
  top.lbTextTutorial = AddLine(AtTop(layer, 96, {620, 70}), Palette::Yellow, nullptr);
  top.lbTextTutorialTony = AddLine(AtTop(layer, 96, {680, 96}), Palette::White, "Persons/Coach");

  SceneObject& last = AddLayer(layer, "last picture", yardWindowDepth);
  // The frame begins with no opacity instead of being switched off.
  top.sprEndTutor = AddFrame(At(last, {}, {720, 380}), "card", Palette::Ink.WithAlpha(0));
  Area room = Inside(*top.sprEndTutor).Inset(24);
  AddLabel(room.CutTop(60), Term("Tutorial/Passed"), TextLook::Title);
  AddLabel(room.CutTop(60), Term("Tutorial/PassedHint"));
  EndTutorialPanel& panel = AddGroup(room, "rewards").object.Add<EndTutorialPanel>();
  // Areas count in the units of their parent, so the room is measured again around the new group.
  // Two cuts of 60 and their gaps leave 188 of 332 in height, enough for tiles of 132.
  panel.rewardPanelUI = AddRewardPanel(Area(panel.object, room.Size()).Middle({3 * 132, 132}));
  panel.rewards = {{RewardGroups::Cash, "", 40000}, {RewardGroups::Coins, "", 150}};
}

/// It stays above all that the course asks.
void AddSkip(TutorialManagerOld& course, SceneObject& hud, SceneObject& layer) {
  Area corner = AtScreen(AddLayer(layer, "way out", yardWindowDepth + 10), Side::High, Side::High, {236, 56}, 16);
  // Of 236 in width, 170 stay for the button. Its key cap at -102 therefore lies just outside the
  // left edge, which is at -85.
  corner.CutRight(56, 10);  // for the pause
  SceneObject& skip = Bind(AddButton(corner.Inset(0, 4), Term("Tutorial/Skip")), course, "Skip").object;
  AddKeyCap(At(skip, {-102, 0}, {22, 22}), "P");
  hud.Find<KeyFingers>()->keys.push_back({"P", skip, {}});
}

// --- What it asks ---

void AddPresent(TutorialManagerOld& course, SceneObject& layer) {
  course.windowFreeWeapon = Off(AddLayer(layer, "present", yardWindowDepth));
  Window window = AddWindow(*course.windowFreeWeapon, Term("Tutorial/Present"), {640, 440});
  // Without the cross the window offers one button, the one that takes the present.
  window.close.object.SetActive(false);
  course.buttonFreeWeapon =
      AddButton(window.content.CutBottom(68).Middle({280, 68}), Term("Tutorial/Take"), ButtonLook::Main);
  AddLabel(window.content.CutBottom(64), Term("Tutorial/PresentHint"));
  const auto halves = window.content.Columns(2);
  // Weapons and wearables come from tables with different row types, so the search is generic.
  // Both ids have to be in their tables, as the row found is read at once.
  const auto showOffer = [](const Area& area, const auto& rows, std::string_view id) {
    const auto row = std::ranges::find(rows, id, [](const auto& candidate) { return candidate.offer.id; });
    AddImage(AddCard(area).Inset(10), "AtlasShopGuns/" + row->offer.Model()).keepsAspect = true;
  };
  showOffer(halves[0], WeaponRows(), TutorialManagerOld::weaponKey);
  showOffer(halves[1], WearableRows(), TutorialManagerOld::armorKey);
}

void AddWaysOfDriving(TutorialManagerOld& course, SceneObject& hud, SceneObject& layer) {
  course.CarControls = Off(AddLayer(layer, "ways of driving", yardWindowDepth));
  Window window = AddWindow(*course.CarControls, Term("Tutorial/Driving"), {620, 300});
  // The cross and the button below do the same: a choice needs no confirming, and either just
  // hides the window. The wheel brings it back.
  Bind(window.close, course, "HideCarControls");
  Bind(AddButton(window.content.CutBottom(68).Middle({260, 68}), Term("Profile/Done"), ButtonLook::Main), course,
       "HideCarControls");
  AddDrivingChoice(window.content.CutTop(80));

  CarWindow& driving = *hud.FindBelow<CarWindow>(Among::All);
  Bind(AddIconButton(AtScreen(driving.object, Side::Low, Side::High, {64, 64}, 120), "wheel"), course,
       "ShowCarControls")
      .object.name = "ways of driving";
}

void AddNames(SceneObject& layer) {
  // The component sits on the layer, which stays on, while the window it holds starts off.
  WindowMessageNickName& names = layer.Add<WindowMessageNickName>();
  names.windowNickName = Off(AddLayer(layer, "name proposal", yardWindowDepth));
  FillNameProposal(names);
}

}  // namespace

void AddYardHud(TutorialManagerOld& course) {
  SceneObject& hud = AddMatchHud();
  SceneObject& layer = AddLayer(hud, "course", HudDepth::Messages);
  // TeachControls passes these hints on to the lessons; called earlier, it would hand over empty
  // references.
  AddGestures(course, layer);
  TeachControls(course, hud, layer);
  AddLines(*hud.FindBelow<GameTopWindow>(Among::All));
  AddSkip(course, hud, layer);
  AddPresent(course, layer);
  AddWaysOfDriving(course, hud, layer);
  AddNames(layer);
}
