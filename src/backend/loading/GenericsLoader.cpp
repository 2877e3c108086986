/*
 * Loads a scene on top of the current one and then enables the waiting content, one frame later
 * and in the order of the list.
 */
#include "backend/loading/GenericsLoader.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/content/Describe.h"
#include "foundation/widgets/InterfaceComponents.h"

DESCRIBE(GenericsLoader, Component) { FIELD(contentEnablers); }

Routine GenericsLoader::LoadScene(std::string sceneName) {
  co_await AssetBundleCommander::LoadSceneAsync(sceneName, nullptr, Scenes::Mode::Additive);
  co_await NextFrame();
  for (const Ref<ContentEnabler>& enabler : contentEnablers) enabler->EnableContent();
}
