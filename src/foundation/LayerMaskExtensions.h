#pragma once

#include <string>
#include <vector>

#include "engine/physics/Layers.h"

/// Masks from layer names that scenes and settings hold.
class LayerMaskExtensions {
 public:
  static LayerMask AddToMask(LayerMask mask, const std::vector<std::string>& names) {
    return mask | NamesToMask(names);
  }
  /// A name that is no layer stands for layer 31.
  static LayerMask NamesToMask(const std::vector<std::string>& names);
  static std::vector<std::string> MaskToNames(LayerMask mask);
};
