#pragma once

#include <vector>

#include "engine/maths/Shapes.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"
#include "engine/widgets/Widget.h"

/// The widgets of one panel in their drawing order, and the meshes made of them.
class PanelLayout {
 public:
  struct Batch {
    Ref<Mesh> mesh;
    Ref<Material> material;
    std::vector<const Widget*> widgets{};  // that the mesh was made of
  };

  explicit PanelLayout(Panel& panel) : _panel(panel) {}
  ~PanelLayout();

  /// Once a frame, before drawing: brings all panels in line with their widgets.
  static void Step();
  /// The enabled panels, in the order of the last layout.
  static const std::vector<Ref<Panel>>& Panels();
  static void Add(Panel& panel);
  static void Remove(Panel& panel);

  /// Widgets came, went or changed places.
  void ListAnew() { _isListed = false; }
  void Hide();

  const std::vector<Batch>& Batches() const { return _batches; }
  int PlaceInOrder() const { return _place; }
  /// What is in sight of the panel and of those around it, in the panel's space.
  const Rect& Clip() const { return _clip; }
  /// Of all that is drawn, in the panel's space.
  const Bounds& DrawnBounds() const { return _bounds; }

 private:
  struct Listed {
    Ref<Widget> widget;
    int above;  // the widget whose alpha counts here, or -1
    int depth;
    bool hasChanged = true;  // since its batch was filled
  };

  static void TakeMoves();
  void Refresh();
  void List();
  void ListBelow(SceneObject& top, int above);
  void Sort();
  bool RefreshWidget(const Listed& listed, bool hasViewChanged);
  void Place(Widget& widget, float alphaAbove) const;
  void Join();
  static void Paint(Material& material, const WidgetShape& shape);
  static void Fill(const Batch& batch);
  void DropBatch();

  Panel& _panel;
  std::vector<Listed> _listed;  // in the order of the tree
  std::vector<int> _order;      // of drawing
  std::vector<Batch> _batches;
  Rect _clip;
  Bounds _bounds;
  int _place = 0;  // among the panels
  int _depth = 0;
  bool _isListed = false;
  bool _isShown = false;  // neither it nor what is around it has faded out
};
