/*
 * Builds the touch controls for grenades and the detonator, and the marks that a homing weapon
 * draws on its target. The grenade button and the marks are functions of their own, so that
 * vehicles can have them too; the two pieces at work here put them on the walking window. Each
 * builder hands its parts to a component, which shows them when they are needed.
 */
#include "content/weapons/ArsenalHud.h"

#include "content/controls/Layout.h"
#include "content/hud/Words.h"
#include "controls/aiming/ButtonGrenade.h"
#include "controls/sticks/PressToCameraZone.h"
#include "engine/physics/Collider.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WalkWindow.h"
#include "weapons/aiming/TargetDetectorUI.h"
#include "weapons/explosives/Detonator.h"

ButtonGrenade& AddGrenadeButton(MatchHud& hud, const Area& place) {
  SceneObject& object = AddRoundButton(place, "grenade").object;
  object.name = "throw";
  ButtonGrenade& grenade = object.Add<ButtonGrenade>();
  grenade.buttonCollider = object.Find<BoxCollider>();
  grenade.pressSprite = AddIcon(Area(object, place.Size()), "ring", Palette::Yellow);
  // The list is taken after the press ring is added, so the ring is in it, and before the group
  // exists, or the group would become its own child. With all pictures in the group they can be
  // hidden while the button object itself stays on.
  const std::vector<Ref<SceneObject>> looks = object.Children();
  grenade.sprites = SceneObject::Create("looks", &object);
  for (const Ref<SceneObject>& look : looks) look->SetParent(grenade.sprites.Get());
  object.Add<PressToCameraZone>();
  hud.AddKey("G", object);
  return grenade;
}

// The buttons for grenades.
HUD_PIECE(HudLayer::Controls) {
  WalkWindow& window = *hud.onFoot;
  window.butGrenade = AddGrenadeButton(hud, AtControl(window.object, "Grenade"));
  hud.GuardTrigger(window.butGrenade->object);

  SceneObject& detonator = AddRoundButton(AtControl(window.object, "Detonator"), "blast").object;
  detonator.name = "detonator";
  detonator.Children().back()->Find<Sprite>()->color = Palette::Orange;
  detonator.Add<butDetonator>();
  window.butDetonator = Off(detonator);
  hud.AddKey("F", detonator);
  hud.AddSign(detonator);
}

void AddTargetMarks(TargetMarks& marks, float capture) {
  SceneObject& layer = marks.object;
  marks.minFocusWidth = 64;
  marks.humanDefaultHeight = 2;
  marks.vehicleDefaultHeight = 3;
  const Area middle(layer, Vector2{64, 64});

  Sprite& focus = Off(AddIcon(middle, "ring", Palette::Yellow));
  // The ring starts at 2.2 times its size, about 141 across, and shrinks to 64 in `capture`
  // seconds. The start is set explicitly, so that a second run does not begin from the closed
  // ring.
  auto closing = ScaleTo(focus.object, 1, capture);
  closing.changeStartVector = true;
  closing.startVector = Vector3::One * 2.2f;
  marks.targetFocusSprite = focus;
  marks.targetFocusAnimator = Animate(focus.object, {closing});

  Sprite& lock = Off(AddIcon(middle, "locked_on", Palette::Red.WithAlpha(0)));
  lock.depth = focus.depth + 1;
  marks.targetCatchSprite = lock;
  // The red mark starts transparent and waits for the ring: with a `capture` of 0.8 it fades in
  // from 0.8 to 0.9 seconds. It lies one step above the ring.
  marks.targetCatchAnimator = Animate(lock.object, {FadeTo(lock.object, 1, 0.1f, capture)});

  const auto addMargin = [&] {
    return Ref(Off(AddFrame(Area(layer, Vector2{3, 90}), "plain", Color().WithAlpha(0.6f))).object);
  };
  marks.leftMargin = addMargin();
  marks.rightMargin = addMargin();
  marks.aim = Off(AddFrame(Area(layer, Vector2{14, 3}), "plain", Palette::Yellow)).object;
  marks.targetDistanceLabel = Off(AddHudLabel(Area(layer, Rect{60, 50, 70, 28}), "", 22, Palette::Yellow));
  marks.targetDistanceIndicator = marks.targetDistanceLabel->object;
}

// The marks of a homing weapon in his hands.
HUD_PIECE(HudLayer::Controls) {
  AddTargetMarks(AddLayer(hud.onFoot->object, "homing", HudDepth::Markers).Add<TargetDetectorUI>(), 0.8f);
}
