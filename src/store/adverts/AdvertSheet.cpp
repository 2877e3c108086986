/*
 * Plays the pictures of a running advertisement, which it finds by asking Advertisements in
 * Update, and reports the end there: true after the full time, false when closed early.
 */
#include "store/adverts/AdvertSheet.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/outside/Advertisements.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(AdvertSheet, Component) {
  FIELD(window).Required();
  FIELD(pictures);
  FIELD(progress).Required();
  FIELD(hint).Required();
  FIELD(secondsEach);
  OPERATION(CloseEarly);
}

void AdvertSheet::Update() {
  const std::optional<Advertisement> film = Advertisements::Running();
  // A hidden window marks the first frame of a film, so this must precede the line that shows it.
  if (film && !window->IsActiveSelf()) _seen = 0;
  window->SetActive(film.has_value());
  if (!film) return;

  _seen += std::min(Clock::RealFrameTime(), Clock::LongestFrame);
  hint->object.SetActive(film->format == AdFormat::REWARDED_VIDEO);
  progress->SetFillAmount(_seen / (secondsEach * static_cast<float>(pictures.size())));
  // At 3 seconds each, 5 seconds seen give index 1, the second picture; four pictures fill the bar
  // after 12.
  for (std::size_t i = 0; i < pictures.size(); ++i)
    pictures[i]->SetActive(i == static_cast<std::size_t>(_seen / secondsEach));
  if (progress->FillAmount() < 1) return;
  window->SetActive(false);
  Advertisements::End(true);
}

void AdvertSheet::CloseEarly() {
  window->SetActive(false);
  Advertisements::End(false);
}
