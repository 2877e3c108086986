#pragma once

class AudioSource;
class SceneObject;

/// A source of the world's mix. It is heard up to so far away.
AudioSource& AddWorldSound(SceneObject& object, float heardTo);

/// Tells the steps of a finished scene where its ground is of wood or metal, and how high its water stands.
void MarkGrounds();
