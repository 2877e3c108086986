/*
 * Turns assets and object trees into bytes and back, and copies living trees directly. The writer
 * fills the body first, collecting classes and resource paths as it meets them, and sets these
 * tables in front at the end; the reader takes the tables first and matches them to the game's own
 * classes. Trees go in two passes: all objects and components first, then the fields, because a
 * field may refer to any of them. The numbers in `_own` must therefore agree in writer and reader:
 * objects in order, then components in order.
 */
#include "engine/core/content/Content.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Activation.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"

namespace {

// The reader turns away bytes that begin otherwise. A change to the layout that WithTables writes
// needs a new mark, or old content would be misread.
constexpr uint32_t formatMark = 0x31474354;  // "TCG1"

// Visits a parent before its children. ContentWriter::Tree depends on this, since
// TreeBuilder::Read throws where a parent has not come before its child.
template <typename Function>
void ForEachObject(const SceneObject& root, Function function) {
  function(root);
  for (int i = 0; i < root.ChildCount(); ++i) ForEachObject(root.Child(i), function);
}

}  // namespace

// --- Writing ---

std::string ContentWriter::Asset(const Object& asset) {
  // Nothing is entered in `_own`, so each reference inside an asset is written as null or as the
  // path of a resource.
  ContentWriter writer;
  writer.Fields(asset.GetClass(), &asset);
  return writer.WithTables();
}

std::string ContentWriter::Tree(const std::vector<const SceneObject*>& roots) {
  ContentWriter writer;
  std::vector<const SceneObject*> objects;
  std::vector<Ref<Component>> components;
  for (const SceneObject* root : roots)
    ForEachObject(*root, [&](const SceneObject& o) {
      // The size before the push is the object's index: three objects get 0, 1 and 2.
      writer._own[&o] = objects.size();
      objects.push_back(&o);
    });

  writer.Count(objects.size());
  for (const SceneObject* o : objects) {
    // A root, or an object whose parent is not being written, finds nothing here and gets -1.
    const auto parent = writer._own.find(o->Parent());
    writer.Number<int32_t>(parent == writer._own.end() ? -1 : parent->second);
    writer.Text(o->name);
    writer.Text(o->tag);
    writer.Number<uint8_t>(o->Layer());
    writer.Number(o->IsActiveSelf());
    FieldTraits<Vector3>::Write(writer, o->LocalPosition());
    FieldTraits<Quaternion>::Write(writer, o->LocalRotation());
    FieldTraits<Vector3>::Write(writer, o->LocalScale());
    const auto own = o->Components();
    writer.Count(own.size());
    for (const auto& c : own) {
      writer.Number<uint16_t>(writer.NumberOf(c->GetClass()));
      writer.Number(c->IsEnabled());
      components.push_back(c);
    }
  }
  // Components continue the numbering after the objects. The right side is evaluated before the
  // entry is made, so after 2 objects the first component gets 2 and the next 3. All need their
  // numbers before the first field is written, since a field may refer to a later component.
  for (const auto& c : components) writer._own[c.Get()] = writer._own.size();
  for (const auto& c : components) writer.Fields(c->GetClass(), c.Get());
  return writer.WithTables();
}

int ContentWriter::NumberOf(const Class& type) {
  // Classes are only ever appended, so a number that was already written stays right.
  const auto known = std::ranges::find(_classes, &type);
  if (known != _classes.end()) return known - _classes.begin();
  _classes.push_back(&type);
  return _classes.size() - 1;
}

/// What the fields of a new object of that class are written as. Records have none: they are written whole.
const std::vector<std::string>& ContentWriter::DefaultsOf(const Class& type) {
  if (const auto known = _defaults.find(&type); known != _defaults.end()) return known->second;
  const auto write = [&](const void* object) {
    std::vector<std::string> values;
    for (const Field& field : type.fields) values.push_back(Encode(field, object));
    return values;
  };
  std::vector<std::string> defaults;
  // A component needs an object to stand on. The temporary holder may go only after the values
  // have been encoded.
  if (type.IsA(Class::Of<Component>())) {
    SceneObject& holder = SceneObject::CreateTemplate("defaults");
    defaults = write(&holder.Add(type));
    DestroyNow(holder);
  } else if (type.create) {
    defaults = write(type.create().get());
  }
  return _defaults[&type] = std::move(defaults);
}

/// In place and cut out again, so that the classes and paths that a value names land in the one table.
std::string ContentWriter::Encode(const Field& field, const void* object) {
  // A record inside a field comes back here through Fields. Each level keeps its caller's bytes in
  // its own `before`, so the levels do not mix.
  std::string before = Take();
  field.type->write(*this, field.In(object));
  return std::exchange(_bytes, std::move(before));
}

// Writes the class number, a count, and for each differing field its index and its value with the
// length in front, by which the reader can step over what it does not know. A field that is left
// out gets the default of the game that reads it, so a new default in the code also reaches
// content that had the old one.
void ContentWriter::Fields(const Class& type, const void* object) {
  const std::vector<std::string> defaults = DefaultsOf(type);
  std::string written;
  uint16_t count = 0;
  const int number = NumberOf(type);
  for (std::size_t i = 0; i < type.fields.size(); ++i) {
    const Field& field = type.fields[i];
    const std::string value = Encode(field, object);
    // Compared as written bytes, so no type needs an equality of its own; -0.0 differs from a
    // default of 0.0. Without defaults the list is empty and every field is written.
    if (i < defaults.size() && value == defaults[i]) continue;
    ++count;
    ByteWriter entry;
    entry.Number<uint16_t>(i);
    entry.Text(value);
    written += entry.Take();
  }
  // The count is known only after the loop, which is why the entries wait in `written`.
  Number<uint16_t>(number);
  Number(count);
  Raw(written);
}

void ContentWriter::Reference(const Object* target) {
  // One signed number covers all cases: 0 is null, own index 0 becomes 1, path 0 becomes -1 and
  // path 2 becomes -3. A target in the tree itself is taken before any resource path.
  if (!target) return Number<int32_t>(0);
  if (const auto own = _own.find(target); own != _own.end()) return Number<int32_t>(1 + own->second);
  const std::string path = Resources::PathOf(*target);
  if (path.empty())
    throw std::logic_error(
        Join("a field refers to a ", target->GetClass().name, " that is no resource and not in the same tree"));
  const auto known = std::ranges::find(_paths, path);
  // Taken before the push, which may invalidate `known`. For a new path the distance to the end is
  // just the index it is about to get.
  const int number = known - _paths.begin();
  if (known == _paths.end()) _paths.push_back(path);
  Number<int32_t>(-1 - number);
}

// To be called last, once the body has entered all its classes and paths. The fields of a class
// are listed in full, also those that were left out, because the indexes in the body count from
// the whole list.
std::string ContentWriter::WithTables() {
  ByteWriter whole;
  whole.Number(formatMark);
  whole.Count(_classes.size());
  for (const Class* c : _classes) {
    whole.Text(c->name);
    whole.Count(c->fields.size());
    for (const Field& field : c->fields) {
      whole.Text(field.name);
      whole.Text(field.type->name);
    }
  }
  whole.Count(_paths.size());
  for (const std::string& path : _paths) whole.Text(path);
  whole.Raw(Bytes());
  return whole.Take();
}

// --- Reading ---

namespace {

/// Where the game is as old as its content, the field still has its number.
const Field* FindField(const Class& owner, std::size_t number, std::string_view name, std::string_view type) {
  // Name and type must both agree. A field that only moved is found by the search; one that was
  // renamed or changed its type is not, and its data is passed over.
  const auto isIt = [&](const Field& field) { return field.name == name && field.type->name == type; };
  if (number < owner.fields.size() && isIt(owner.fields[number])) return &owner.fields[number];
  const auto found = std::ranges::find_if(owner.fields, isIt);
  return found == owner.fields.end() ? nullptr : &*found;
}

}  // namespace

ContentReader::ContentReader(std::string_view bytes) : ByteReader(bytes) {
  if (Number<uint32_t>() != formatMark) throw DamagedContent("this is no content of the game");
  for (std::size_t left = Count(); left > 0; --left) {
    const std::string_view className = Text();
    Layout& layout = _layouts.emplace_back(Layout{Class::Named(className), {}});
    if (!layout.type) Log::Warning("content names the unknown class ", className);
    for (std::size_t fields = Count(); fields > 0; --fields) {
      const std::string_view name = Text(), type = Text();
      // A null keeps the place of an unknown field, so the field numbers in the body still fit
      // this list. The size so far is the number of the field being added.
      layout.fields.push_back(layout.type ? FindField(*layout.type, layout.fields.size(), name, type) : nullptr);
    }
  }
  for (std::size_t left = Count(); left > 0; --left) _paths.emplace_back(Text());
}

void ContentReader::Asset(std::string_view bytes, Object& asset) {
  ContentReader reader(bytes);
  reader.Fields(asset.GetClass(), &asset);
}

// Only the tables are read. They can name more than the written fields do, since encoding the
// defaults enters their paths as well.
std::vector<std::string> ContentReader::ReferencesOf(std::string_view bytes) { return ContentReader(bytes)._paths; }

void ContentReader::Fields(const Class& type, void* object) {
  const auto number = Number<uint16_t>();
  if (number >= _layouts.size()) throw DamagedContent("a class number is out of range");
  const Layout& layout = _layouts[number];
  // Where the class is unknown or another than the one asked for, the entry is stepped over field
  // by field and `object` is not touched.
  const bool isKnown = layout.type == &type;
  for (auto left = Number<uint16_t>(); left > 0; --left) {
    const auto index = Number<uint16_t>();
    if (index >= layout.fields.size()) throw DamagedContent("a field number is out of range");
    const std::size_t size = Count();
    // With 40 bytes left and a size of 12, the field ends at 28 left. If its reader stops at 32,
    // the other 4 are skipped; if it goes below 28, it has eaten into the next entry.
    const std::size_t end = Left() - size;
    const Field* field = isKnown ? layout.fields[index] : nullptr;
    if (field) field->type->read(*this, field->In(object));
    if (Left() < end) throw DamagedContent("a field is longer than its data");
    Raw(Left() - end);
  }
}

Object* ContentReader::Reference() {
  const auto number = Number<int32_t>();
  if (number == 0) return nullptr;
  // Undoes the numbering of ContentWriter::Reference: 1 is own index 0, -1 is path 0, -3 is path
  // 2. An own entry is null where the component's class is unknown, and so is the reference then.
  const std::size_t index = number > 0 ? number - 1 : -(static_cast<int64_t>(number) + 1);
  if (index >= (number > 0 ? _own.size() : _paths.size())) throw DamagedContent("a reference is out of range");
  return number > 0 ? _own[index] : Resources::Resolve(_paths[index]);
}

std::vector<std::unique_ptr<SceneObject>> TreeBuilder::Read(std::string_view bytes,
                                                            const std::function<void(SceneObject&)>& announce) {
  ContentReader reader(bytes);
  std::vector<std::unique_ptr<SceneObject>> roots;
  std::vector<SceneObject*> objects;
  std::vector<Component*> components;  // none where the class is unknown
  for (std::size_t left = reader.Count(); left > 0; --left) {
    std::unique_ptr<SceneObject> created(new SceneObject);
    SceneObject& o = *created;
    const auto parent = reader.Number<int32_t>();
    // The cast keeps the comparison signed; as an unsigned number the -1 of a root would be huge
    // and throw. After 3 objects, 2 is the highest parent allowed.
    if (parent >= static_cast<int64_t>(objects.size())) throw DamagedContent("a parent comes after its child");
    o.name = reader.Text();
    o.tag = reader.Text();
    // Keeps the layer within 0 to 31: a 33 would become 1.
    o._layer = reader.Number<uint8_t>() & 31;
    o._isActiveSelf = reader.Number<bool>();
    FieldTraits<Vector3>::Read(reader, o._localPosition);
    FieldTraits<Quaternion>::Read(reader, o._localRotation);
    FieldTraits<Vector3>::Read(reader, o._localScale);
    for (std::size_t own = reader.Count(); own > 0; --own) {
      const auto number = reader.Number<uint16_t>();
      const bool isEnabled = reader.Number<bool>();
      if (number >= reader._layouts.size()) throw DamagedContent("a class number is out of range");
      const Class* type = reader._layouts[number].type;
      // An unknown class leaves a null in the list, so the numbers of later components still agree
      // with the writer's.
      Component* component = type ? &o.Attach(*type) : nullptr;
      if (component) component->_isEnabled = isEnabled;
      components.push_back(component);
    }
    o._parent = parent < 0 ? nullptr : objects[parent];
    // The pointer stays good when `created` is moved below, as only the ownership changes hands.
    objects.push_back(&o);
    (parent < 0 ? roots : objects[parent]->_children).push_back(std::move(created));
  }
  reader._own.assign(objects.begin(), objects.end());
  reader._own.insert(reader._own.end(), components.begin(), components.end());
  // Whoever is referred to in a circle must be found before the circle closes.
  if (announce)
    for (const auto& root : roots) announce(*root);
  // In the order in which they were written. A component of an unknown class has its entry
  // consumed too, or the next one would start in the wrong place.
  for (Component* c : components) {
    if (c) reader.Fields(c->GetClass(), c);
    else reader.Fields(Class::Of<Object>(), nullptr);
  }
  return roots;
}

// --- Copying ---

/// Each original knows its copy for as long as this lives.
struct TreeBuilder::Counterparts {
  std::vector<const Object*> originals;

  void Add(const Object& original, Object& copy) {
    original._life->copy = &copy;
    originals.push_back(&original);
  }
  static Object& Of(const Object& original) { return *original._life->copy; }
  // Also runs when copying throws, so no original goes on pointing to a copy from an earlier run.
  ~Counterparts() {
    for (const Object* original : originals) original->_life->copy = nullptr;
  }
};

// Makes the structure only: the described fields keep their initial values until Copy fills them,
// and the top node is put below its parent by Place.
std::unique_ptr<SceneObject> TreeBuilder::CopyNode(const SceneObject& original, Counterparts& counterparts) {
  std::unique_ptr<SceneObject> copy(new SceneObject);
  copy->name = original.name;
  copy->tag = original.tag;
  copy->_layer = original._layer;
  copy->_isActiveSelf = original._isActiveSelf;
  copy->_localPosition = original._localPosition;
  copy->_localRotation = original._localRotation;
  copy->_localScale = original._localScale;
  counterparts.Add(original, *copy);
  for (const auto& c : original._components) {
    // Attached in the original's order, since CopyComponent finds the counterpart by its index.
    Component& own = copy->Attach(c->GetClass());
    own._isEnabled = c->_isEnabled;
    counterparts.Add(*c, own);
  }
  for (const auto& child : original._children) {
    copy->_children.push_back(CopyNode(*child, counterparts));
    copy->_children.back()->_parent = copy.get();
  }
  return copy;
}

std::unique_ptr<SceneObject> TreeBuilder::Copy(const SceneObject& original) {
  Counterparts counterparts;
  std::unique_ptr<SceneObject> copy = CopyNode(original, counterparts);
  // Only now does every original have its copy, so a reference to an object further on can be
  // redirected as well. The assignment brings over the original's references, and redirect then
  // turns those in the copy alone.
  for (const Object* from : counterparts.originals)
    for (const Field& field : from->GetClass().fields) {
      void* to = field.In(static_cast<void*>(&Counterparts::Of(*from)));
      field.type->copy(field.In(static_cast<const void*>(from)), to);
      field.type->redirect(to);
    }
  return copy;
}

void TreeBuilder::Place(std::unique_ptr<SceneObject> built, SceneObject* parent) {
  SceneObject::PutBelow(std::move(built), parent, parent ? parent->_scene : &Scenes::Current());
}

SceneObject& Copy(const SceneObject& original, const Placement& placement) {
  std::unique_ptr<SceneObject> copy = TreeBuilder::Copy(original);
  SceneObject& self = *copy;
  self.name = placement.name.empty() ? original.name + "(Copy)" : placement.name;
  // Comes before position and rotation, which are given in the world and so depend on the parent.
  TreeBuilder::Place(std::move(copy), placement.parent);
  if (placement.position) self.SetPosition(*placement.position);
  if (placement.rotation) self.SetRotation(*placement.rotation);
  if (placement.beforeWaking) placement.beforeWaking(self);
  Activation::Update(self);
  return self;
}

Component& CopyComponent(const Component& original, const Placement& placement) {
  Component* counterpart = nullptr;
  Placement withSearch = placement;
  withSearch.beforeWaking = [&](SceneObject& copy) {  // others may leave the object while they wake
    counterpart = copy.Components()[original.IndexOnObject()].Get();
    // The caller's callback was replaced in `withSearch`, so it has to be called from here.
    if (placement.beforeWaking) placement.beforeWaking(copy);
  };
  Copy(original.object, withSearch);
  return *counterpart;
}
