#include "content/ui/icons/Icons.h"

#include <stdexcept>

void IconWriter::operator()(const std::string& name, Figure figure) const {
  if (!icons.try_emplace(name, std::move(figure)).second)
    throw std::runtime_error("there are two icons \"" + name + "\"");
}

const std::map<std::string, Figure>& Icons() {
  static const auto icons = [] {
    std::map<std::string, Figure> all;
    for (const SomeIcons& some : SomeIcons::All()) some.add({all});
    return all;
  }();
  return icons;
}
