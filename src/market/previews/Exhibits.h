#pragma once

class SceneObject;

/// Makes all below the object part of the interface's picture, untouched by the shadows of the world around it.
void ShowInInterface(SceneObject& model, int layer);

/// A copy of a model for the interface: around its middle, and one unit across however it is turned about its upright
/// axis. So a grenade fills a stage as a rifle does.
SceneObject& ExhibitModel(const SceneObject& model, SceneObject& parent);
