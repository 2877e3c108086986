#pragma once

#include <string>
#include <vector>

#include "combatants/looks/WearableGraphicType.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Material;
class Mesh;
class SkinnedRenderer;
class WearableGraphicInterface;

/// A look: what a template of the bundle "wearable_graphic_prefabs" puts on a character.
class GraphicLinks : public Component {
 public:
  /// Each look comes in several qualities, which the end of its name tells apart.
  enum class GraphicType { None, Default, Better };

  Ref<Mesh> mesh;
  Ref<Material> material;

  static std::string GetPostfix(GraphicType graphicType);
};

/// A slot: a place on a character that can show something.
struct WearableGraphicConfig {
  WearableGraphicType type = WearableGraphicType::backBag;
  Ref<SkinnedRenderer> skinnedMeshRenderer;  // several slots may share one
  int displayPriority = 0;                   // the higher one is then seen
  std::string defaultGaraphicLinks;          // the look while nothing is worn; may be empty
  int minIndexWeakDevice = 2;                // weaker devices do not show it on other players
  std::string id;                            // of what is worn
};

/// Dresses a figure: a player, the figure of the lobby or the shop, a ragdoll. Slots that it lacks are ignored, and a
/// look that does not exist leaves what was seen.
class WearableGraphicManager : public Component {
 public:
  GraphicLinks::GraphicType graphicType = GraphicLinks::GraphicType::None;
  std::vector<WearableGraphicConfig> config;

  Event<WearableGraphicType> OnShowGraphic;  // a renderer has another mesh and material,
  Event<WearableGraphicType> OnHideGraphic;  // or none

  /// None where it lacks that slot.
  const WearableGraphicConfig* GetConfigInstance(WearableGraphicType type) const;
  /// What is rented looks like what is bought.
  void ShowGraphic(WearableGraphicType type, std::string wearableID);
  void ShowGraphic(const WearableGraphicInterface& wearable);
  /// What lay under it is seen again.
  void HideGraphic(WearableGraphicType type);
  void ResetAll();
  /// Of all slots in which nothing is worn.
  void ShowDefaultGraphic();
  /// The skin's own default looks, named id + "_" + slot, take the place of the usual ones. Empty: those again.
  void SetSkin(const std::string& skinId);

 private:
  WearableGraphicConfig* Slot(WearableGraphicType type);
  Ref<GraphicLinks> FindLook(const std::string& name) const;
  void Show(const WearableGraphicConfig& slot, const Ref<GraphicLinks>& look);
  void ShowDefaultGraphic(const WearableGraphicConfig& slot);
  bool IsShowHigherPriorityConfig(const WearableGraphicConfig& slot) const;

  std::string _skinId;
};
