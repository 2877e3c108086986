#pragma once

class PlayerBehavior;

/// The jetpack on his back, the cameras for his weapon in first person, and the sensor that ends a dash.
void AddGear(PlayerBehavior& player);
