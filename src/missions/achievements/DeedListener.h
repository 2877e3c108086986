#pragma once

#include "engine/core/Component.h"

class Product;
struct MatchResultParams;

/// Counts for the achievements what others announce anyway.
class DeedListener : public Component {
 public:
  void Wake() override;

 private:
  void OnBuy(Product& product);
  void OnUpgrade(Product& product);
  void OnRoundEnd(const MatchResultParams& result);
};
