#pragma once

#include <map>
#include <string>

#include "content/Contribution.h"
#include "content/ui/Figure.h"

/// White pictures for buttons and signs, on a square of 48 units. A subsystem keeps its own in a file in this folder;
/// Motifs.h has what several of them are drawn from, and `./play --scene Icons` shows them all.
///
///   ICONS() {
///     icon("minus", Box({24, 24}, {34, 7}, 2));
///   }
#define ICONS() CONTRIBUTE(SomeIcons, 0, const IconWriter& icon)

struct IconWriter {
  std::map<std::string, Figure>& icons;
  std::map<std::string, std::string>& otherNames;

  void operator()(const std::string& name, Figure figure) const;
  /// More names for an icon, such as those that code asks for. They take no room on the sheet.
  void Also(const std::string& icon, std::initializer_list<const char*> names) const;
};
using SomeIcons = Contribution<int, const IconWriter>;

const std::map<std::string, Figure>& Icons();
/// Each with the icon that it stands for.
const std::map<std::string, std::string>& OtherIconNames();
