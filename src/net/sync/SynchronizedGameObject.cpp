/*
 * Answers whose an object is through its NetView, and limits remote calls to the owner's copy.
 * Wake looks for the views; the queries then go through netView(), which a derived class may
 * replace, and the numbers come out as -1 where there is no view. GetControll ties the object to
 * the owner of another one. The rest finds the renderer and makes the copies jump for a while.
 */
#include "net/sync/SynchronizedGameObject.h"

#include "engine/core/content/Describe.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/TransformView.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/storage/settings.h"

DESCRIBE(SynchronizedGameObject, EventCommander) {
  FIELD(_mainRender);
  FIELD(_netView);
  FIELD(_lerpTransformNet);
}

void SynchronizedGameObject::Wake() {
  EventCommander::Wake();
  if (!_netView) _netView = object.FindAbove<NetView>();
  _lerpTransformNet = object.Find<TransformView>();
  // JumpInsteadOfGliding puts this value back when its time is over.
  if (_lerpTransformNet) initialTeleportParam = _lerpTransformNet->position.teleportDistance;
}

bool SynchronizedGameObject::isMine() const {
  const Ref<NetView> view = netView();
  // Without a view there is no other owner, so it counts as its own.
  return !view || view->IsMine();
}

int SynchronizedGameObject::viewId() const {
  const Ref<NetView> view = netView();
  return view ? view->number : -1;
}

void SynchronizedGameObject::SetViewId(int number) {
  if (const Ref<NetView> view = netView()) view->number = number;
}

int SynchronizedGameObject::ownerId() const {
  const Ref<NetView> view = netView();
  return view && !settings::offlineMode() ? view->Owner() : -1;
}

void SynchronizedGameObject::SetOwnerId(int player) {
  const Ref<NetView> view = netView();
  if (!view || settings::offlineMode()) return;
  view->canBeTakenOver = true;
  view->SetOwnerHere(player);
}

void SynchronizedGameObject::GetControll(const Ref<SynchronizedGameObject>& newOwner) {
  GetControll(newOwner ? newOwner->viewId() : -1);
}

void SynchronizedGameObject::GetControll(int newOwnerViewId) {
  if (settings::offlineMode()) return;
  // A number whose view is not found here releases the object just as -1 does.
  ownerNetView = newOwnerViewId > 0 ? NetView::Find(newOwnerViewId) : nullptr;
  ownerViewId = ownerNetView ? newOwnerViewId : -1;
  if (ownerNetView) SetOwnerId(ownerNetView->Owner());
}

int SynchronizedGameObject::ID() { return settings::offlineMode() ? -1 : NetPlayer::Me().Number(); }

Ref<NetPlayer> SynchronizedGameObject::netPlayer() {
  return settings::offlineMode() ? Ref<NetPlayer>() : Ref<NetPlayer>(NetPlayer::Me());
}

Ref<Renderer> SynchronizedGameObject::mainRender() {
  // Looked for again at each call until one is found.
  if (!_mainRender) _mainRender = object.FindBelow<Renderer>();
  return _mainRender;
}

bool SynchronizedGameObject::visibleForCamera() {
  const Ref<Renderer> renderer = mainRender();
  return renderer && renderer->IsVisible();
}

void SynchronizedGameObject::ToggleTeleportParam() { StartRoutine(JumpInsteadOfGliding(0, 0.25f)); }

// With 0.5 the changed distance holds from 0.25 s to 0.75 s after the call.
void SynchronizedGameObject::ToggleTeleportParam(float delay) { StartRoutine(JumpInsteadOfGliding(0.25f, delay)); }

Routine SynchronizedGameObject::JumpInsteadOfGliding(float delay, float duration) {
  if (!_lerpTransformNet) co_return;
  if (delay > 0) co_await Seconds(delay);
  _lerpTransformNet->position.teleportDistance = 1;
  co_await Seconds(duration);
  _lerpTransformNet->position.teleportDistance = initialTeleportParam;
}

// isMine() is true without a view too, so netView() is asked on its own; RPC calls through it
// without another check.
bool SynchronizedGameObject::CanCallOthers() const { return !settings::offlineMode() && netView() && isMine(); }
