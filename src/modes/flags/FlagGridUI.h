#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

class Grid;
class Sprite;
class SpriteWithBackground;

/// A line of icons on the HUD.
class FlagGridUI : public Component {
 public:
  Color _color;
  Ref<SceneObject> _go;                         // template of a flag: of its pictures, the one of its name is shown
  Ref<Sprite> _sprite;                          // template of any other icon
  Ref<SpriteWithBackground> _critterraTexture;  // template of a creature
  std::vector<Ref<SceneObject>> listObject;     // what it shows, in order

  /// So many flags; the same number as before changes nothing.
  void CountObject(int count, const std::vector<std::string>& names);
  /// Icons that are still hidden.
  void CreateSprite(const std::vector<std::string>& names);
  /// Each text names a picture, and may go on with "our" or "enemy" for its background.
  void CreateSpriteCritterra(const std::vector<std::string>& names);

  void Wake() override;

 private:
  SceneObject& Add(const SceneObject& example);
  void Clear();
  void ShowAs(SceneObject& icon, const std::string& name) const;

  Ref<Grid> _grid;
};
