#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

class Sprite;

/// Shows in a match with others how good the link is: the longer news take, the fewer of its bars are lit.
class LinkBars : public Component {
 public:
  std::vector<Ref<Sprite>> bars;  // the lowest first
  Color good, fair, bad;          // by how many are lit
  Color unlit;

  void Start() override;
  void Update() override;

 private:
  int Lit() const;
};
