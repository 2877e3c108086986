#pragma once

class MarketProductButton;
class SceneObject;
class Sprite;
class Area;

// What the courses point at where others build the scenery.

/// It points down, and bounces.
Sprite& AddPointingFinger(const Area& area);

/// The button that opens a chest.
void AddChestLesson(SceneObject& open);
/// The one that takes the prize, and the one that closes the screen.
void AddPrizeLesson(SceneObject& take);
void EndChestLesson(SceneObject& close);
/// It is marked while a quest of the lobby asks for its product.
void AddProductMark(MarketProductButton& tile);
/// The object above all mission beacons.
void AddMissionLesson(SceneObject& beacons);
/// What is shown as soon as a mission runs.
void EndMissionLesson(SceneObject& task);
