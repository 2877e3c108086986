#pragma once

class Humanoid;
class SceneObject;

/// Gives a character what others see when he is hurt: chips that fly off him, stars around his head when he is stunned,
/// and room for effects such as fire.
void AddHurt(Humanoid& character);
/// What vehicles hit of somebody.
SceneObject& AddCarHitShape(SceneObject& character);
