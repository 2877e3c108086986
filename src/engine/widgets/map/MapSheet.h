#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

class Atlas;
class MapItem;
class Sprite;
class Texture;

/// How the items of one type look.
struct MapKind {
  int type = 0;
  std::string name;
  std::string sprite;
  Color color;
  std::string border;  // a sprite around those that can be touched, or empty
};

/// What all maps of a level have in common: its picture from above, north up, and the looks of the icons.
class MapSheet : public Component {
 public:
  /// None where there are no maps.
  static thread_local Ref<MapSheet> instance;

  Ref<Texture> picture;               // may be none
  Rect ground{-100, -100, 200, 200};  // what it shows, in x and z
  Ref<Atlas> atlas;
  std::vector<MapKind> kinds;
  int iconSize = 30;
  std::string backing;  // a sprite behind every icon, or empty
  Color backingColor;
  float figureShare = 1;  // of the size, for the sprite of its kind

  /// An icon was given to an item that has a role.
  Event<MapItem&, Sprite&> iconMade;

  /// None for an unknown type.
  const MapKind* KindOf(int type) const;
  /// 0 for an unknown name.
  int TypeNamed(std::string_view name) const;

  void Wake() override { instance = this; }
};
