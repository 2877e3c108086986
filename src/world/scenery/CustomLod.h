#pragma once

#include <optional>
#include <vector>

#include "engine/core/Component.h"

class Renderer;

/// Shows and hides some renderers together.
class CustomLod : public Component {
 public:
  std::vector<Ref<Renderer>> rens;

  void SetActive(bool isActive);

 private:
  std::optional<bool> m_active;
};
