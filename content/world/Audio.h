#pragma once

class AudioSource;
class SceneObject;

/// A source of the world's mix. It is heard up to so far away.
AudioSource& AddWorldSound(SceneObject& object, float heardTo);
