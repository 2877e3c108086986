/*
 * Turns a share of time into a share of the way. Eased settles both ends and the values outside
 * the named eases, then reads family and direction from the ease's position in its enum. In holds
 * just the way in of each family; the other directions are mirrored from it.
 */
#include "engine/tweens/Ease.h"

#include <cmath>

#include "engine/maths/Maths.h"

namespace {

enum class Family : uint8_t { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };

// Four parabolas that meet at height 1: at 1 / width the first gives 1, and the second starts with
// 0.25 + 0.75.
float Bounced(float t) {
  constexpr float height = 7.5625f, width = 2.75f;
  if (t < 1 / width) return height * t * t;
  if (t < 2 / width) return height * (t - 1.5f / width) * (t - 1.5f / width) + 0.75f;
  if (t < 2.5f / width) return height * (t - 2.25f / width) * (t - 2.25f / width) + 0.9375f;
  return height * (t - 2.625f / width) * (t - 2.625f / width) + 0.984375f;
}

/// The way in. The way out is the same backwards; in and out is both at half the size, for which some swing
/// differently.
float In(Family family, float t, bool isHalf) {
  switch (family) {
    case Family::Sine:
      return 1 - std::cos(t * Pi / 2);
    case Family::Quad:
      return t * t;
    case Family::Cubic:
      return t * t * t;
    case Family::Quart:
      return t * t * t * t;
    case Family::Quint:
      return t * t * t * t * t;
    case Family::Expo:
      return std::exp2(10 * (t - 1));
    case Family::Circ:
      return 1 - std::sqrt(1 - t * t);
    case Family::Elastic: {
      const float period = isHalf ? 0.45f : 0.3f;
      return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * Pi / period);
    }
    case Family::Back: {
      const float overshoot = isHalf ? 1.70158f * 1.525f : 1.70158f;
      return t * t * ((overshoot + 1) * t - overshoot);
    }
    case Family::Bounce:
      return 1 - Bounced(1 - t);
  }
  return t;
}

}  // namespace

float Eased(Ease ease, float time) {
  // Written as a negation so that NaN gives 0 too.
  if (!(time > 0)) return 0;
  if (time >= 1) return 1;
  if (ease == Ease::Unset) ease = Ease::OutQuad;
  if (ease < Ease::InSine || ease > Ease::InOutBounce) return time;

  // Relies on the enum listing three directions per family, in the order of Family: index 4 is
  // family 1, Quad, and direction 1, the way out.
  const int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
  const auto family = static_cast<Family>(index / 3);
  switch (index % 3) {
    case 0:
      return In(family, time, false);
    case 1:
      return 1 - In(family, 1 - time, false);
    default:
      // Quad at 0.75 takes In(0.5) = 0.25, halves it and gives 0.875.
      return time < 0.5f ? In(family, 2 * time, true) / 2 : 1 - In(family, 2 - 2 * time, true) / 2;
  }
}
