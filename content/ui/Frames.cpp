#include "content/ui/Frames.h"

using namespace Figures;

namespace {

constexpr Color Grey(float light, float alpha = 1) { return {light, light, light, alpha}; }

/// A box that fills the lower left of the frame from `from` to `to`.
Figure Between(Vector2 from, Vector2 to, float rounding) { return Box((from + to) / 2, to - from, rounding); }

std::map<std::string, FramePicture> Draw() {
  const Figure big = Between({0, 0}, {40, 40}, 12), small = Between({0, 0}, {24, 24}, 7);
  return {
      {"plain", {{8, 8}, 2, {{Box({4, 4}, {20, 20})}}}},
      {"dash", {{8, 2}, 0, {{Box({2, 1}, {4, 6})}}}},
      {"panel", {{40, 40}, 16, {{big}}}},
      {"card", {{24, 24}, 10, {{small}}}},
      {"outline", {{40, 40}, 16, {{big - Grown(big, -3)}}}},
      {"card_outline", {{24, 24}, 10, {{small - Grown(small, -2.5f)}}}},
      {"pill", {{24, 24}, 11.5f, {{Between({0, 0}, {24, 24}, 12)}}}},
      {"capsule", {{40, 38}, 18.5f, {{Between({0, 0}, {40, 38}, 19)}}}},
      {"shadow", {{64, 64}, 28, {{Between({14, 14}, {50, 50}, 10), {0, 0, 0, 0.5f}, 28}}}},

      // Buttons stand on a darker edge and sink into it when they are pressed.
      {"button",
       {{40, 44},
        14,
        {{Between({0, 0}, {40, 40}, 10), Grey(0.62f)},
         {Between({0, 5}, {40, 44}, 10), Grey(0.94f)},
         {Between({2, 24}, {38, 42}, 8), Grey(1)}}}},
      {"button_pressed",
       {{40, 44}, 14, {{Between({0, 0}, {40, 40}, 10), Grey(0.62f)}, {Between({0, 1}, {40, 40}, 10), Grey(0.9f)}}}},
      // With a light rim, on a darker edge like a button.
      {"tile",
       {{48, 64},
        14,
        {{Between({0, 0}, {48, 60}, 12), Grey(0.55f)},
         {Between({0, 4}, {48, 64}, 12), Grey(1)},
         {Between({3, 7}, {45, 61}, 9), Grey(0.84f)}}}},
      {"tab", {{40, 40}, 14, {{Between({0, -20}, {40, 40}, 11)}}}},

      // Round ones for the fingers in a match
      {"round", {{96, 96}, 0, {{Disc({48, 48}, 47)}}}},
      {"ring", {{96, 96}, 0, {{Disc({48, 48}, 47) - Disc({48, 48}, 43)}}}},
      {"dot", {{24, 24}, 0, {{Disc({12, 12}, 11.5f)}}}},
      {"glow", {{96, 96}, 0, {{Disc({48, 48}, 22), {}, 48}}}},
  };
}

}  // namespace

const std::map<std::string, FramePicture>& Frames() {
  static const std::map<std::string, FramePicture> frames = Draw();
  return frames;
}
