#pragma once

class SceneObject;

/// Lets a character be heard: his steps, jumps and cries.
void AddVoice(SceneObject& character);
