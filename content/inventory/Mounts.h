#pragma once

class LootMountManager;
class SceneObject;

/// The places on a character's body where he carries his other weapons.
LootMountManager& AddLootMounts(SceneObject& character);
