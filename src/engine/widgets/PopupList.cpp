/*
 * Registers the popup list as a component without describing any fields.
 */
#include "engine/widgets/PopupList.h"

DESCRIBE(PopupList, Component) {}
