#include "engine/device/Application.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"

namespace {

constexpr std::string_view openable[] = {"https://", "http://", "market://", "itms-apps://"};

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
  if (std::ranges::any_of(openable, [&](std::string_view start) { return address.starts_with(start); }))
    application.openedAddresses.emplace_back(address);
  else Log::Warning("This is no address of the web or a store and was not opened: ", address);
}

std::vector<std::string> Application::TakeOpenedAddresses() { return std::exchange(application.openedAddresses, {}); }

const std::string& Application::Clipboard() { return application.clipboard; }
void Application::SetClipboard(std::string text) { application.clipboard = std::move(text); }
