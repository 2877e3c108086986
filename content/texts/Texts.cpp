// Builds one text table for each group out of all TEXTS blocks. It first collects the names of the
// groups, then runs the blocks whose key matches, and the writer stores both languages under
// "group/term". An empty language or a repeated term ends in an exception.
#define CONTENT_PACK START_PACK  // texts are read once, before any bundle is there
#include "content/texts/Texts.h"

#include <set>
#include <stdexcept>

#include "content/Builder.h"
#include "engine/localisation/TextTable.h"

void TextWriter::operator()(const std::string& term, std::string english, std::string russian) const {
  if (english.empty() || russian.empty())
    throw std::runtime_error("the text \"" + group + "/" + term + "\" lacks a language");
  // Both texts are moved from here even if the term exists already, so the message below must not
  // use them.
  const bool isNew =
      table.terms.try_emplace(group + "/" + term, std::vector{std::move(english), std::move(russian)}).second;
  if (!isNew) throw std::runtime_error("the term \"" + term + "\" stands there twice");
}

CONTENT_GROUP() {
  // A set, since several files may share a group and its asset is to be added once.
  std::set<std::string> groups;
  for (const SomeTexts& texts : SomeTexts::All()) groups.emplace(texts.key);
  for (const std::string& group : groups)
    content.AddAsset<TextTable>("Texts/" + group, [group](TextTable& table) {
      // The order must match the pair that the writer stores: English first, then Russian.
      table.languages = {"English (United States)", "Russian"};
      for (const SomeTexts& texts : SomeTexts::All())
        if (texts.key == group) texts.add({table, group});
    });
}
