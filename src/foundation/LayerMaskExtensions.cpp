/*
 * Translates between layer names and mask bits; set bits whose layer has no name are left out.
 */
#include "foundation/LayerMaskExtensions.h"

LayerMask LayerMaskExtensions::NamesToMask(const std::vector<std::string>& names) {
  LayerMask mask = Layers::None;
  // The & 31 keeps the shift within the mask's 32 bits: -1 becomes 31.
  for (const std::string& name : names) mask |= Layers::Mask(Layers::Number(name) & 31);
  return mask;
}

std::vector<std::string> LayerMaskExtensions::MaskToNames(LayerMask mask) {
  std::vector<std::string> names;
  for (int layer = 0; layer < 32; ++layer)
    if (Layers::Has(mask, layer) && !Layers::Name(layer).empty()) names.emplace_back(Layers::Name(layer));
  return names;
}
