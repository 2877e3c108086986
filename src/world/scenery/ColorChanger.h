#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

// For makers of scenery. So far the gallery alone has these, at its stand "Tints".

/// Paints the whole mesh of its object in one colour, whatever it was authored with. What is static keeps its own.
class ColorChanger : public Component {
 public:
  Color MeshColor;

  void SetColor(const Color& iColor);

  void Start() override;

 private:
  void UpdateColor();
};

/// Paints a group alike: those below its object, unless others are named.
class ColorChangerArray : public Component {
 public:
  Color MeshColor;
  std::vector<Ref<ColorChanger>> ColorChangers;

  void SetColor(const Color& iColor);

  void Start() override;

 private:
  Color _color;
};
