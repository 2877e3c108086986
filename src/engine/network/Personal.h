#pragma once

#include <cstdint>

/// Objects of which each player has one of a kind at most, and which nobody else may destroy.
enum class Personal : uint8_t { No, Character, Vehicle };
