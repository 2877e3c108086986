#pragma once

#include <cstdint>

class Camera;
class DrawList;
class Frustum;
class Renderer;
class Sight;

/// Which camera sees which renderer, alike with and without a screen: the renderer is on, its layer belongs to the
/// camera and its bounds touch the view. What walls hide is left out of the picture alone.
class Visibility {
 public:
  /// Once per frame, when everything has moved.
  static void Begin();
  /// Marks what lies in the camera's view.
  static void Look(const Camera& camera);
  /// Lets what it really sees of that add itself.
  static void CollectSeen(const Camera& camera, const Sight& sight, DrawList& list);
  /// Lets what throws its shadow into that part of the world add itself, without the StaticGeometry.
  static void CollectShadows(const Frustum& view, uint32_t layers, DrawList& list);
  /// Tells the neighbours of every renderer that came into view or went out of it.
  static void End();

 private:
  friend class Renderer;
  static void Switch(Renderer& renderer, bool isOn);
  static void Forget(Renderer& renderer);
};
