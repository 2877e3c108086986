/*
 * Turns the round-trip time into a number of lit bars and their colour, and hides itself offline.
 */
#include "hud/status/LinkBars.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(LinkBars, Component) {
  FIELD(bars).Required();
  FIELD(good);
  FIELD(fair);
  FIELD(bad);
  FIELD(unlit);
}

void LinkBars::Start() {
  if (Network::IsOffline()) object.SetActive(false);
}

void LinkBars::Update() {
  const int lit = Lit();
  const Color& color = lit > 2 ? good : lit == 2 ? fair : bad;
  for (int i = 0; i < std::ssize(bars); ++i) {
    bars[i]->color = i < lit ? color : unlit;
  }
}

int LinkBars::Lit() const {
  constexpr int milliseconds[] = {350, 200, 100};  // from which on a bar less is lit
  // With four bars, 250 ms reaches the limits 200 and 100, so two stay lit, in the fair colour.
  const auto dark = std::ranges::count_if(milliseconds, [trip = Network::RoundTripTime()](int m) { return trip >= m; });
  return static_cast<int>(std::ssize(bars) - dark);
}
