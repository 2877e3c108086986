#pragma once

#include "engine/core/Component.h"

class Image;
class Texture;
class WidgetRoot;

/// Moves its object a little aside on screens of 16 to 9.
class ChangePositionForWide : public Component {
 public:
  bool isLeft = false;

  void Wake() override;
};

/// Takes the background that suits the screen, and makes one unit of the interface a pixel.
class ChangeTextureByAspect : public Component {
 public:
  Ref<Texture> tex16_9, tex4_3;
  Ref<WidgetRoot> root;
  Ref<Image> background;

  void Wake() override;
};
