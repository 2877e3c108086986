#pragma once

#include "content/vehicles/Bodywork.h"

// The hulls have the upper half of the tracks on them.
void BuildScoutHull(const Bodywork& body);
void BuildScoutTurret(const Bodywork& body);
void BuildScoutCannon(const Bodywork& body);
void BuildHeavyHull(const Bodywork& body);
void BuildHeavyTurret(const Bodywork& body);
void BuildHeavyCannon(const Bodywork& body);
/// Below the wheels, around its middle.
void BuildTrackPiece(const Bodywork& body);
