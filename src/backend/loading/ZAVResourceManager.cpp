/*
 * Shares each mesh among its users by counting them under the mesh's name. Lend counts the user,
 * loads the mesh if the entry has none, and shows it; UnloadMesh takes the user off again and
 * notes the time when none is left. Update later releases the mesh but keeps the entry, so the
 * next loan loads it anew.
 */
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

void Show(TextureChanger& user, const Ref<Mesh>& mesh) {
  user.GetCompForTextChan();
  if (user.cachedMeshRenderer) {
    user.cachedMeshRenderer->mesh = mesh;
    user.cachedMeshRenderer->SetEnabled(true);
  }
  if (user.meshCollider) user.meshCollider->SetMesh(mesh);
}

}  // namespace

Routine ZAVResourceManager::MeshLoader(Ref<TextureChanger> textureChanger) { return Lend(this, textureChanger); }

Routine ZAVResourceManager::Lend(Ref<ZAVResourceManager> manager, Ref<TextureChanger> user) {
  if (manager && user && !user->meshNameFromDB.empty()) {
    const std::string name = user->meshNameFromDB;
    // try_emplace leaves an existing entry alone, so the first user of a name decides whether its
    // mesh is always loaded.
    ++manager->MeshDB.try_emplace(name, MeshResource{.isAlwaysLoaded = user->alwaysLoaded}).first->second.users;
    // Set before the wait, so that a user destroyed during the load still gives its count back
    // through ClearMesh.
    user->refCountIncreased = true;
    if (!manager->MeshDB[name].mesh) {
      const std::shared_ptr<ResourceLoad> load = Resources::LoadLater("MeshDB/" + name);
      co_await load;
      // Both the manager and the user may have gone during the wait, so each is checked again
      // before it is used.
      if (!manager) co_return;
      manager->MeshDB[name].mesh = load->Get<Mesh>();
    }
    if (user) Show(*user, manager->MeshDB[name].mesh);
  }
  co_await NextFrame();  // who sets up one block after the other does one in a frame
}

void ZAVResourceManager::UnloadMesh(std::string_view name) {
  const auto found = MeshDB.find(name);
  // The count goes down inside the condition. One that falls below zero is put back to 0 on the
  // next line.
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
  // A mesh last used at second 50 can go from second 60 on. The exchange empties the entry, so it
  // no longer matches and no later loan gets a destroyed mesh.
  if (unused != MeshDB.end()) Destroy(std::exchange(unused->second.mesh, nullptr));
}
