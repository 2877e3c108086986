/*
 * Tests a file of named secrets: Get returns the stored value of a name, or makes one up in the
 * asked length and writes it to the file, so that a later Open finds it again.
 */
#include <fstream>

#include "engine/store/Secrets.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

namespace {

GAME_TEST(Secrets, AreMadeUpOnceAndKept) {
  const TemporaryFolder folder;
  const std::string file = folder.path / "keys";
  std::string first, second;
  Client().Run([&] {
    Secrets::Open(file);
    first = Secrets::Get("store", 80);
    EXPECT_NE(Secrets::Get("store name", 80), first);
  });
  Client().Run([&] {
    Secrets::Open(file);
    second = Secrets::Get("store", 80);
  });
  EXPECT_EQ(first.size(), 80u);
  EXPECT_EQ(first, second);
  EXPECT_EQ(std::filesystem::status(file).permissions() & std::filesystem::perms::others_read,
            std::filesystem::perms::none);

  std::ofstream(file) << "store = bm90IGVub3VnaA==\n";
  Secrets::Open(file);
  // The stored value is too short for 80 characters. That is an error; it is not quietly replaced
  // by a new secret.
  EXPECT_THROW(Secrets::Get("store", 80), std::runtime_error);
}

GAME_TEST(Secrets, ANewKeySparesTheLastOneOfAnEditedFile) {
  const TemporaryFolder folder;
  const std::string file = folder.path / "keys";
  std::ofstream(file) << "backend = c2VjcmV0";  // no line break behind it
  Secrets::Open(file);
  // This adds an entry to the file. Were it simply appended, it would run into the unfinished last
  // line and spoil "backend".
  Secrets::Get("store", 80);
  Secrets::Open(file);  // forgets what it has read
  EXPECT_EQ(Secrets::Get("backend", 6), "secret");
}

}  // namespace
