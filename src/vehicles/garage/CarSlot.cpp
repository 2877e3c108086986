/*
 * Holds one vehicle and tells its listeners about it by named events. A new vehicle's preview is
 * put into an Image on the slot's own object before "TextureLoaded" and then "SlotSellected" are
 * raised. Using the slot goes on to PrivateCarManager, which has to exist by then.
 */
#include "vehicles/garage/CarSlot.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"

DESCRIBE(CarSlot, EventCommander) {
  FIELD(loadImage);
  OPERATION(SetActive);
}

void CarSlot::Init() {
  EventCommander::Init();
  InitEvents({"SlotSellected", "TextureLoaded", "ValueChanged", "AlternativeText", "StartInterfaceAnimation",
              "StopInterfaceAnimation"});
}

void CarSlot::OnEnable() {
  if (GameController::instance && GameController::instance->currentMapType == mapType::Small) object.SetActive(false);
}

// Null empties the slot without an event, so listeners are not told that the vehicle is gone.
void CarSlot::SetNewCar(const Ref<EntityBehavior>& car) {
  behavior = car;
  if (car && GameTopWindow::instance && loadImage) LoadAndAddTexture(*car);
}

void CarSlot::LoadAndAddTexture(const EntityBehavior& curCar) {
  if (curCar.nameSpritePreview.empty()) return;
  Texture().texture = curCar.LoadPreview();
  RiseEvent(this, "TextureLoaded", {Ref<Object>(Texture())});
  RiseEvent(this, "SlotSellected", {Ref<Object>(this)});
}

void CarSlot::SetActive(bool /*val*/) {
  if (!std::exchange(_isSetUp, true)) return;
  // The null place asks the manager to find one near the player. A refused call, as during the
  // cooldown, returns false and starts no animation.
  if (PrivateCarManager::instance->CallCar(Ref<SceneObject>(), true, false))
    RiseEvent(this, "StartInterfaceAnimation", {interfaceAnimationTime(), true});
}

void CarSlot::StopAnimation() { RiseEvent(this, "StopInterfaceAnimation"); }

Image& CarSlot::Texture() {
  // The image is added on the first request and found again later, so a texture put in once is
  // there for the next caller.
  const Ref<Image> found = object.Find<Image>();
  Image& image = found ? *found : object.Add<Image>();
  image.color.a = 0;
  image.SetEnabled(false);
  return image;
}

std::string CarSlot::slotName() const { return object.name; }

std::string CarSlot::elementName() const { return behavior ? behavior->object.name : ""; }

float CarSlot::interfaceAnimationTime() const { return PrivateCarManager::instance->culldown(); }
