/*
 * Gathers the icons of all ICONS() blocks on the first request, and from then on hands out
 * references to the same two maps, one of figures and one of further names.
 */
#include "content/ui/icons/Icons.h"

#include <stdexcept>

void IconWriter::operator()(const std::string& name, Figure figure) const {
  // try_emplace leaves an existing entry alone and returns false, so a second icon of one name
  // stops with an exception instead of being dropped unnoticed.
  if (!icons.try_emplace(name, std::move(figure)).second)
    throw std::runtime_error("there are two icons \"" + name + "\"");
}

void IconWriter::Also(const std::string& icon, std::initializer_list<const char*> names) const {
  // A repeated name takes the latest icon. The icon isn't looked up here, so a block may refer to
  // one that is added after it.
  for (const char* name : names) otherNames[name] = icon;
}

namespace {

struct AllIcons {
  std::map<std::string, Figure> icons;
  std::map<std::string, std::string> otherNames;
};

const AllIcons& WrittenIcons() {
  // A local static is filled once, even when several threads ask first; if a block throws, the
  // next call starts again from empty maps.
  static const AllIcons written = [] {
    AllIcons all;
    // The writer holds references into `all`, so a block must not keep it for later.
    for (const SomeIcons& some : SomeIcons::All()) some.add({all.icons, all.otherNames});
    return all;
  }();
  return written;
}

}  // namespace

const std::map<std::string, Figure>& Icons() { return WrittenIcons().icons; }

const std::map<std::string, std::string>& OtherIconNames() { return WrittenIcons().otherNames; }
