/*
 * Describes the image effect as a component with no fields of its own.
 */
#include "engine/picture/ImageEffect.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ImageEffect, Component) {}
