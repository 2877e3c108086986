#pragma once

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

class BarrelField_FX_Settings;
class Particles;

/// The model of a chest, with the places where its items lie.
class ChestItemsPreset : public Component {
 public:
  std::vector<Ref<SceneObject>> bigItemPoints, smallItemPoints;
  Ref<BarrelField_FX_Settings> particlesForBetterWeapon;

  /// As items number them: the big ones first.
  std::vector<Ref<SceneObject>> itemPoints() const;
  /// Of the size that the item needs, and not taken by any of the others; else -1.
  int FindFreePoint(const ItemBase& item, const ItemList& allItems) const;
};

/// A column of light, made by the particles on its object.
class BarrelField_FX_Settings : public Component {
 public:
  Color color{0.4f, 0.7f, 1, 1};
  float rotationSpeed = -0.1f;  // radians a second
  float radius = 1.5f;
  float heigth = 1;
  int planes = 10;  // alive at a time
  Ref<Particles> ps;

  void SetColor(const Color& newColor);

  void OnEnable() override;
  void OnDisable() override;
};
