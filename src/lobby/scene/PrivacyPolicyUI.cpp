/*
 * Shows the privacy policy until a stored flag says that it was accepted, and stacks its blocks of
 * text. Wake decides by that flag whether the content is seen, the routine from Start does the
 * stacking, and Accept sets the flag and hides the content.
 */
#include "lobby/scene/PrivacyPolicyUI.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Shapes.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE(PrivacyPolicyLableUI, Component) {
  FIELD(label).Required();
  FIELD(widget).Required();
}

DESCRIBE(PrivacyPolicyUI, Component) {
  FIELD(content).Required();
  FIELD(_listLabel);
  OPERATION(Accept);
}

namespace {
constexpr const char* acceptedKey = "KEY_FOR_SHOW_PRIVACY_POLICY";
}

void PrivacyPolicyLableUI::Activate() { label->object.SetActive(true); }

void PrivacyPolicyLableUI::Init() {
  const Rect size = label->LocalRect();
  widget->width = Rounded(size.width);
  widget->height = Rounded(size.height);
}

bool PrivacyPolicyUI::privacyPolicyAccepted() { return ZAVStorage::Get<bool>(acceptedKey); }

void PrivacyPolicyUI::Wake() { content->SetActive(!privacyPolicyAccepted()); }

Routine PrivacyPolicyUI::StackBlocks() {
  co_await NextFrame();
  if (!privacyPolicyAccepted())
    for (const Ref<PrivacyPolicyLableUI>& block : _listLabel) block->Activate();
  // Init measures the labels, so they get a frame after being switched on before their size is
  // read.
  co_await NextFrame();

  std::optional<Vector3> place;
  for (const Ref<PrivacyPolicyLableUI>& block : _listLabel) {
    block->Init();
    // The first block keeps its authored place and each later one starts where the one before
    // ends: from 0, heights of 120 and 80 put the second at -120 and the third at -200.
    if (place) block->object.SetLocalPosition(*place);
    place = block->object.LocalPosition() - Vector3::Up * static_cast<float>(block->widget->height);
  }
}

void PrivacyPolicyUI::Accept() {
  ZAVStorage::Set<bool>(acceptedKey, true, true);
  content->SetActive(false);
}
