#pragma once

#include "engine/core/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"

/// Writes a number on its spot, which is gone where there is nothing to count.
inline void ShowNews(Label& label, int count) {
  label.text = ToText(count);
  label.object.Parent()->SetActive(count > 0);
}
