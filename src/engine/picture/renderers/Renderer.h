#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/Material.h"
#include "engine/picture/gpu/DrawList.h"

/// Base of everything on a scene object that cameras see: meshes, particles, lines, texts and the panels of widgets.
class Renderer : public Component {
 public:
  std::vector<Ref<Material>> materials;  // empty slots are skipped
  bool castsShadow = true;
  bool receivesShadow = true;

  Renderer();
  ~Renderer() override;

  /// In the world. What is outside a camera's view is not asked to draw.
  virtual Bounds WorldBounds() const = 0;
  virtual void Collect(DrawList& list) const = 0;
  /// It does not move while it is on, and is drawn together with its neighbours.
  virtual bool IsMerged() const { return false; }

  /// The slot's material for this renderer alone: copied from the shared one at the first call, unless it was joined.
  /// Throws where the slot is empty.
  Material& OwnMaterial(int slot = 0);
  /// Renderers that join one material keep sharing it, also after an own read.
  void JoinMaterial(const Ref<Material>& material, int slot = 0);
  /// Whether some camera saw it when the last frame was drawn; alike without a screen.
  bool IsVisible() const { return _isVisible && IsActive(); }
  /// Hides it without switching it off: another one stands in for it.
  void LeaveOut(bool isLeftOut);

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Visibility;
  /// What is merged by its material looks for others with the new one.
  void LeaveNeighbours();

  std::vector<Ref<Material>> _own;  // of this renderer, or joined
  int _place = -1;                  // in the list of the Visibility
  bool _isLeftOut = false;
  bool _isVisible = false;  // as its neighbours were told last
};
