#pragma once

#include "engine/core/Component.h"

class PopupList;

/// Belongs to a language chooser that opens as a list.
class LocalizeSwithPopup : public Component {
 public:
  Ref<PopupList> popup;  // nothing reads this yet
};
