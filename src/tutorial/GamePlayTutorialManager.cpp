/*
 * Defines the flag isActive, one per thread, false at first.
 */
#include "tutorial/GamePlayTutorialManager.h"

thread_local bool GamePlayTutorialManager::isActive = false;
