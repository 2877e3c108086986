#pragma once

#include "backend/config/TableParser.h"

class Product;

/// Applies the downloaded tables to the catalogue.
class GetDataFromTables {
 public:
  /// Overwrites what the tables say of the product. Each group of columns counts up to the first that is missing or
  /// damaged.
  static void SetProductData(Product& product, const TableParser::Table& products, const TableParser::Table& weapons);
};
