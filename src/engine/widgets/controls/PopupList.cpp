/*
 * Describes a component that has no fields or operations yet.
 */
#include "engine/widgets/controls/PopupList.h"

DESCRIBE(PopupList, Component) {}
