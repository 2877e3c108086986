#include "lobby/scene/PrivacyPolicyUI.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE(PrivacyPolicyUI, Component) {
  FIELD(content).Required();
  OPERATION(Accept);
}

namespace {
constexpr const char* acceptedKey = "KEY_FOR_SHOW_PRIVACY_POLICY";
}

bool PrivacyPolicyUI::privacyPolicyAccepted() { return ZAVStorage::Get<bool>(acceptedKey); }

void PrivacyPolicyUI::Wake() { content->SetActive(!privacyPolicyAccepted()); }

void PrivacyPolicyUI::Accept() {
  ZAVStorage::Set<bool>(acceptedKey, true, true);
  content->SetActive(false);
}
