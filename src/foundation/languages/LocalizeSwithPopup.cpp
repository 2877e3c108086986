#include "foundation/languages/LocalizeSwithPopup.h"

#include "engine/widgets/PopupList.h"

DESCRIBE(LocalizeSwithPopup, Component) { field("popup", &LocalizeSwithPopup::popup); }
