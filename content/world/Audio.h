#pragma once

class StepSoundManager;

/// What every match has: a track for each round, and the ground for steps. A level fills in its blocks and its water.
StepSoundManager& AddMatchAudio();
