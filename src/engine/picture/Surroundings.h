#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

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
  };
  Values values;

  static Values& Now();

  void OnEnable() override;
  void OnDisable() override;
};
