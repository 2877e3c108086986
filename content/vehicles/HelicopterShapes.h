#pragma once

#include "content/vehicles/Bodywork.h"

void BuildAirTaxi(const Bodywork& body);
void BuildGunship(const Bodywork& body);
/// Below the nose. It turns about its origin.
void BuildChinGun(const Bodywork& body);
