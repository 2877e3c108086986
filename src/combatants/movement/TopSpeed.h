#pragma once

/// In metres a second. Nobody gets faster from one place to another on foot, whatever a player says of himself.
inline constexpr float TopSpeedOnFoot = 16;
