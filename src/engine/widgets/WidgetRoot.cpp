/*
 * Scales interfaces to the window and finds the camera that draws them. Enabled roots stand in a
 * list for each thread, in the order in which they were enabled; FitAll and MainCamera go through
 * it. A root fits itself when enabled, and again whenever FitAll is called.
 */
#include "engine/widgets/WidgetRoot.h"

#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/touch/TouchMessages.h"

DESCRIBE(WidgetRoot, Component) {
  FIELD(manualWidth);
  FIELD(manualHeight);
  wakeOrder(-1000);  // code that wakes below it measures in the world
}

namespace {
thread_local std::vector<Ref<WidgetRoot>> roots;
}

/// Interfaces have room from 4:3 on. In a narrower window all of one is smaller.
int WidgetRoot::ActiveHeight() const {
  // With a manual height of 768, a window of 1000 by 1500 gives 4 / 3 * 1.5 = 2 and so a height of
  // 1536. Windows of 4:3 or wider keep 768.
  const float narrowness = 4.0f / 3 * Screen::Height() / std::max(Screen::Width(), 1);
  return Rounded(std::max(manualHeight, 1) * std::max(narrowness, 1.0f));
}

Vector2 WidgetRoot::ScreenSize() const {
  const float height = ActiveHeight();
  return {height * Screen::Width() / Screen::Height(), height};
}

Ref<Camera> WidgetRoot::MainCamera() {
  for (const auto& root : roots)
    if (auto camera = Camera::Drawing(root->object.Layer())) return camera;
  return nullptr;
}

Ref<Camera> WidgetRoot::CurrentCamera() {
  const auto seeing = TouchMessages::SeeingCamera();
  return seeing ? seeing : MainCamera();
}

void WidgetRoot::FitAll() {
  for (const auto& root : roots) root->Fit();
}

void WidgetRoot::OnEnable() {
  roots.push_back(*this);
  Fit();
}

void WidgetRoot::OnDisable() { std::erase(roots, Ref<WidgetRoot>(*this)); }

void WidgetRoot::Fit() {
  const Vector3 scale = Vector3::One * (2.0f / ActiveHeight());
  // An unchanged scale is not written again. One axis is enough to compare, as Fit sets all three
  // alike.
  if (object.LocalScale().x != scale.x) object.SetLocalScale(scale);
}
