/*
 * Compares version texts with the number of this build, and holds the components for the update
 * notice. ReadVersion does the parsing for both functions of VersionValidator. The components
 * register themselves on Wake and start out hidden or hide what they list.
 */
#include "backend/config/VersionValidator.h"

#include <array>
#include <optional>

#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Label.h"
#include "foundation/BuildNumberForInapps.h"

DESCRIBE(VersionValidatorUI, Component) {
  FIELD(updateTextlabel).Required();
  FIELD(storeAddress);
  FIELD(storeButton);
  OPERATION(GoToAppStore);
}
DESCRIBE(CheckVersion, Component) { FIELD(enabledGameObject); }

thread_local Ref<VersionValidatorUI> VersionValidatorUI::instance;
thread_local Ref<CheckVersion> CheckVersion::instance;

namespace {

/// Major, minor and patch; 0 where there is none.
std::optional<std::array<int, 3>> ReadVersion(std::string_view text) {
  // Missing parts stay 0, so "1.2" reads as 1, 2, 0.
  std::array<int, 3> parts{};
  for (std::size_t i = 0; i < parts.size(); ++i) {
    const std::size_t end = i == parts.size() - 1 ? text.npos : text.find('.');
    const std::optional<int> part = ReadInt(text.substr(0, end));
    if (!part) return std::nullopt;
    parts[i] = *part;
    if (end == text.npos) break;
    text.remove_prefix(end + 1);
  }
  return parts;
}

}  // namespace

bool VersionValidator::CheckVersion(std::string_view version) {
  const auto needed = ReadVersion(version);
  // Arrays compare part by part as numbers, so a needed 1.9.0 is met by 1.10.0. An unreadable
  // needed version passes, but an unreadable build number fails against a readable one.
  return !needed || *needed <= ReadVersion(BuildNumberForInapps::BuildNumber);
}

int VersionValidator::ConvertStringToInt(std::string_view version) {
  const auto [major, minor, patch] = ReadVersion(version).value_or(std::array<int, 3>());
  // "1.2.3" gives 123, and an unreadable text gives 0.
  return Truncated(100.0 * major + 10.0 * minor + patch);
}

void VersionValidatorUI::GoToAppStore() { Application::OpenAddress(storeAddress); }

void VersionValidatorUI::Wake() {
  instance = this;
  // Without an address the button would have nothing to open.
  if (storeButton) storeButton->SetActive(!storeAddress.empty());
  object.SetActive(false);
}

void CheckVersion::Wake() {
  instance = this;
  for (const Ref<SceneObject>& o : enabledGameObject) o->SetActive(false);
}
