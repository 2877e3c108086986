/*
 * Passes two calls on to GameServicesWrapper: one saves the products, the other loads them and
 * logs the text that its callback receives.
 */
#include "devtools/testing/TestGameServices.h"

#include "backend/cloud/GameServicesWrapper.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"

DESCRIBE(TestGameServices, Component) {
  OPERATION(Load);
  OPERATION(Save);
}

void TestGameServices::Load() {
  GameServicesWrapper::LoadProducts([](const std::string& products) { Log::Info("The saved products: ", products); });
}

void TestGameServices::Save() { GameServicesWrapper::SaveProducts(); }
