// Decodes the game's font from the file GAME_FONT, and throws rather than go on without one.
#define CONTENT_PACK START_PACK
#include <fstream>
#include <stdexcept>

#include "content/Builder.h"
#include "engine/picture/Font.h"

ASSET(Font, "Fonts/Main") {
  // Binary, since text mode may change bytes on some platforms.
  std::ifstream stream(GAME_FONT, std::ios::binary);
  const std::string file{std::istreambuf_iterator<char>(stream), {}};
  if (!asset.Decode(file)) throw std::runtime_error("the game's font cannot be read");
}
