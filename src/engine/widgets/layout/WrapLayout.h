#pragma once

#include "engine/core/Component.h"

/// Makes an endless strip of the children of its object, inside a scroll view: those that leave it at one end come in
/// at the other.
class WrapLayout : public Component {
 public:
  float itemSize = 100;
  bool cullsOutside = true;  // switches off what cannot be seen

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;
  void LayOut();
};
