#pragma once

#include <string>

#include "content/scenes/city/Lot.h"

class ContentBuilder;
class MeshRenderer;

/// How masonry gets into a scene.

void AddBoxMesh(ContentBuilder& content, const std::string& path, Boxes list);
/// It is still to be given its mesh.
MeshRenderer& AddBoxRenderer(SceneObject& parent, const std::string& material);
/// The mesh at that path, which never changes.
void AddStaticBoxes(SceneObject& parent, const std::string& material, const std::string& path);
/// What is run into, and the fittings.
void AddSolidParts(SceneObject& root, const Masonry& block);

/// An arena is there as a whole. Its meshes lie below "Arenas/<name>/".
///
///   const Masonry& Avenue() { static const Masonry all = Whole([](const Lot& lot) { … }); return all; }
///   CONTENT_GROUP() { AddMeshes(content, "Avenue", Avenue()); }
///   … AddMasonry(level, "Avenue", Avenue());
Masonry Whole(void (*build)(const Lot& middle));
void AddMeshes(ContentBuilder& content, const std::string& name, const Masonry& masonry);
void AddMasonry(SceneObject& level, const std::string& name, const Masonry& masonry);
