#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

/// A function, in any file, that adds its share to something which is built elsewhere: icons to the atlas, terms to a
/// group of texts, pieces to the HUD. So no file has to list them all.
template <typename Key, typename Target>
struct Contribution {
  Key key;
  std::string_view file;
  void (*add)(Target&);

  /// By key, then by file: the same in whatever order they were linked.
  static std::vector<Contribution>& All() {
    static std::vector<Contribution> all;  // filled before main, constant from then on
    return all;
  }
  bool Register() const {
    const auto isBefore = [](const Contribution& a, const Contribution& b) {
      return a.key == b.key ? a.file < b.file : a.key < b.key;
    };
    All().insert(std::upper_bound(All().begin(), All().end(), *this, isBefore), *this);
    return true;
  }
};

/// Followed by the body of the function, which has that one parameter.
#define CONTRIBUTE(Kind, key, parameter) CONTRIBUTE_COUNTED(Kind, key, parameter, __COUNTER__)
#define CONTRIBUTE_COUNTED(Kind, key, parameter, n) CONTRIBUTE_AS(Kind, key, parameter, n)
#define CONTRIBUTE_AS(Kind, key, parameter, n)                                                        \
  static void Contribute##n(parameter);                                                               \
  [[maybe_unused]] static const bool contributed##n = Kind{key, __FILE__, &Contribute##n}.Register(); \
  static void Contribute##n(parameter)
