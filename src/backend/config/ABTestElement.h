#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// Tries something on a part of the players. Each draws once in his life whether he is in that part.
class ABTestElement {
 public:
  ABTestElement() = default;
  /// An empty key makes a test that nobody is in.
  ABTestElement(const std::string& key, int serverProbability, const std::string& useForVersion = {});

  void Init(const std::string& key, int serverProbability, const std::string& useForVersion);
  /// Draws anew.
  int SetResultProbability();
  bool IsActive() const;

  std::string key;            // names what is stored
  int serverProbability = 0;  // percent of the players
  std::string useForVersion;  // builds with "," between them; empty for all
  int resultProbability = -1;
  bool initialized = false;
};

/// The tests of a release.
class ABTestingController : public Component {
 public:
  std::vector<ABTestElement> abTestElementList;  // nothing reads this yet
};
