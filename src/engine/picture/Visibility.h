#pragma once

#include <cstdint>

class Camera;
class DrawList;
class Frustum;
class Renderer;

/// Which camera sees which renderer, alike with and without a screen: the renderer is on, its layer belongs to the
/// camera and its bounds touch the view. Nothing is hidden behind anything.
class Visibility {
 public:
  /// Once per frame, when everything has moved.
  static void Begin();
  /// Marks what the camera sees, and lets it add itself to the list if there is one.
  static void Look(const Camera& camera, DrawList* list);
  /// Lets what throws its shadow into that part of the world add itself, without the StaticGeometry.
  static void CollectShadows(const Frustum& view, uint32_t layers, DrawList& list);
  /// Tells the neighbours of every renderer that came into view or went out of it.
  static void End();

 private:
  friend class Renderer;
  static void Switch(Renderer& renderer, bool isOn);
  static void Forget(Renderer& renderer);
};
