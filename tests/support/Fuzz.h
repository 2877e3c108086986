#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/maths/Random.h"

/// Feeds many damaged forms of good inputs. Only a crash or a sanitizer makes it fail.
inline void Fuzz(const std::vector<std::string>& good, int count, const std::function<void(const std::string&)>& take) {
  Random random(1);
  for (int i = 0; i < count; ++i) {
    std::string input = random.Pick(good);
    for (int changes = random.Range(1, 6); changes > 0 && !input.empty(); --changes) {
      const int at = random.Range(0, static_cast<int>(input.size()));
      switch (random.Range(0, 6)) {
        case 0:
          input[at] = static_cast<char>(random.Range(0, 256));
          break;
        case 1:
          input[at] ^= static_cast<char>(1 << random.Range(0, 8));
          break;
        case 2:
          input.resize(at);
          break;
        case 3:
          input.insert(at, input.substr(at, random.Range(1, 20)));
          break;
        case 4:
          input.erase(at, random.Range(1, 20));
          break;
        default:
          input.insert(at, 1, random.Pick(good)[0]);
          break;
      }
    }
    take(input);
  }
}
