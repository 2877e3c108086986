#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/picture/Texture.h"

/// The sky, the light that comes from everywhere, and the fog. A scene sets its own by a component of this class; the
/// game reads and changes what holds now.
class Surroundings : public Component {
 public:
  struct Values {
    Color zenith = Color::Hex(0x3f8fe0);
    Color horizon = Color::Hex(0xbfe3f7);   // the fog's colour too
    Color skyLight = Color::Hex(0x8a96b4);  // what shadows get from above
    Color groundLight = Color::Hex(0xbfa896);
    bool hasFog = true;
    float fogStart = 60;
    float fogEnd = 340;

    /// What drifts between the sun and the ground; the finest picture alone shows its shadows.
    struct Clouds {
      Ref<Texture> pattern;  // repeats itself; its red is the share of the sun that it takes. None is a clear sky
      Vector3 place;         // of the pattern's lower left corner
      float width = 1;       // of the pattern, in metres
    } clouds;
  };
  Values values;

  static Values& Now();

  void OnEnable() override;
  void OnDisable() override;
};
