#include "engine/picture/Surroundings.h"

DESCRIBE_RECORD(Surroundings::Values) {
  field("zenith", &Surroundings::Values::zenith);
  field("horizon", &Surroundings::Values::horizon);
  field("skyLight", &Surroundings::Values::skyLight);
  field("groundLight", &Surroundings::Values::groundLight);
  field("hasFog", &Surroundings::Values::hasFog);
  field("fogStart", &Surroundings::Values::fogStart);
  field("fogEnd", &Surroundings::Values::fogEnd);
}

DESCRIBE(Surroundings, Component) { field("values", &Surroundings::values); }

Surroundings::Values& Surroundings::Now() {
  thread_local Values now;
  return now;
}

void Surroundings::OnEnable() { Now() = values; }
void Surroundings::OnDisable() { Now() = {}; }
