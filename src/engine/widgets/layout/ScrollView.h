#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class Finger;
class ScrollBar;
class SpringMover;

/// Scrolls what lies below the clipping panel on its object: moves the panel and leaves its clip region where it is.
/// Fingers drag it through the DragForwarders of its items, unless it is disabled. All motion is in real time.
class ScrollView : public Component {
 public:
  bool movesX = false;
  bool movesY = true;
  bool needsOverflow = false;      // cannot be dragged while all of its content fits
  bool staysWithinContent = true;  // glides back where a drag has left a gap
  float momentumAmount = 35;       // how long it glides on after a flick, in hundredths of a second
  Vector3 momentum;                // in the world; it goes on for momentum * momentumAmount / 10
  Ref<ScrollBar> horizontalBar;
  Ref<ScrollBar> verticalBar;
  Event<> onDragStarted;
  /// For whoever decides where the content comes to rest: Set it, there is one.
  Event<> onDragFinished;

  void MoveBy(Vector3 way);
  /// The left upper end of the content comes into the left upper corner.
  void ResetPosition();
  /// 0 is the left or upper end of the content, 1 the other one.
  void SetDragAmount(float x, float y, bool updatesBars = true);
  /// Glides until that point of the world is in the middle, as far as the axes allow.
  SpringMover& Center(Vector3 worldPoint, float strength = 8);
  /// The middle of the clip region.
  Vector3 WorldCenter() const;

  /// To where its bars stand.
  void FollowBars();

  // --- For what forwards fingers ---
  void Press(Finger& finger);
  void Drag(Finger& finger);
  void Release(Finger& finger);
  /// By notches of the mouse wheel, toward the beginning if positive.
  void Turn(int notches);
  bool IsDraggedBy(const Finger& finger) const { return _isDragging && _finger.Get() == &finger; }

  void Start() override;
  void LateUpdate() override;
  void OnDisable() override;

 private:
  void BeginDrag();
  void EndDrag();
  void MeasureMomentum(float seconds);
  void Glide(float seconds);
  /// The way that is left to glide.
  Vector3 Left() const;
  /// The way that the content lacks to fill the region, or would lack once it has moved.
  Vector3 Gap(Vector3 moved = {}) const;
  bool HasGap() const;
  void ReturnToContent();
  void FollowEnd(Vector2 contentSize);
  /// How much longer than the region the content is.
  Vector2 Overflow() const;
  Vector3 AlongAxes(Vector3 way) const { return {movesX ? way.x : 0, movesY ? way.y : 0, 0}; }
  void UpdateBars();

  Ref<Finger> _finger;
  Vector2 _grip;        // the point of the content that the finger holds
  Vector3 _draggedWay;  // in the world, since the last frame
  Vector2 _contentSize;
  bool _isDragging = false;
  bool _isGliding = false;
  bool _isUpdatingBars = false;
};
