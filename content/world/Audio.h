#pragma once

class AudioSource;
class SceneObject;
class StepSoundManager;

/// What every match has: a track for each round, and the ground for steps. A level fills in its blocks and its water.
StepSoundManager& AddMatchAudio();
/// A source of the world's mix. It is heard up to so far away.
AudioSource& AddWorldSound(SceneObject& object, float heardTo);
