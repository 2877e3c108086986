/*
 * Times the free chest's reminder by what is left of its pause, which can be read without a
 * manager; with nothing left, none is needed.
 */
#include "progression/adverts/AdChestNotification.h"

#include "foundation/languages/ScriptLocalization.h"
#include "progression/adverts/AdChestManager.h"

bool AdChestNotification::NeedNotify() const { return GetTime() > 0; }
int AdChestNotification::GetTime() const { return AdChestManager::freeChestCoolDown(); }
std::string AdChestNotification::GetTitle() const { return ScriptLocalization::Get("Common/Key_0007"); }
std::string AdChestNotification::GetText() const { return ScriptLocalization::Get("Common/Key_0008"); }
