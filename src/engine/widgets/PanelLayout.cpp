/*
 * Turns the widgets below each panel into meshes, once per frame. Step first lets roots and
 * anchors settle, then takes in what moved, sorts the panels and refreshes them one after the
 * other. A refresh lists the widgets anew if the list is stale, redraws and places those that
 * changed, and joins them into batches. Results stay in the widgets between frames, so that an
 * unchanged one costs only comparisons. The list of panels and its sorted flag are shared by all
 * layouts of a thread.
 */
#include "engine/widgets/PanelLayout.h"

#include <numeric>
#include <tuple>

#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetRoot.h"

namespace {

constexpr int firstDrawOrder = 3000;
constexpr Rect everywhere{-1e6f, -1e6f, 2e6f, 2e6f};

thread_local std::vector<Ref<Panel>> panels;
thread_local bool arePanelsSorted = true;

/// The way from the root of the scene to an object, as places among siblings.
std::vector<int> PlaceInTree(const SceneObject& object) {
  std::vector<int> places;
  for (const SceneObject* o = &object; o; o = o->Parent()) places.push_back(o->SiblingIndex());
  // With the root first, comparing two ways gives the order of the tree: {0, 2} comes before {0,
  // 2, 1}, and that before {0, 3}, so a parent precedes its children.
  std::ranges::reverse(places);
  return places;
}

void SortPanels() {
  std::vector<std::tuple<int, std::vector<int>, Ref<Panel>>> keyed;
  for (const auto& panel : panels) keyed.emplace_back(panel->depth, PlaceInTree(panel->object), panel);
  std::ranges::stable_sort(keyed, [](const auto& a, const auto& b) {
    return std::tie(std::get<0>(a), std::get<1>(a)) < std::tie(std::get<0>(b), std::get<1>(b));
  });
  std::ranges::transform(keyed, panels.begin(), [](const auto& k) { return std::get<2>(k); });
  arePanelsSorted = true;
}

Rect Intersection(const Rect& a, const Rect& b) {
  const float left = std::max(a.x, b.x), bottom = std::max(a.y, b.y);
  // Rectangles that do not meet give a size of 0 instead of a negative one: 0 to 10 and 20 to 30
  // would otherwise be -10 wide.
  return {left, bottom, std::max(0.0f, std::min(a.x + a.width, b.x + b.width) - left),
          std::max(0.0f, std::min(a.y + a.height, b.y + b.height) - bottom)};
}

bool Overlap(const Rect& a, const Rect& b) {
  // The comparisons are strict, so neighbours that share only an edge do not overlap and can still
  // be batched past each other.
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

Rect Around(const Rect& a, const Rect& b) {
  const float left = std::min(a.x, b.x), bottom = std::min(a.y, b.y);
  return {left, bottom, std::max(a.x + a.width, b.x + b.width) - left,
          std::max(a.y + a.height, b.y + b.height) - bottom};
}

/// Where widgets lie. Those that follow each other are mostly neighbours, so that a look at a heap of them is enough.
class CoveredPlaces {
 public:
  void Add(const Rect& place) {
    // Places 0 to 15 form the first heap and place 16 opens the second. Each heap's rectangle
    // encloses all of its places, so a miss there rules out the whole heap.
    if (_places.size() % heapSize == 0) _heaps.push_back(place);
    else _heaps.back() = Around(_heaps.back(), place);
    _places.push_back(place);
  }

  bool Touch(const Rect& place) const {
    const auto isCovered = [&](const Rect& other) { return Overlap(other, place); };
    for (std::size_t heap = 0; heap < _heaps.size(); ++heap) {
      const auto first = _places.begin() + heap * heapSize;
      const auto end = _places.begin() + std::min((heap + 1) * heapSize, _places.size());
      if (isCovered(_heaps[heap]) && std::any_of(first, end, isCovered)) return true;
    }
    return false;
  }

 private:
  static constexpr std::size_t heapSize = 16;
  std::vector<Rect> _places, _heaps;
};

/// Whether the corners are not all beyond one and the same side of it.
bool Touches(const Rect& clip, const std::array<Vector3, 4>& corners) {
  // Errs towards yes: a turned rectangle near a corner of the clip may count as touching without
  // doing so.
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vector3::x);
  const auto [low, high] = std::ranges::minmax(corners, {}, &Vector3::y);
  return right.x > clip.x && left.x < clip.x + clip.width && high.y > clip.y && low.y < clip.y + clip.height;
}

/// From one object's space into another's; the upright rectangle around it where they are turned.
Rect Moved(const Rect& rect, const SceneObject& from, const SceneObject& to) {
  std::optional<Bounds> bounds;
  for (const Vector3 corner : CornersInWorld(from, rect)) {
    const Vector3 own = to.PointToLocal(corner);
    // Begins with the first corner, as an empty box at the origin would wrongly pull the origin
    // in.
    if (bounds) bounds->Include(own);
    else bounds = Bounds{own, {}};
  }
  return {bounds->Min().x, bounds->Min().y, bounds->Size().x, bounds->Size().y};
}

/// What can be seen of a panel: within its own region and those of the panels around it.
Rect VisiblePart(const Panel& panel) {
  Rect part = panel.clips ? panel.Region() : everywhere;
  // Each region is brought into this panel's space before it is intersected, since the panels
  // around may be moved, scaled or turned against it.
  for (const SceneObject* o = panel.object.Parent(); o; o = o->Parent())
    if (const auto around = o->Find<Panel>(); around && around->clips)
      part = Intersection(part, Moved(around->Region(), around->object, panel.object));
  return part;
}

/// Computed downwards from the panel, so that moving it leaves the result the same to the last bit.
Matrix PoseWithin(const SceneObject& object, const SceneObject& panel) {
  // The panel has to be the object itself or one above it, because the climb ends only there.
  if (&object == &panel) return {};
  const Matrix own = Matrix::Pose(object.LocalPosition(), object.LocalRotation(), object.LocalScale());
  return object.Parent() == &panel ? own : PoseWithin(*object.Parent(), panel) * own;
}

/// Cuts a convex polygon along one side of the clip region.
template <typename Corner>
void CutAlong(std::vector<Corner>& polygon, float Vector3::* axis, float limit, float sign) {
  std::vector<Corner> kept;
  // Cutting a convex polygon along one line adds at most one corner.
  kept.reserve(polygon.size() + 1);
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const Corner& a = polygon[i];
    const Corner& b = polygon[(i + 1) % polygon.size()];
    // Distances from the limit, positive on the side that is kept. The sign is 1 for the left and
    // lower limits and -1 for the right and upper ones.
    const float inA = sign * (a.place.*axis - limit), inB = sign * (b.place.*axis - limit);
    if (inA >= 0) kept.push_back(a);
    if ((inA >= 0) != (inB >= 0)) {
      // From x = -2 to x = 6 with the limit at 0, inA is -2 and inB is 6, so the share is 0.25 and
      // the new corner lies at 0. The divisor cannot be 0, as only one of the two is negative.
      const float share = inA / (inA - inB);
      kept.push_back({Lerp(a.place, b.place, share), Lerp(a.uv, b.uv, share), a.uv2, Lerp(a.color, b.color, share)});
    }
  }
  polygon = std::move(kept);
}

bool IsInside(const Rect& clip, Vector3 p) {
  return p.x >= clip.x && p.y >= clip.y && p.x <= clip.x + clip.width && p.y <= clip.y + clip.height;
}

/// The lower left and the upper right end of them all.
template <typename Corner>
std::pair<Vector3, Vector3> Ends(const std::vector<Corner>& corners) {
  // Without corners these stay infinite and the wrong way round, which IsInside refuses.
  Vector3 low = Vector3::One * Infinity, high = -low;
  for (const Corner& corner : corners) {
    low = Lower(low, corner.place);
    high = Upper(high, corner.place);
  }
  return {low, high};
}

/// Leaves of each quad what lies inside.
template <typename Corner>
void Cut(std::vector<Corner>& corners, const Rect& clip) {
  std::vector<Corner> kept;
  for (auto quad = corners.begin(); quad != corners.end(); quad += 4) {
    // Quads that lie wholly inside skip the four cuts and keep their corners unchanged.
    if (std::all_of(quad, quad + 4, [&](const Corner& corner) { return IsInside(clip, corner.place); })) {
      kept.insert(kept.end(), quad, quad + 4);
      continue;
    }
    std::vector<Corner> polygon(quad, quad + 4);
    CutAlong(polygon, &Vector3::x, clip.x, 1);
    CutAlong(polygon, &Vector3::x, clip.x + clip.width, -1);
    CutAlong(polygon, &Vector3::y, clip.y, 1);
    CutAlong(polygon, &Vector3::y, clip.y + clip.height, -1);
    // Five corners become the quads 0, 1, 2, 3 and 0, 3, 4, 4. Fewer than three corners leave
    // nothing.
    for (std::size_t i = 2; i < polygon.size(); i += 2)  // as quads, the last one perhaps with two equal corners
      kept.insert(kept.end(), {polygon[0], polygon[i - 1], polygon[i], polygon[std::min(i + 1, polygon.size() - 1)]});
  }
  corners = std::move(kept);
}

}  // namespace

// --- All panels ---

void PanelLayout::Add(Panel& panel) {
  panels.push_back(panel);
  arePanelsSorted = false;
}

void PanelLayout::Remove(Panel& panel) {
  std::erase(panels, Ref<Panel>(panel));
  // Also marks the list as stale, so that a panel enabled again lists its widgets from scratch.
  panel.Layout().Hide();
}

const std::vector<Ref<Panel>>& PanelLayout::Panels() { return panels; }

void PanelLayout::TakeMoves() {
  for (const auto& object : SceneObject::TakeChanged(Follower::Widgets))
    object->ForEach<Widget>([](Widget& widget) { widget._hasMoved = true; });
  for (const auto& object : SceneObject::TakeChanged(Follower::WidgetOrder)) {
    object->ForEach<Widget>([](Widget& widget) {
      // Both the panel that last listed the widget and the one it belongs to now have to list
      // anew, or the former would go on drawing it.
      for (const auto& panel : {widget._panel, widget.GetPanel()})
        if (panel) panel->Layout().ListAnew();
    });
    // Panels of equal depth follow the tree, so a change of place there can change their order
    // too.
    if (object->Find<Panel>()) arePanelsSorted = false;
  }
}

void PanelLayout::Step() {
  // These two come before TakeMoves, so that what they move is placed in the same frame.
  WidgetRoot::FitAll();
  Anchors::RefreshAll();
  TakeMoves();

  // The depth is a plain field that reports no change, so it is compared with the one seen in the
  // last step.
  for (const auto& panel : panels) arePanelsSorted &= panel->depth == panel->Layout()._depth;
  if (!arePanelsSorted) SortPanels();
  int place = 0, drawOrder = firstDrawOrder;
  // Walks a copy, because Refresh calls onVisible, and a handler that enables or disables a panel
  // changes the shared list.
  for (const auto& panel : std::vector(panels)) {
    if (!panel) continue;
    PanelLayout& layout = panel->Layout();
    layout._place = place++;
    layout._depth = panel->depth;
    layout.Refresh();
    // The count runs on across panels: if the first has three batches, they take 3000 to 3002 and
    // the next panel starts at 3003.
    for (const Batch& batch : layout._batches) batch.material->order = drawOrder++;
  }
}

// --- One panel ---

PanelLayout::~PanelLayout() {
  while (!_batches.empty()) DropBatch();
}

void PanelLayout::Hide() {
  for (const Listed& listed : _listed)
    if (listed.widget) listed.widget->Hide();
  _isListed = false;
}

void PanelLayout::Refresh() {
  bool hasChanged = !_isListed;
  if (!_isListed) List();
  // A change of the clip or of being shown concerns every widget, so it is passed on to each
  // RefreshWidget call below.
  const Rect clip = VisiblePart(_panel);
  const bool isShown = _panel.ShownAlpha() > 0;
  const bool hasViewChanged = clip != _clip || isShown != _isShown;
  _clip = clip;
  _isShown = isShown;

  std::vector<Ref<Widget>> turned;  // from visible to invisible, or back
  bool isSorted = true;
  // Goes in the order of the tree and not of drawing, since a widget needs the alpha that the one
  // above it got in this same pass.
  for (Listed& listed : _listed) {
    Widget& widget = *listed.widget;
    isSorted &= listed.depth == widget.depth;
    const bool wasVisible = widget._isVisible;
    // The flag is only ever added to here; Join clears it once the change has reached a group.
    listed.hasChanged |= RefreshWidget(listed, hasViewChanged);
    hasChanged |= listed.hasChanged;
    if (widget._isVisible != wasVisible) turned.push_back(widget);
  }
  if (!isSorted) Sort();
  if (hasChanged || !isSorted) Join();
  // Told last, when list and batches are complete, as a handler may change the tree. The
  // references in turned do not depend on _listed, and one that has become empty is skipped.
  for (const auto& widget : turned)
    if (widget) widget->onVisible(widget->_isVisible);
}

void PanelLayout::List() {
  _listed.clear();
  ListBelow(_panel.object, -1);
  _isListed = true;
  Sort();
}

void PanelLayout::ListBelow(SceneObject& top, int above) {
  // Children hang on the last active widget of this object. Where there is none, they take over
  // the one from further up, so an inactive widget does not dim what is below it.
  int next = above;
  for (const auto& widget : top.FindAll<Widget>()) {
    if (!widget->IsActive()) continue;
    next = static_cast<int>(_listed.size());
    if (widget->_panel.Get() != &_panel) {
      widget->_hasMoved = true;
      widget->_alpha = -1;  // it is placed anew: at the same place this panel may cut off other parts
    }
    widget->_panel = _panel;
    _listed.push_back({widget, above, 0});
  }
  for (int i = 0; i < top.ChildCount(); ++i) {
    SceneObject& child = top.Child(i);
    // A child with a panel is left out together with all below it, as that panel lists its own
    // widgets.
    if (child.IsActive() && !child.Find<Panel>()) ListBelow(child, next);
  }
}

void PanelLayout::Sort() {
  for (Listed& listed : _listed) listed.depth = listed.widget->depth;
  _order.resize(_listed.size());
  std::iota(_order.begin(), _order.end(), 0);
  // Being stable, it keeps the order of the tree among equal depths: depths 1, 0, 1 give the order
  // 1, 0, 2, and parents are drawn before children of the same depth.
  std::ranges::stable_sort(_order, {}, [&](int i) { return _listed[i].depth; });
  for (std::size_t place = 0; place < _order.size(); ++place) _listed[_order[place]].widget->_place = place;
}

/// Says whether it looks different from before.
bool PanelLayout::RefreshWidget(const Listed& listed, bool hasViewChanged) {
  Widget& widget = *listed.widget;
  const float above = listed.above < 0 ? 1 : _listed[listed.above].widget->_alpha;
  const float alpha = above * Clamp01(widget.color.a);
  // The exchange has to stand before the "or": behind it, a changed view would skip it and the old
  // alpha would stay for the children to read.
  bool hasChanged = alpha != std::exchange(widget._alpha, alpha) || hasViewChanged;

  Fingerprint print;
  widget.Describe(print);
  // Describe gathers what the look depends on into a fingerprint, and Draw runs only when that
  // differs from the one kept from the last drawing.
  if (print.Value() != widget._print) {
    std::vector<WidgetShape::Corner> corners = std::move(widget._shape.corners);
    corners.clear();  // keeps its memory
    widget._shape = {.corners = std::move(corners)};
    widget.Draw(widget._shape);
    Fingerprint drawn;  // anew: a text may have given the widget its size
    widget.Describe(drawn);
    widget._print = drawn.Value();
    hasChanged = true;
  }
  if (std::exchange(widget._hasMoved, false)) {
    // Relative to the panel, so that moving the panel with all its widgets yields an equal matrix
    // and no mesh is filled again.
    const Matrix toPanel = PoseWithin(widget.object, _panel.object);
    hasChanged |= toPanel != std::exchange(widget._toPanel, toPanel);
  }
  // Comes last because Place relies on the new shape, matrix and alpha.
  if (hasChanged) Place(widget, above);
  return hasChanged;
}

void PanelLayout::Place(Widget& widget, float alphaAbove) const {
  const Matrix matrix = widget._toPanel;
  const auto toPanel = [&](float x, float y) { return matrix.TransformPoint({x, y, 0}); };
  const Rect rect = widget.LocalRect();
  const float right = rect.x + rect.width, top = rect.y + rect.height;
  // Judged by the widget's rectangle and not by its drawn corners, so a widget that draws nothing
  // can be visible as well.
  widget._isVisible =
      _isShown && widget._alpha > 0 &&
      Touches(_clip, {toPanel(rect.x, rect.y), toPanel(rect.x, top), toPanel(right, top), toPanel(right, rect.y)});
  // Without placed corners Join gives the widget no batch.
  if (widget._alpha <= 0) return widget._placed.clear();

  // Rounds down to whole quads, so 10 corners would give 8; Cut steps through them in fours.
  widget._placed.resize(widget._shape.corners.size() / 4 * 4);
  const WidgetShape::Corner* corner = widget._shape.corners.data();
  for (Widget::PlacedCorner& placed : widget._placed) {
    const Color& color = corner->color;
    placed = {toPanel(corner->place.x, corner->place.y), corner->uv, corner->uv2,
              color.WithAlpha(color.a * alphaAbove)};
    ++corner;
  }
  auto [low, high] = Ends(widget._placed);
  // If both ends are inside, so is everything between them, and cutting can be skipped. When
  // nothing is left after the cut the ends are infinite, which does no harm as Join passes over
  // widgets without corners.
  if (!IsInside(_clip, low) || !IsInside(_clip, high)) {
    Cut(widget._placed, _clip);
    std::tie(low, high) = Ends(widget._placed);
  }
  widget._drawn = {low.x, low.y, high.x - low.x, high.y - low.y};
}

/// Widgets that are painted alike become one mesh, as far as nothing else lies between them.
void PanelLayout::Join() {
  struct Group {
    const WidgetShape* paint;
    std::vector<const Widget*> widgets;
    CoveredPlaces places;
    bool hasChanged = false;
  };
  std::vector<Group> groups;
  const auto findGroup = [&](const Widget& widget) {
    // Searches from the topmost group downwards for one painted alike, and stops at the first
    // other group that the widget touches, since joining below that one would put the widget under
    // what it should cover. Take an icon, a text on it and a second icon of the same paint: away
    // from the text the second icon joins group 0, but where it overlaps the text it opens group
    // 2.
    for (int i = std::ssize(groups) - 1; i >= 0; --i) {
      if (groups[i].paint->IsPaintedLike(widget._shape)) return i;
      if (groups[i].places.Touch(widget._drawn)) break;
    }
    groups.push_back({&widget._shape, {}, {}});
    return static_cast<int>(std::ssize(groups) - 1);
  };
  for (const int i : _order) {
    Widget& widget = *_listed[i].widget;
    const bool hasChanged = std::exchange(_listed[i].hasChanged, false);
    widget._batch = -1;
    if (widget._placed.empty()) continue;
    widget._batch = findGroup(widget);
    Group& group = groups[widget._batch];
    group.widgets.push_back(&widget);
    group.places.Add(widget._drawn);
    group.hasChanged |= hasChanged;
  }

  while (_batches.size() > groups.size()) DropBatch();
  // Batches are reused by their place in the list, so meshes and materials outlive most changes.
  while (_batches.size() < groups.size())
    _batches.push_back({Resources::Create<Mesh>(), Resources::Create<Material>()});
  std::optional<Bounds> bounds;
  for (std::size_t i = 0; i < groups.size(); ++i) {
    Batch& batch = _batches[i];
    // Done on every join, since the group at this place may be painted differently from the one
    // before.
    Paint(*batch.material, *groups[i].paint);
    // Comparing the widgets catches those that left or changed places, whose own flags may have
    // gone to another group or to none.
    if (groups[i].hasChanged || groups[i].widgets != batch.widgets) {
      batch.widgets = std::move(groups[i].widgets);
      Fill(batch);
    }
    if (bounds) bounds->Include(batch.mesh->bounds);
    else bounds = batch.mesh->bounds;
  }
  _bounds = bounds.value_or(Bounds{});
}

void PanelLayout::Paint(Material& material, const WidgetShape& shape) {
  const Material* own = shape.material;
  material.shader = own ? own->shader : shape.shader;
  // Everything is overwritten even without a material of the shape's own, or values from the
  // batch's earlier use would linger.
  material.switches = own ? own->switches : std::set<std::string>();
  material.floats = own ? own->floats : std::map<std::string, float>();
  material.colors = own ? own->colors : std::map<std::string, Color>();
  material.vectors = own ? own->vectors : std::map<std::string, Vector4>();
  material.textures = own ? own->textures : std::map<std::string, Ref<Texture>>();
  // After the copy, so that the shape's texture and mask win over those of its material.
  if (shape.texture) material.textures["_MainTex"] = shape.texture;
  if (shape.mask) material.textures["_Mask"] = shape.mask;
}

void PanelLayout::Fill(const Batch& batch) {
  Mesh& mesh = *batch.mesh;
  std::size_t count = 0;
  for (const Widget* widget : batch.widgets) count += widget->_placed.size();
  // All four arrays get their full size before the pointers are taken, as resizing later could
  // leave those dangling.
  mesh.vertices.resize(count);
  mesh.uv.resize(count);
  mesh.uv2.resize(count);
  mesh.colors.resize(count);

  Vector3* place = mesh.vertices.data();
  Vector2 *uv = mesh.uv.data(), *uv2 = mesh.uv2.data();
  Color* color = mesh.colors.data();
  Vector3 low = Vector3::One * Infinity, high = -low;
  for (const Widget* widget : batch.widgets)
    for (const Widget::PlacedCorner& corner : widget->_placed) {
      *place++ = corner.place;
      *uv++ = corner.uv;
      *uv2++ = corner.uv2;
      *color++ = corner.color;
      low = Lower(low, corner.place);
      high = Upper(high, corner.place);
    }
  // Finite because Join puts only widgets with corners into a group, and no group is without a
  // widget.
  mesh.bounds = Bounds::FromMinMax(low, high);
  mesh.JoinQuads();
  mesh.Changed();
}

// Needs at least one batch, which both callers check beforehand.
void PanelLayout::DropBatch() {
  Destroy(_batches.back().mesh);
  Destroy(_batches.back().material);
  _batches.pop_back();
}
