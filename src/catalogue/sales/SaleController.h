#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Component.h"

struct SaleInfo {
  std::string id;
  float percent = 0;
};

/// A sale with a beginning and an end, as a document tells of it.
class SaleController : public Component {
 public:
  static thread_local Ref<SaleController> instance;

  std::vector<SaleInfo> listSaleProduct;
  int64_t curServerTime = 0;  // at the last look; seconds since 1970

  void Wake() override { instance = this; }
  /// Takes over its products if it runs now.
  void ParseData(std::string_view text);
  /// The device's, while the server's is unknown.
  void GetServerTime();
};
