#pragma once

#include <string>

/// What the tables say is what the products' assets say, column by column.
struct ProductTables {
  std::string products;
  std::string weapons;

  static ProductTables OfAllProducts();
};
