#pragma once

class PlayerNick;
class SceneObject;

/// Hidden until it is known that somebody else plays the character.
PlayerNick& AddNamePlate(SceneObject& character);
