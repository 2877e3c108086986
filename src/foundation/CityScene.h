#pragma once

/// The scene of the open city, where adventures and free play happen. Maps for matches are listed in content.
constexpr const char* cityScene = "Level1";
