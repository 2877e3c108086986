/*
 * Plays an advertisement service without showing anything: requests are answered by the supply
 * that was set, and Show and End only change which advertisement is running and raise the events.
 * One runs at a time, from Show until End, and the state belongs to the thread.
 */
#include "engine/outside/Advertisements.h"

#include <utility>

#include "engine/outside/OutsideServices.h"

thread_local Event<const Advertisement&> Advertisements::available;
thread_local Event<AdFormat> Advertisements::notAvailable;
thread_local Event<const std::string&> Advertisements::requestFailed;
thread_local Event<const std::string&> Advertisements::nativeError;
thread_local Event<const Advertisement&> Advertisements::started;
thread_local Event<AdFormat, const std::string&> Advertisements::finished;

namespace {

struct AdvertisementsState {
  Advertisements::Supply supply = Advertisements::Supply::Plenty;
  int lastHandle = 0;
  std::optional<Advertisement> running;
};
thread_local AdvertisementsState advertisements;

}  // namespace

void Advertisements::Start(const std::string& application, const std::string&) {
  OutsideServices::Note("advertisements: start ", application);
}

void Advertisements::Request(AdFormat format, const std::string&) {
  OutsideServices::Note("advertisements: request ", ToText(format));
  OutsideServices::Answer([format] {
    // Read when the answer runs, so a supply changed since the request counts.
    switch (advertisements.supply) {
      case Supply::Plenty:
        // Handles go up from 1; a refused request uses none.
        return available({++advertisements.lastHandle, format});
      case Supply::None:
        return notAvailable(format);
      case Supply::Broken:
        return requestFailed("the service does not answer");
    }
  });
}

void Advertisements::Show(const Advertisement& advertisement) {
  // The one already running stays as it is.
  if (advertisements.running) return nativeError("another one is running");
  OutsideServices::Note("advertisements: show ", ToText(advertisement.format));
  // Set before the event, so that its handlers already find it in Running.
  advertisements.running = advertisement;
  started(advertisement);
}

void Advertisements::SetSupply(Supply supply) { advertisements.supply = supply; }

std::optional<Advertisement> Advertisements::Running() { return advertisements.running; }

void Advertisements::End(bool isSeenToEnd) {
  // Emptied before the event, so a handler of finished can show the next one at once. With nothing
  // running, no event is raised.
  if (const auto ended = std::exchange(advertisements.running, std::nullopt))
    finished(ended->format, isSeenToEnd ? seenToEnd : "CLOSE_ABORTED");
}
