/*
 * Fits a figure with skinned renderers and tells the manager which kind of clothing goes to which.
 * Several slots may share one renderer, such as shoes and armoured boots, and differ by priority
 * so that the manager can choose between them. The bones must be on the figure beforehand, since
 * each new renderer looks them up by name.
 */
#include "content/combatants/Wardrobe.h"

#include "content/figures/human/Human.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

WearableGraphicManager& AddWardrobe(SceneObject& figure) {
  using enum WearableGraphicType;
  struct Slot {
    const char* renderer;
    WearableGraphicType type;
    int priority;
    bool hasDefault;
  };
  constexpr Slot slots[] = {
      {"Body", clothesBoby, 1, true},  {"Face", defaultHeadPlayer, 1, true}, {"Face", headPlayer, 2, false},
      {"Hands", handPlayer, 1, true},  {"Trousers", clothesLeg, 1, true},    {"Shoes", clothesFoot, 1, true},
      {"Shoes", armorFoot, 2, false},  {"Hat", clothesHead, 1, false},       {"Hat", armorHat, 2, false},
      {"Armour", armorBody, 1, false}, {"Backpack", backBag, 1, false}};

  WearableGraphicManager& wardrobe = figure.Add<WearableGraphicManager>();
  wardrobe.graphicType = GraphicLinks::GraphicType::Better;
  for (const Slot& slot : slots) {
    // The second slot of a shared renderer finds the child made for the first, and one that the
    // figure brought along is kept as well.
    if (!figure.Child(slot.renderer)) {
      SkinnedRenderer& renderer = SceneObject::Create(slot.renderer, &figure).Add<SkinnedRenderer>();
      // In the order of bone numbers; the meshes worn here have to count their bones the same way.
      for (int bone = 0; bone < human::BoneCount; ++bone)
        renderer.bones.push_back(figure.Descendant(human::parts[bone].name));
    }
    wardrobe.config.push_back({.type = slot.type,
                               .skinnedMeshRenderer = figure.Child(slot.renderer)->Find<SkinnedRenderer>(),
                               .displayPriority = slot.priority,
                               .defaultGaraphicLinks = slot.hasDefault ? Join("Default_", slot.type) : ""});
  }
  return wardrobe;
}
