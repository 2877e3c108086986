#pragma once

struct Masonry;

namespace City {

/// White gardens, and snow on all that lies open to the sky. The streets are cleared.
void CoverWithSnow(Masonry& block);

}  // namespace City

/// It snows around whoever is in that district.
void AddSnowfall(const char* district);
