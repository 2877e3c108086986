#pragma once

#include <string>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"

/// The game's own catalogue with the equipment restored, without servers, rentals or a new player's gifts. A second
/// call does nothing.
void OpenCatalogue();

/// Fails where the catalogue has none of that id and kind.
template <typename Kind = Product>
Kind& TheProduct(const std::string& id) {
  return *ProductConfig::GetProduct<Kind>(id);
}
