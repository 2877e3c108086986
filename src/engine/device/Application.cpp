/*
 * Holds the game's requests to its surroundings, in one state per thread, and carries none of them
 * out: quitting is a flag to be asked for, web addresses wait in a list, and the clipboard is a
 * plain string.
 */
#include "engine/device/Application.h"

#include <utility>

#include "engine/core/Log.h"

namespace {

struct ApplicationState {
  bool isQuitting = false;
  std::vector<std::string> openedAddresses;
  std::string clipboard;
};
thread_local ApplicationState application;

}  // namespace

thread_local Event<> Application::lowMemory;

void Application::Quit() { application.isQuitting = true; }
bool Application::IsQuitting() { return application.isQuitting; }

void Application::OpenAddress(std::string_view address) {
  if (address.starts_with("https://") || address.starts_with("http://"))
    application.openedAddresses.emplace_back(address);
  else Log::Warning("This is no address of the web and was not opened: ", address);
}

// The exchange leaves an empty list behind, so each request is handed out once.
std::vector<std::string> Application::TakeOpenedAddresses() { return std::exchange(application.openedAddresses, {}); }

const std::string& Application::Clipboard() { return application.clipboard; }
void Application::SetClipboard(std::string text) { application.clipboard = std::move(text); }
