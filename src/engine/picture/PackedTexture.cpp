#include "engine/picture/PackedTexture.h"

// Not as a Texture, whose pixels would be written too.
DESCRIBE(PackedTexture, Asset) { FIELD(file); }
