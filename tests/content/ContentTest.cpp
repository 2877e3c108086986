#include <map>
#include <set>

#include "backend/bundles/BuiltContent.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/Localisation.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/physics/Layers.h"
#include "support/GameTest.h"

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

void CheckFields(const Object& object, const std::string& place) {
  const Class& type = Class::Of(typeid(object));
  for (const Field& field : type.fields)
    if (field.required && field.type->isEmpty && field.type->isEmpty(field.In(dynamic_cast<const void*>(&object))))
      ADD_FAILURE() << place << ": " << type.name << " needs its \"" << field.name << "\"";
}

using Terms = std::map<std::string, std::string>;  // and where each is used

void CheckObject(const SceneObject& object, const std::string& above, Terms& terms) {
  const std::string place = above + "/" + object.name;
  EXPECT_NE(Layers::Name(object.Layer()), "") << place << " stands on layer " << object.Layer();
  EXPECT_TRUE(knownTags.contains(object.tag)) << place << " has the tag \"" << object.tag << "\"";
  for (const Ref<Component>& component : object.Components()) {
    CheckFields(*component, place);
    if (const auto* label = dynamic_cast<const LocalisedLabel*>(component.Get())) terms[label->term] = place;
  }
  for (const Ref<SceneObject>& child : object.Children()) CheckObject(*child, place, terms);
}

}  // namespace

GAME_TEST(Content, IsWholeAndKnownByName) {
  MountContent();
  Terms terms;
  for (const auto& pack : BuiltContent::AllPacks())
    for (const Pack::Entry& entry : pack->Entries()) {
      if (entry.kind != "Scene" && entry.kind != "SceneObject") continue;
      for (const auto& root : TreeBuilder::Read(entry.bytes)) CheckObject(*root, entry.path, terms);
    }
  for (const char* language : {"English (United States)", "Russian"}) {
    Localisation::SetLanguage(language);
    for (const auto& [term, place] : terms)
      EXPECT_NE(Localisation::Translate(term), "") << place << ": no " << language << " text for \"" << term << "\"";
  }
}
