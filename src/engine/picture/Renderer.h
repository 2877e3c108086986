#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"

/// What one camera is about to draw. Renderers add to it; equal meshes with equal materials become one call.
class DrawList {
 public:
  virtual ~DrawList() = default;
  /// Mesh and material must live until the frame is drawn.
  virtual void Add(const Mesh& mesh, const Material& material, const Matrix& toWorld, const Color& tint = {}) = 0;
};

/// Base of everything on a scene object that cameras see: meshes, particles, lines, texts and the panels of widgets.
class Renderer : public Component {
 public:
  std::vector<Ref<Material>> materials;  // empty slots are skipped
  bool castsShadow = true;
  bool receivesShadow = true;

  /// In the world. What is outside a camera's view is not asked to draw.
  virtual Bounds WorldBounds() const = 0;
  virtual void Collect(DrawList& list) const = 0;

  /// The slot's material for this renderer alone: copied from the shared one at the first call, unless it was joined.
  Material& OwnMaterial(int slot = 0);
  /// Renderers that join one material keep sharing it, also after an own read.
  void JoinMaterial(const Ref<Material>& material, int slot = 0);
  /// As of the last time the cameras were asked; alike without a screen.
  bool IsVisible() const { return _isVisible; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Visibility;
  std::vector<Ref<Material>> _own;  // of this renderer, or joined
  bool _isVisible = false;
};
