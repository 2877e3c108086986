#pragma once

#include "engine/network/NetView.h"
#include "foundation/runtime/EventCommander.h"

class NetPlayer;
class Renderer;
class TransformView;

/// Base of everything that all players of a room have: fighters, weapons, vehicles. It knows whose it is, and speaks to
/// its other copies for its owner only. Offline it has no number and no owner.
class SynchronizedGameObject : public EventCommander {
 public:
  Ref<Renderer> _mainRender;  // authored or found at the first look
  Ref<NetView> _netView;
  Ref<TransformView> _lerpTransformNet;
  int ownerViewId = 0;  // of the object that controls this one: a vehicle's driver. -1: released
  Ref<NetView> ownerNetView;

  void Wake() override;

  // --- Whose it is ---
  virtual Ref<NetView> netView() const { return _netView; }
  virtual bool isMine() const;
  /// -1 without a view. The number of a view can be rewritten.
  int viewId() const;
  void SetViewId(int number);
  /// The player's number; -1 offline. Written on this copy only, all others have to do the same.
  int ownerId() const;
  void SetOwnerId(int player);
  /// This object follows its controller to his owner; none or a number that is not above 0 releases it, and it stays
  /// with the owner that it has.
  void GetControll(const Ref<SynchronizedGameObject>& newOwner);
  void GetControll(int newOwnerViewId);

  /// The one who plays here, whoever owns this object. -1 and none offline.
  static int ID();
  static Ref<NetPlayer> netPlayer();

  /// A remote call, if this copy is the owner's and others are there.
  template <typename... Args>
  void RPC(std::string_view name, To targets, Args&&... parameters) {
    if (CanCallOthers()) netView()->Call(name, targets, std::forward<Args>(parameters)...);
  }

  // --- Its picture ---
  Ref<Renderer> mainRender();
  bool visibleForCamera();
  /// For a moment the other copies jump to where this one is, instead of gliding there.
  void ToggleTeleportParam();
  /// The same, but from 0.25 s on, for `delay` seconds.
  void ToggleTeleportParam(float delay);

  /// Vehicles are switched on and off as a whole.
  virtual void Enable() {}
  virtual void Disable() {}

 private:
  bool CanCallOthers() const;
  Routine JumpInsteadOfGliding(float delay, float duration);

  float initialTeleportParam = 10;
};
