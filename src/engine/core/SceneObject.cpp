/*
 * Keeps the scene tree and the poses in it. An object is owned by the list that Siblings picks:
 * its parent's children, its scene's roots or the templates; TakeOut and PutBelow move it between
 * them. World matrices are computed on demand: a change of pose marks the object and all below it
 * as stale, and ToWorld refreshes from the parent down. Followers learn of changes through lists:
 * Inform enters an object once, and TakeChanged hands the list out and readies its objects to
 * report again.
 */
#include "engine/core/SceneObject.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Activation.h"
#include "engine/core/Failures.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Class.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Axes.h"

DESCRIBE(SceneObject, Object) {}

namespace {

thread_local SceneObject* beingBuilt = nullptr;

struct Changes {
  std::vector<Ref<SceneObject>> coming, taken;  // they change places, and so keep their memory
};
thread_local std::array<Changes, static_cast<int>(Follower::Count)> changes;

constexpr uint8_t orderFollowers = 1 << static_cast<int>(Follower::WidgetOrder);
constexpr uint8_t listenerFollowers = 1 << static_cast<int>(Follower::Triggers);
// With Triggers as bit 1 and WidgetOrder as bit 4 this is 237. The bits beyond the last follower
// do no harm, as Inform masks with `_followers`.
constexpr uint8_t poseFollowers = ~(orderFollowers | listenerFollowers);

}  // namespace

SceneObject& SceneObject::BeingBuilt() {
  if (!beingBuilt) throw std::logic_error("components are made by SceneObject::Add");
  return *beingBuilt;
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
  std::unique_ptr<SceneObject> created(new SceneObject);
  SceneObject& self = *created;
  self.name = std::move(name);
  if (parent) self._layer = parent->_layer;
  PutBelow(std::move(created), parent, parent ? parent->_scene : &Scenes::Current());
  Activation::Update(self);
  return self;
}

SceneObject& SceneObject::CreateTemplate(std::string name) {
  std::unique_ptr<SceneObject> created(new SceneObject);
  SceneObject& self = *created;
  self.name = std::move(name);
  PutBelow(std::move(created), nullptr, nullptr);
  return self;
}

// --- Switches ---

void SceneObject::SetActive(bool isActive) {
  _isActiveSelf = isActive;
  Activation::Update(*this);
}

void SceneObject::SetLayer(int layer) {
  if (layer == _layer) return;
  if (layer < 0 || layer > 31) throw std::out_of_range(Join("there is no layer ", layer));
  _layer = static_cast<uint8_t>(layer);
  Inform(poseFollowers);
}

void SceneObject::Persist() {
  if (_isDying || IsTemplate()) return;
  if (_parent) SetParent(nullptr);
  PutBelow(TakeOut(), nullptr, &Scenes::Persistent());
  PlaceChanged();
  Activation::Update(*this);
}

// --- Components ---

Component& SceneObject::Add(const Class& type) {
  Component& added = Attach(type);
  Activation::Update(added);
  return added;
}

Component& SceneObject::Attach(const Class& type) {
  if (!type.create || !type.IsA(Class::Of<Component>()))
    throw std::invalid_argument(Join(type.name, " is no component that can be added"));
  // Lets BeingBuilt answer while the component's constructor runs. The destructor puts back the
  // outer object, also when the constructor throws, so a constructor may add components to other
  // objects.
  struct Building {
    SceneObject* outer;
    ~Building() { beingBuilt = outer; }
  } const building{std::exchange(beingBuilt, this)};
  Component& added = *_components.emplace_back(static_cast<Component*>(type.create().release()));
  added._class = &type;
  added._isDying = _isDying;  // it goes with its object and never wakes
  if (_followers & listenerFollowers && type.Has(Callback::Trigger)) Inform(listenerFollowers);
  return added;
}

bool SceneObject::Wants(Callback callback) const {
  return std::ranges::any_of(_components, [&](const auto& c) { return c->GetClass().Has(callback); });
}

std::vector<Ref<Component>> SceneObject::Components() const {
  std::vector<Ref<Component>> all;
  all.reserve(_components.size());
  Collect(all);
  return all;
}

bool SceneObject::SendValues(std::string_view operation, std::span<const Value> arguments) {
  if (!_isActive || _isDying) return false;
  bool isKnown = false;
  // Over a copy, as an operation may add or destroy components. One added meanwhile gets nothing;
  // one that is gone or dying is passed over.
  for (const Ref<Component>& c : Components()) {
    if (!c || c->IsDying()) continue;
    std::span<const Value> taken = arguments;
    const Operation* found = c->GetClass().Find(operation, taken);
    // A second try without arguments: a component whose operation takes none is still called when
    // some were sent.
    if (!found) found = c->GetClass().Find(operation, taken = {});
    if (!found) continue;
    isKnown = true;
    Contain({c.Get(), operation}, [&] { found->call(*c, found->member, taken, {}); });
  }
  return isKnown;
}

// --- The tree ---

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
  if (_parent) return _parent->_children;
  return _scene ? _scene->roots : Scenes::Templates();
}

// Hands over ownership along with the place: whoever drops the result destroys the object. It must
// run while `_parent` and `_scene` are still the old ones, since Siblings goes by them.
std::unique_ptr<SceneObject> SceneObject::TakeOut() {
  auto& siblings = Siblings();
  const auto place = std::ranges::find(siblings, this, [](const auto& o) { return o.get(); });
  std::unique_ptr<SceneObject> self = std::move(*place);
  siblings.erase(place);
  return self;
}

void SceneObject::PutBelow(std::unique_ptr<SceneObject> self, SceneObject* parent, Scene* scene) {
  SceneObject& moved = *self;
  moved._parent = parent;
  // Set but never cleared: below a dying parent an object is dying too, and a move doesn't revive
  // it.
  moved._isDying |= parent && parent->_isDying;
  moved.SetScene(scene);
  moved.Siblings().push_back(std::move(self));
}

void SceneObject::SetScene(Scene* scene) {
  // May stop here, because an object and all below it share one scene.
  if (_scene == scene) return;
  _scene = scene;
  for (const auto& child : _children) child->SetScene(scene);
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPose) {
  if (parent == _parent || _isDying || (parent && parent->_isDying)) return;
  if (parent && (parent == this || parent->IsBelow(*this)))
    throw std::invalid_argument("an object cannot be put below itself");
  // All three are read before the move, as they depend on the old parent. ToWorld also makes the
  // pose fresh, without which PoseChanged would report nothing.
  const Matrix before = ToWorld();
  const Quaternion rotation = Rotation();
  const Vector3 scale = WorldScale();
  PutBelow(TakeOut(), parent, parent ? parent->_scene : _scene);
  if (keepWorldPose) {
    const Vector3 above = parent ? parent->WorldScale() : Vector3::One;
    // World scale 2 below a parent of scale 4 gives 0.5. Below a scale of 0 no factor fits, and
    // the old world value is taken as it is.
    const auto share = [](float own, float above) { return above != 0 ? own / above : own; };
    _localScale = {share(scale.x, above.x), share(scale.y, above.y), share(scale.z, above.z)};
    SetPose(before.Position(), rotation);
  }
  // Needed even if SetPose changed nothing: the scale was written directly, and a kept local pose
  // means another world pose.
  PoseChanged();
  PlaceChanged();
  Activation::Update(*this);
}

SceneObject& SceneObject::Child(int index) const {
  if (index < 0 || index >= ChildCount()) throw std::out_of_range(Join("\"", name, "\" has no child ", index));
  return *_children[index];
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
  std::vector<Ref<SceneObject>> all;
  for (const auto& child : _children) all.push_back(*child);
  return all;
}

Ref<SceneObject> SceneObject::Child(std::string_view childName) const {
  for (const auto& child : _children)
    if (child->name == childName) return *child;
  return nullptr;
}

Ref<SceneObject> SceneObject::Descendant(std::string_view soughtName) const {
  if (name == soughtName) return const_cast<SceneObject*>(this);
  for (const auto& child : _children)
    if (Ref<SceneObject> found = child->Descendant(soughtName)) return found;
  return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  for (const SceneObject* o = _parent; o; o = o->_parent)
    if (o == &other) return true;
  return false;
}

int SceneObject::SiblingIndex() const {
  const auto& siblings = Siblings();
  return std::ranges::find(siblings, this, [](const auto& o) { return o.get(); }) - siblings.begin();
}

void SceneObject::SetSiblingIndex(int index) {
  auto& siblings = Siblings();
  std::unique_ptr<SceneObject> self = TakeOut();
  // The object is out already, so among four siblings the limits are 0 and 3, and 3 or more puts
  // it last.
  siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), std::move(self));
  PlaceChanged();
}

SceneObject& SceneObject::Root() { return _parent ? _parent->Root() : *this; }

// --- Pose ---

/// Column by column: a pose that is written in parts and at once read as a whole matrix would stall the processor.
void SceneObject::RefreshPose() const {
  _isPoseFresh = true;
  if (!_parent) {
    _toWorld = Matrix::Pose(_localPosition, _localRotation, _localScale);
    return;
  }

  const Matrix& above = _parent->ToWorld();
  // `first` is where the column starts in the matrix: 0, 4 and 8 are the axes, which take no share
  // of the parent's position; 12 is the position and takes all of it.
  const auto column = [&](int first, Vector3 own, float share) {
    std::array<float, 4> sums;
    for (int row = 0; row < 4; ++row)
      sums[row] = above[row] * own.x + above[4 + row] * own.y + above[8 + row] * own.z + above[12 + row] * share;
    std::ranges::copy(sums, &_toWorld[first]);
  };
  const bool isScaled = _localScale.x != 1 || _localScale.y != 1 || _localScale.z != 1;
  // It then has its parent's axes, and only the position is computed: 3 along x, below an unturned
  // parent at x = 10 with scale 2, lands at 2 * 3 + 10 = 16.
  if (!isScaled && _localRotation == Quaternion::Identity) {  // as most are
    std::copy_n(above.m.begin(), 12, _toWorld.m.begin());
    return column(12, _localPosition, 1);
  }
  const Axes turned(_localRotation);
  column(0, turned.x * _localScale.x, 0);
  column(4, turned.y * _localScale.y, 0);
  column(8, turned.z * _localScale.z, 0);
  column(12, _localPosition, 1);
}

// PoseChanged comes here only while the pose is fresh. Below a stale object all is stale as well,
// since refreshing a child refreshes its parents first; so further changes before the next read
// cost one test each.
void SceneObject::SpreadPoseChange() {
  _isPoseFresh = false;
  if (_followers) Inform(poseFollowers);
  for (const auto& child : _children) child->PoseChanged();
}

void SceneObject::PlaceChanged() {
  Inform(orderFollowers);
  for (const auto& child : _children) child->PlaceChanged();
}

void SceneObject::Inform(uint8_t followers) {
  // An object followed by Physics and Picture has 5 in `_followers`. On a pose change with Physics
  // informed already, 5 & 237 & ~1 leaves 4, and only Picture's list gets it.
  const uint8_t due = _followers & followers & ~_informed;
  if (!due) return;
  _informed |= due;
  for (std::size_t i = 0; i < changes.size(); ++i)
    if (due >> i & 1) changes[i].coming.push_back(*this);
}

// Following alone lists nothing; the object first appears with its next change.
void SceneObject::Follow(Follower follower) {
  _followers |= 1 << static_cast<int>(follower);
  ToWorld();  // a stale pose reports no change
}

const std::vector<Ref<SceneObject>>& SceneObject::TakeChanged(Follower follower) {
  auto& [coming, taken] = changes[static_cast<int>(follower)];
  taken.clear();
  std::swap(coming, taken);
  std::erase(taken, nullptr);
  for (const auto& o : taken) {
    // Both steps let the next change through: Inform skips a follower whose bit is set, and
    // PoseChanged an object whose pose is stale.
    o->_informed &= ~(1 << static_cast<int>(follower));
    o->ToWorld();
  }
  return taken;
}

/// To the last bit: even the shortest way is one.
static bool IsExactly(Vector3 a, Vector3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }

// Many write in each frame where they are. Who stays there has not changed, and nobody looks at him again.

void SceneObject::SetLocalPosition(Vector3 position) {
  if (IsExactly(position, _localPosition)) return;
  _localPosition = position;
  PoseChanged();
}
void SceneObject::SetLocalRotation(const Quaternion& rotation) {
  const Quaternion unit = rotation.Normalized();
  if (unit == _localRotation) return;
  _localRotation = unit;
  PoseChanged();
}
void SceneObject::SetLocalScale(Vector3 scale) {
  if (IsExactly(scale, _localScale)) return;
  _localScale = scale;
  PoseChanged();
}

void SceneObject::SetPosition(Vector3 position) {
  SetLocalPosition(_parent ? _parent->PointToLocal(position) : position);
}

Quaternion SceneObject::Rotation() const { return _parent ? _parent->Rotation() * _localRotation : _localRotation; }

void SceneObject::SetRotation(const Quaternion& rotation) {
  const Quaternion unit = rotation.Normalized();
  // Takes the parent's turn out: below a parent at 90 degrees about y, a wanted 120 about y
  // becomes 30.
  SetLocalRotation(_parent ? _parent->Rotation().Inverse() * unit : unit);
}

void SceneObject::SetPose(Vector3 position, const Quaternion& rotation) {
  SetPosition(position);
  SetRotation(rotation);
}

Vector3 SceneObject::WorldScale() const { return _parent ? Scaled(_parent->WorldScale(), _localScale) : _localScale; }

void SceneObject::SetForward(Vector3 direction) {
  if (direction.SquaredLength() > 0) SetRotation(Quaternion::Look(direction));
}
void SceneObject::SetUp(Vector3 direction) {
  if (direction.SquaredLength() > 0) SetRotation(Quaternion::FromTo(Up(), direction) * Rotation());
}
void SceneObject::LookAt(Vector3 point, Vector3 up) {
  const Vector3 direction = point - Position();
  if (direction.SquaredLength() > 0) SetRotation(Quaternion::Look(direction, up));
}

Vector3 SceneObject::PointToLocal(Vector3 world) const {
  // By Cramer's rule, which costs a fraction of the whole inverse.
  const Matrix& m = ToWorld();
  const Vector3 x{m[0], m[1], m[2]}, y{m[4], m[5], m[6]}, z{m[8], m[9], m[10]}, way = world - m.Position();
  // The offset is split into shares of the three axes, each a quotient of two volumes. With scale
  // 2 and the object at x = 10, a world x of 16 gives an offset of 6, and 6 * 4 / 8 = 3.
  const Vector3 yz = Cross(y, z);
  const float volume = Dot(x, yz);
  // An axis scaled to 0 makes the volume 0, which cannot be divided by, so the matrix's own
  // inverse is used instead.
  if (std::abs(volume) < 1e-30f) return m.Inverse().TransformPoint(world);
  return Vector3{Dot(way, yz), Dot(way, Cross(z, x)), Dot(way, Cross(x, y))} / volume;
}
