#pragma once

#include "content/figures/Posture.h"

/// The postures that the movements of people start from. Armed ones turn the chest a little to the right, so that the
/// left hand reaches the barrel; what the upper body does counts on it.
namespace stances {

constexpr float armedTurn = 24;

Posture Standing();
Posture Crouching();
/// On the belly, the weapon in front.
Posture Lying();
/// On hands and knees, hurt.
Posture Downed();
/// Flat in the water.
Posture Swimming();
/// On a seat whose height is the figure's own origin plus 0.45, hands on a wheel.
Posture Sitting();

}  // namespace stances
