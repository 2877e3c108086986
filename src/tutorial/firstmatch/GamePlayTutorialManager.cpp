#include "tutorial/firstmatch/GamePlayTutorialManager.h"

#include "foundation/storage/ZAVStorage.h"

thread_local bool GamePlayTutorialManager::isActive = false;

namespace {
constexpr const char* completeKey = "GamePlayTutorialManager_isComplete";
}

bool GamePlayTutorialManager::isComplete() { return ZAVStorage::Get<bool>(completeKey); }
void GamePlayTutorialManager::SetIsComplete(bool value) { ZAVStorage::Set<bool>(completeKey, value, true); }
