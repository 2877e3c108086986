#include "engine/outside/Advertisements.h"

#include "engine/outside/OutsideServices.h"

thread_local Event<AdFormat> Advertisements::notAvailable;

void Advertisements::Start(const std::string& application, const std::string&) {
  OutsideServices::Note("advertisements: start ", application);
}

void Advertisements::Request(AdFormat format) {
  OutsideServices::Note("advertisements: request ", ToText(format));
  OutsideServices::Answer([format] { notAvailable(format); });
}
