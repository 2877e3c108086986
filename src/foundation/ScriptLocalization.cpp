/*
 * Hands the term and the flag unchanged to Localisation, which does the lookup.
 */
#include "foundation/ScriptLocalization.h"

#include "engine/localisation/Localisation.h"

std::string ScriptLocalization::Get(std::string_view term, bool fixForRtl) {
  return Localisation::Translate(term, fixForRtl);
}
