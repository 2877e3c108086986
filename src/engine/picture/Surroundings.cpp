/*
 * Copies an enabled component's values into the set that holds for its thread; disabling one
 * brings back the defaults, whatever the game changed.
 */
#include "engine/picture/Surroundings.h"

DESCRIBE_RECORD(Surroundings::Values) {
  FIELD(zenith);
  FIELD(horizon);
  FIELD(skyLight);
  FIELD(groundLight);
  FIELD(hasFog);
  FIELD(fogStart);
  FIELD(fogEnd);
}

DESCRIBE(Surroundings, Component) { FIELD(values); }

Surroundings::Values& Surroundings::Now() {
  thread_local Values now;
  return now;
}

void Surroundings::OnEnable() { Now() = values; }
void Surroundings::OnDisable() { Now() = {}; }
