#include "engine/device/Application.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"

namespace {

constexpr std::string_view openable[] = {"https://", "http://", "market://", "itms-apps://"};

struct State {
  bool isQuitting = false;
  std::vector<std::string> openedAddresses;
  std::string clipboard;
};
thread_local State state;

}  // namespace

void Application::Quit() { state.isQuitting = true; }
bool Application::IsQuitting() { return state.isQuitting; }

void Application::OpenAddress(std::string_view address) {
  if (std::ranges::any_of(openable, [&](std::string_view start) { return address.starts_with(start); }))
    state.openedAddresses.emplace_back(address);
  else Log::Warning("This is no address of the web or a store and was not opened: ", address);
}

std::vector<std::string> Application::TakeOpenedAddresses() { return std::exchange(state.openedAddresses, {}); }

const std::string& Application::Clipboard() { return state.clipboard; }
void Application::SetClipboard(std::string text) { state.clipboard = std::move(text); }
