#pragma once

class TutorialManagerOld;

/// The HUD of a match with what the course says, points at and asks.
void AddYardHud(TutorialManagerOld& course);
