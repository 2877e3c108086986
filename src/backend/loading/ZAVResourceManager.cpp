#include "backend/loading/ZAVResourceManager.h"

#include <algorithm>

#include "backend/loading/TextureChanger.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(ZAVResourceManager, Component) {}

thread_local Ref<ZAVResourceManager> ZAVResourceManager::instance;

namespace {
constexpr double keptFor = 10;  // seconds without users
}

Routine ZAVResourceManager::MeshLoader(Ref<TextureChanger> textureChanger) {
  if (!textureChanger || textureChanger->meshNameFromDB.empty()) co_return;
  const std::string name = textureChanger->meshNameFromDB;
  const auto entry = MeshDB.try_emplace(name, MeshResource{.isAlwaysLoaded = textureChanger->alwaysLoaded}).first;
  MeshResource& resource = entry->second;  // entries stay
  ++resource.users;
  textureChanger->refCountIncreased = true;
  if (!resource.mesh) {
    const std::shared_ptr<ResourceLoad> load = Resources::LoadLater("MeshDB/" + name);
    co_await load;
    resource.mesh = load->Get<Mesh>();
  }
  if (!textureChanger) co_return;
  textureChanger->GetCompForTextChan();
  if (textureChanger->cachedMeshRenderer) {
    textureChanger->cachedMeshRenderer->mesh = resource.mesh;
    textureChanger->cachedMeshRenderer->SetEnabled(true);
  }
  if (textureChanger->meshCollider) textureChanger->meshCollider->SetMesh(resource.mesh);
}

void ZAVResourceManager::UnloadMesh(std::string_view name) {
  const auto found = MeshDB.find(name);
  if (found == MeshDB.end() || --found->second.users > 0) return;
  found->second.users = 0;
  found->second.unusedSince = Clock::GameTime();
}

void ZAVResourceManager::Update() {
  const auto unused = std::ranges::find_if(MeshDB, [](const auto& entry) {
    const MeshResource& resource = entry.second;
    return resource.mesh && !resource.isAlwaysLoaded && resource.users == 0 &&
           Clock::GameTime() - resource.unusedSince >= keptFor;
  });
  if (unused != MeshDB.end()) Destroy(unused->second.mesh);
}
