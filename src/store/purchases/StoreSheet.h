#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Label;

/// The window of the device's store, over whatever the game shows. As nothing is really sold here, it also says so, and
/// holds what the store sells. It is there for the whole run.
class StoreSheet : public Component {
 public:
  struct Item {
    std::string id;
    std::string title, kind;  // terms
    float dollars = 0;
  };

  std::vector<Item> shelf;
  Ref<SceneObject> window;
  Ref<Label> titleLabel, priceLabel;

  void Pay();
  void Cancel();

  void Wake() override;
  void Update() override;

 private:
  void Show(const std::string& id);
};
