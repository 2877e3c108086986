#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "match/objectives/Participant.h"

class ControllablePoint;
class MeshRenderer;
class PlayerBehavior;

/// Paints a control point by who holds it, as the one who plays here sees that.
class ControllablePointColorAbstract : public Component {
 public:
  Ref<ControllablePoint> _controllablePoint;
  Ref<MeshRenderer> _meshRender;  // with all that hang below it
  Color _colorUncaptured{0.5f, 0.5f, 0.5f, 1};
  Color _colorCapturedMe{0, 0, 1, 1};
  Color _colorCapturedEnemy{1, 0, 0, 1};

  const Color& CurrentColor() const { return _currentColor; }
  void ChangeColorEvent();

  void Wake() override;

 protected:
  /// None while he has no character.
  virtual std::optional<Participant> GetParticipant() const = 0;
  virtual void Subscripe();

 private:
  Color GetColor() const;

  Color _currentColor;
};

/// Where each plays for himself.
class ControllablePointColorSingle : public ControllablePointColorAbstract {
 protected:
  std::optional<Participant> GetParticipant() const override;
  void Subscripe() override;
};

class ControllablePointColorTeam : public ControllablePointColorAbstract {
 protected:
  std::optional<Participant> GetParticipant() const override;
  void Subscripe() override;

 private:
  void ChangeTeamColorEvent(PlayerBehavior& player);
};
