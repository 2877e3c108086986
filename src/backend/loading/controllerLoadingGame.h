#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class BasicSprite;

/// Leads into a match: writes the player's store to the disk, then loads the map of the room.
class controllerLoadingGame : public Component {
 public:
  Ref<BasicSprite> loadingTexture;
  std::vector<Ref<SceneObject>> listLoadScreens;  // in the order of SceneLoadBar's

  void Wake() override;
  void Start() override { StartRoutine(Load()); }
  void OnDestroy() override;

 private:
  Routine Load();
  void Raise(float fill);

  std::string keyLoadScene;
};
