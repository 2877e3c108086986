/*
 * Tells the player once that his game differs from the others', either because the network calls
 * it outdated or because its tables don't match the server's. The checks run at the start and
 * again on network events, and all of them end in AskForUpdate.
 */
#include "lobby/scene/UpdateNotice.h"

#include "backend/URLs.h"
#include "catalogue/tables/ProductSettingsManager.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/network/Network.h"
#include "foundation/languages/ScriptLocalization.h"
#include "lobby/widgets/Dialogs.h"

DESCRIBE(UpdateNotice, Component) {}

void UpdateNotice::Start() {
  Network::connectFailed.Add(this, [this](const std::string&) {
    if (Network::IsOutdated()) AskForUpdate();
  });
  Network::connected.Add(this, [this] { StartRoutine(LookForNewTables()); });
  // The handlers above only hear of later events, so the present state is checked here.
  if (Network::IsOutdated()) AskForUpdate();
  else StartRoutine(LookForNewTables());
}

/// Only games with the same tables meet.
Routine UpdateNotice::LookForNewTables() {
  const auto request = Http::Get(URLs::settingsInfoListPath());
  co_await request;
  // A failed request proves nothing and is passed over; the next connection asks again.
  if (request->HasSucceeded() && !ProductSettingsManager::IsCurrent(request->body)) AskForUpdate();
}

/// Once: he may go on alone.
void UpdateNotice::AskForUpdate() {
  // The flag is set before the window opens, so a second call while Ask still waits starts
  // nothing.
  if (!std::exchange(_hasAsked, true)) StartRoutine(Ask());
}

Routine UpdateNotice::Ask() {
  // Waits its turn, so as not to replace a window that is already open.
  co_await Until{[] { return !WindowConfirmWindow::instance->IsOpen(); }};
  WindowConfirmWindow::instance->ShowInfoWindow(ScriptLocalization::Get("Common/OtherVersion"),
                                                ScriptLocalization::Get("Lobby/Ok"), {});
}
