#pragma once

#include <string>

#include "engine/core/Ref.h"

class AudioClip;
class SceneObject;

/// Lets a character be heard: his steps, jumps and cries.
void AddVoice(SceneObject& character);

/// Men's and women's voices by turns: "Man1", "Woman1", "Man2" … More than there are begin anew.
std::string PersonsVoice(int number);
/// What a voice lets out: "Hurt", "Die", "Jump", and "Fright" or "Talk". The voices "Zombie1" to "Zombie3" have "Idle"
/// and "Rage" instead.
Ref<AudioClip> Cry(const std::string& voice, const char* what);
