#pragma once

class SceneObject;

/// What a player sees around the picture in a match, as far as widgets go.
void AddGalleryHud(SceneObject& square);
