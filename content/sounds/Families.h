#pragma once

#include "content/sounds/Wave.h"

/// Sounds of which there are many kinds. A new gun, machine, ground or place is a row here and sounds like the rest.

/// How loud a family is made, as `AddSound` takes it. Guns differ by their rows, and the smaller things around them lie
/// between steps and voices.
namespace Loud {
inline constexpr float Blast = -6, Engine = -20, Voice = -19, Step = -25, Interface = -27, Ambience = -23, Music = -16;
}

/// The snap of the bullet, the blast, the push of the air, and what comes back from around: first from everywhere, then
/// from one wall.
struct Shot {
  float snap;
  float bright;  // hertz
  float blast;   // seconds
  float body;    // hertz
  float push;
  float tail;
  float length;  // seconds of the tail
  float slap;    // seconds until the wall answers; 0 without one
  float loudness;
};
Wave Fire(const Shot& shot, int take);
void AddGun(ContentBuilder& content, const std::string& name, const Shot& shot);

/// A motor that idles. Its pitch rises with the revolutions, up to three times.
struct Motor {
  int firings;   // in a second; whole, so that the loop has no seam
  float pipes;   // hertz at which each firing rings: small speakers play nothing below 450
  float bright;  // hertz
  float rough;   // how unevenly the cylinders fire
};
void AddEngine(ContentBuilder& content, const std::string& name, const Motor& motor);

/// "Sounds/Steps/" + ground + 1 to 4.
void AddSteps(ContentBuilder& content, const std::string& ground, Wave (*make)(float pitch, uint64_t seed));

/// A long loop of the surroundings, "Sounds/Ambience/" + name.
void AddAmbience(ContentBuilder& content, const std::string& name, std::function<Wave()> make);
