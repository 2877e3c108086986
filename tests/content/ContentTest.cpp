/*
 * Reads everything baked into the packs and reports what the program could not use: unnamed
 * layers, unknown tags and sprites, empty required fields, actions bound to no operation, terms
 * without a text. Two recursions do the work: VisitTree goes down the objects of a scene or
 * template, and CheckFields goes down the records inside one object by its described fields. Terms
 * are gathered in a map on the way and looked up at the end, language by language. Further tests
 * hold the described classes against the source text and the compiler's type information, search
 * the packs for developers' tools, and see that unused sounds are released.
 */
#include <cxxabi.h>

#include <map>
#include <regex>
#include <set>

#include "backend/bundles/BuiltContent.h"
#include "combatants/health/Mortal.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Pack.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/Localisation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/sound/AudioClip.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/ActionList.h"
#include "foundation/GameLayers.h"
#include "support/GameTest.h"
#include "support/Sources.h"

namespace {

/// All that code looks objects up by, or tells them apart with.
const std::set<std::string_view> knownTags{
    "", "Untagged",
    // surfaces and places of a level
    "ground", "Wood", "Metal", "WaterMesh", "Water", "Dno", "Parom", "Stair", "Loop", "collidePoint", "Vision",
    // characters and vehicles
    "Player", "ShootHead", "ShootTors", "CarHitCollider", "Weapon", "ResurrectionTrigger", "Car", "MyVehicle",
    "Helicopter", "pointExitCar",
    // single objects
    "MainCamera", "Spisok_Cars", "GameplayMessagesContainer", "OtherMessagesContainer", "star", "LootPreview",
    "BoostballBall", "BoostballGateBlue", "BoostballGateRed", "BoostballGateBlueSave", "BoostballGateRedSave",
    "SpawnPoint", "Respawn"};

// The target is tested first, so an action without one fails with the message instead of being
// dereferenced.
void CheckAction(const NamedAction& action, const std::string& place) {
  EXPECT_TRUE(action.target && action.target->GetClass().Find(action.operation, {}))
      << place << " is bound to \"" << action.operation << "\", which is no operation without arguments of its target";
}

using Texts = std::vector<std::string>;

// Field types are told apart by the address of their descriptor, so FieldTypeOf must give the same
// one for a type each time. A single string comes back as a list of one, which leaves the caller
// one loop for both.
Texts TextsIn(const Field& field, const void* object) {
  if (field.type == &FieldTypeOf<Texts>()) return *static_cast<const Texts*>(field.In(object));
  EXPECT_EQ(field.type, &FieldTypeOf<std::string>()) << field.name << " cannot hold a term";
  return {*static_cast<const std::string*>(field.In(object))};
}

using Terms = std::map<std::string, std::string>;  // and where each is used

// The map holds a term once, with the last place that used it, so a missing text is reported once
// for each language and not for each use. Russian is still set on return.
void CheckTexts(const Terms& terms) {
  for (const char* language : {"English (United States)", "Russian"}) {
    Localisation::SetLanguage(language);
    for (const auto& [term, place] : terms)
      EXPECT_NE(Localisation::Translate(term), "") << place << ": no " << language << " text for \"" << term << "\"";
  }
}

// The object must be an instance of just this class, since fields find their values from its
// address. A NamedAction is checked as a whole and its fields are not walked. The place stays that
// of the outermost object however deep the record lies, while the class named in a message is the
// record's own.
void CheckFields(const Class& type, const void* object, const std::string& place, Terms& terms) {
  if (&type == &Class::Of<NamedAction>()) return CheckAction(*static_cast<const NamedAction*>(object), place);
  for (const Field& field : type.fields) {
    // The key joins the group to the text, so the same word in two groups is two terms. Empty
    // texts are passed over here: whether a field may be empty is for the next check to say.
    if (field.isTerm)
      for (const std::string& text : TextsIn(field, object))
        if (!text.empty()) terms[Join(field.termGroup, text)] = Join(place, ": ", type.name, ".", field.name);
    if (field.required && field.type->isEmpty(field.In(object)))
      ADD_FAILURE() << place << ": " << type.name << " needs its \"" << field.name << "\"";
    // Records inside records lead back here with their own class, and their terms go into the same
    // map.
    field.type->visitRecords(field.In(object),
                             [&](const Class& inner, const void* record) { CheckFields(inner, record, place, terms); });
  }
}

// Casting to void gives the address of the whole, most derived object, which is the one that goes
// with GetClass(). With several bases the Object part may lie elsewhere in it.
void CheckFields(const Object& object, const std::string& place, Terms& terms) {
  CheckFields(object.GetClass(), dynamic_cast<const void*>(&object), place, terms);
}

using ObjectVisitor = std::function<void(const SceneObject&, const std::string& place)>;

// A parent is visited before its children. The path grows on the way down: a child "Door" of the
// root "House" in the entry "Scenes/Town" is at "Scenes/Town/House/Door".
void VisitTree(const SceneObject& object, const std::string& above, const ObjectVisitor& visit) {
  const std::string place = above + "/" + object.name;
  visit(object, place);
  for (const Ref<SceneObject>& child : object.Children()) VisitTree(*child, place, visit);
}

// Entries of these two kinds hold trees of objects. DataAssetsAreWhole takes all others, so
// between them the tests read each entry.
bool IsTree(const Pack::Entry& entry) { return entry.kind == "Scene" || entry.kind == "SceneObject"; }

/// Every object of every scene and template.
void ForEachBakedObject(const ObjectVisitor& visit) {
  // The roots are read anew for each entry and belong to the loop over it, so visitors should keep
  // strings and not objects.
  MountContent();
  for (const auto& pack : BuiltContent::AllPacks())
    for (const Pack::Entry& entry : pack->Entries())
      if (IsTree(entry))
        for (const auto& root : TreeBuilder::Read(entry.bytes)) VisitTree(*root, entry.path, visit);
}

/// The described classes of the program that no code adds.
std::set<std::string> ClassesLeftToContent() {
  // Both patterns capture the bare class name: "DESCRIBE(Sprite, Component)" gives "Sprite", and
  // so does "Add<Sprite>".
  static const std::regex described(R"(DESCRIBE\((\w+),)"), added(R"(Add<(\w+)>)");
  std::set<std::string> classes, addedByCode;
  ForEachSourceLine("src", [&](const SourceLine& line) {
    const std::string& text = line.text;
    std::smatch match;
    // DESCRIBE has to open its line to count. The plain text is tested first because a regular
    // expression costs far more, and the source has many lines without either word.
    if (text.starts_with("DESCRIBE(") && std::regex_search(text, match, described)) classes.insert(match[1]);
    if (text.find("Add<") != text.npos && std::regex_search(text, match, added)) addedByCode.insert(match[1]);
  });
  // Taken away only after the last line, since a class may be added in a file that is read before
  // the one describing it.
  std::erase_if(classes, [&](const std::string& name) { return addedByCode.contains(name); });
  return classes;
}

}  // namespace

GAME_TEST(Content, IsWholeAndKnownByName) {
  Terms terms;
  ForEachBakedObject([&](const SceneObject& object, const std::string& place) {
    EXPECT_NE(Layers::Name(object.Layer()), "") << place << " stands on layer " << object.Layer();
    EXPECT_TRUE(knownTags.contains(object.tag)) << place << " has the tag \"" << object.tag << "\"";
    for (const Ref<Component>& component : object.Components()) {
      CheckFields(*component, place, terms);
      // A Sprite that names no picture is allowed; one that does needs an atlas, and the name in
      // it.
      if (const auto* sprite = dynamic_cast<const Sprite*>(component.Get()); sprite && !sprite->sprite.empty())
        EXPECT_TRUE(sprite->atlas && sprite->atlas->Find(sprite->sprite))
            << place << " shows the unknown sprite \"" << sprite->sprite << "\"";
    }
  });
  // Waits until all trees are walked, so the language is switched just twice, however many objects
  // share a term.
  CheckTexts(terms);
}

/// What nobody sees is no cover. Triggers of shots are what they hit: bodies.
GAME_TEST(Content, NoZoneStopsShots) {
  ForEachBakedObject([&](const SceneObject& object, const std::string& place) {
    // Shots ignore the layers outside of the mask, so a trigger there may be anything.
    if (!Layers::Has(GameLayers::ShotMask, object.Layer())) return;
    for (const Ref<Component>& component : object.Components())
      if (const auto* collider = dynamic_cast<const Collider*>(component.Get()); collider && collider->IsTrigger())
        EXPECT_TRUE(object.FindAbove<Mortal>()) << place;
  });
}

GAME_TEST(Content, DataAssetsAreWhole) {
  Terms terms;
  MountContent();
  for (const auto& pack : BuiltContent::AllPacks())
    for (const Pack::Entry& entry : pack->Entries()) {
      if (IsTree(entry)) continue;
      // The kind of such an entry is the name of its class, which therefore has to be described
      // and able to create an object. The reader then fills that empty object from the bytes.
      const std::unique_ptr<Object> asset = Class::Named(entry.kind)->create();
      ContentReader::Asset(entry.bytes, *asset);
      CheckFields(*asset, entry.path, terms);
    }
  CheckTexts(terms);
}

// Begins with the classes that the source describes but does not add, and strikes out those found
// on baked objects and those that others derive from.
GAME_TEST(Content, HoldsEveryComponentThatNoCodeAdds) {
  std::set<std::string> unheld = ClassesLeftToContent();
  ForEachBakedObject([&](const SceneObject& object, const std::string&) {
    for (const Ref<Component>& component : object.Components()) unheld.erase(std::string(component->GetClass().name));
  });
  // A base class is in use through what derives from it, so it needs no object of its own.
  for (const Class* type : Class::All())
    if (type->base) unheld.erase(std::string(type->base->name));
  // Records and data assets may be left over too, but no scene object could hold them, so only
  // components fail.
  for (const std::string& name : unheld)
    EXPECT_FALSE(Class::Named(name)->IsA(Class::Of<Component>()))
        << "No scene or template holds a " << name << ", and no code adds one";
}

/// What a class of components derives from, as the compiler knows it; interfaces don't count.
const std::type_info* BaseOf(const std::type_info& type) {
  // In the Itanium ABI, a class with a single, public, non-virtual base at its start has this kind
  // of type information.
  if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type)) return single->__base_type;
  const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
  // With several bases, each chain is climbed to see which leads to Component. For a class made of
  // an interface and a Collider, the interface's chain ends in null, so Collider is returned.
  for (unsigned i = 0; several && i < several->__base_count; ++i)
    for (const std::type_info* above = several->__base_info[i].__base_type; above; above = BaseOf(*above))
      if (*above == typeid(Component)) return several->__base_info[i].__base_type;
  return nullptr;
}

GAME_TEST(Content, EveryComponentIsDescribedWithTheClassThatItDerivesFrom) {
  for (const Class* described : Class::All()) {
    // A class that cannot be created is still compared, on the way up from one that derives from
    // it.
    if (!described->create || !described->IsA(Class::Of<Component>())) continue;
    const Component& made = SceneObject::CreateTemplate("").Add(*described);
    // typeid of the reference gives the real type of the object made. The climb ends at Component,
    // and below it BaseOf finds a base at each step, so its result can be dereferenced.
    for (const std::type_info* type = &typeid(made); *type != typeid(Component); type = BaseOf(*type))
      EXPECT_EQ(Class::Of(*type).base, &Class::Of(*BaseOf(*type))) << ReadableName(*type);
  }
}

GAME_TEST(Content, NoPlayerGetsTheDevelopersTools) {
  static const std::regex described(R"(^DESCRIBE\((\w+),.*)");
  std::set<std::string> tools;
  ForEachSourceLine("src/devtools", [&](const SourceLine& line) {
    std::smatch match;
    // Classes from files with these words in their path are not counted as tools, so packs may
    // name them.
    const bool isTryout = line.file.find("Tryout") != line.file.npos || line.file.find("Parade") != line.file.npos;
    if (!isTryout && std::regex_match(line.text, match, described)) tools.insert(match[1]);
  });
  // Without this, a search that found no tools would let the loops below pass without comparing
  // anything.
  ASSERT_TRUE(tools.contains("DevConsole"));
  for (const auto& pack : BuiltContent::AllPacks()) {
    if (pack->Find("Scenes/Workbench")) continue;  // the workshop's
    // The raw bytes are searched, so a tool's name counts wherever it stands, even inside a longer
    // word.
    for (const Pack::Entry& entry : pack->Entries())
      for (const std::string& tool : tools)
        EXPECT_EQ(entry.bytes.find(tool), entry.bytes.npos) << entry.path << " holds a " << tool;
  }
}

GAME_TEST(Content, BulkGoesWhenNobodyRefersToIt) {
  MountContent();
  const Ref<AudioClip> held = Resources::Load<AudioClip>("Sounds/Interface/Money");
  // Only the number is kept. The reference that Load returned is gone at the end of this line, so
  // nothing here holds the clip when ReleaseUnused runs, and a different number afterwards shows
  // that a new object was made.
  const int unheld = Resources::Load<AudioClip>("Sounds/Weapons/Pistol")->InstanceNumber();
  Resources::ReleaseUnused();
  EXPECT_TRUE(held && held == Resources::Load<AudioClip>("Sounds/Interface/Money"));
  EXPECT_NE(Resources::Load<AudioClip>("Sounds/Weapons/Pistol")->InstanceNumber(), unheld) << "it is read again";
}
