/*
 * Makes the popup field known to content and has no behaviour.
 */
#include "foundation/languages/LocalizeSwithPopup.h"

#include "engine/widgets/controls/PopupList.h"

DESCRIBE(LocalizeSwithPopup, Component) { FIELD(popup); }
