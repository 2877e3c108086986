#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class AnimationClip;
class ClipPlayer;
class Label;
class Tween;

/// An announcement of `MessageManager`: a text and its shadow. The kinds differ in how they come and go.
class MessageBase : public Component {
 public:
  Ref<Label> lbTxtF, lbTxtBack;

  /// Unseen until its turn.
  virtual void Wait();
  virtual void SetColor(const Color& clF, const Color& clB);
  virtual void SetText(const std::string& text);
  virtual void SetTime([[maybe_unused]] float seconds) {}
  /// Ends by telling the manager.
  virtual void StartMessage() = 0;
};

/// Zooms in from double size, holds, and shrinks away.
class MsgScaleToCenter : public MessageBase {
 public:
  float animationTimeBeforeParticle = 2, stayOnScreenTime = 2, animationTimeAfterParticle = 2;
  Vector3 Scale = Vector3::One;  // while it holds

  void SetTime(float seconds) override { stayOnScreenTime = seconds; }
  void StartMessage() override;

 private:
  Tween& Zoom(Vector3 scale, float alpha, float seconds);
  void Leave();
};

/// Moves as a clip says.
class MsgScaleToUp : public MessageBase {
 public:
  Ref<ClipPlayer> animationComp;
  Ref<AnimationClip> animText;

  void StartMessage() override;

 private:
  Routine WaitForEnd();
};
