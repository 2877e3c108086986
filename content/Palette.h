#pragma once

#include "engine/maths/Color.h"

/// The colours of the whole game. Add one here before you write a number anywhere else.
namespace Palette {

// The world
inline constexpr Color Grass = Color::Hex(0x7cc04e), Leaf = Color::Hex(0x4fa24a), Pine = Color::Hex(0x2f7d5b);
inline constexpr Color Earth = Color::Hex(0x9a6b45), Sand = Color::Hex(0xecd9a4), Snow = Color::Hex(0xf2f7ff);
inline constexpr Color Stone = Color::Hex(0x9aa3b2), DarkStone = Color::Hex(0x5f6879), Asphalt = Color::Hex(0x555c6c);
inline constexpr Color Plaster = Color::Hex(0xf6ead2), Concrete = Color::Hex(0xd0cdc4), Brick = Color::Hex(0xc9614a);
inline constexpr Color Wood = Color::Hex(0xc48d54), DarkWood = Color::Hex(0x84583a), Metal = Color::Hex(0xb4bfd0);
inline constexpr Color Water = Color::Hex(0x37a8dc), DeepWater = Color::Hex(0x145f9e),
                       WindowGlass = Color::Hex(0x8ed4f2);

// What should be seen at once
inline constexpr Color White = Color::Hex(0xffffff), Ink = Color::Hex(0x1d2436);
inline constexpr Color Yellow = Color::Hex(0xffc83a), Orange = Color::Hex(0xff8b33), Red = Color::Hex(0xee4b45);
inline constexpr Color Pink = Color::Hex(0xff78a8), Violet = Color::Hex(0x9666ea), Blue = Color::Hex(0x3f86f4);
inline constexpr Color Cyan = Color::Hex(0x2fc4e4), Green = Color::Hex(0x43cc66), DarkGreen = Color::Hex(0x1f9444);

// Panels of the interface, from the back to the front, and what is written on them
inline constexpr Color Card = Color::Hex(0x323f5e), Key = Color::Hex(0x53658c);
inline constexpr Color Text = Color::Hex(0xffffff), QuietText = Color::Hex(0xb3c0da);

// People
inline constexpr Color LightSkin = Color::Hex(0xf3c7a0), DarkSkin = Color::Hex(0xa8744f);

}  // namespace Palette
