/*
 * Start sets the planes for the current language and then listens for changes, while Update keeps
 * both turned to lookAt.
 */
#include "foundation/languages/LocalizeObject.h"

#include "engine/picture/renderers/Renderer.h"
#include "foundation/languages/LocalizationManager.h"
#include "foundation/languages/SwitchLanguage.h"

DESCRIBE(LocalizeObject, Component) {
  FIELD(enPlane);
  FIELD(ruPlane);
  FIELD(lookAt);
}

void LocalizeObject::Start() {
  OnChangeLanguage();
  // The event reports later changes only, hence the direct call before it.
  SwitchLanguage::onChangeLanguage.Add(this, &LocalizeObject::OnChangeLanguage);
}

void LocalizeObject::OnChangeLanguage() {
  const bool isEnglish = LocalizationManager::IsEnglish();
  if (enPlane) enPlane->SetActive(isEnglish);
  if (ruPlane) ruPlane->SetActive(!isEnglish);
}

void LocalizeObject::Update() {
  if (!lookAt) return;
  for (const auto& plane : {enPlane, ruPlane})
    if (plane) plane->LookAt(lookAt->Position());
}

void LocalizeObject::SetA(float alpha) {
  for (const auto& plane : {enPlane, ruPlane}) {
    const auto renderer = plane ? plane->Find<Renderer>() : nullptr;
    // Only the first material of a plane is changed; a plane without a renderer or material is
    // passed over.
    if (renderer && !renderer->materials.empty() && renderer->materials.front())
      renderer->materials.front()->colors["_Color"].a = alpha;
  }
}
