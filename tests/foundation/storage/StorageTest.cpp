/*
 * Checks that typed values written through the storage come back in a later run, that the
 * encrypted preferences beneath it hide and guard what they hold, and that the array helpers
 * return lists in the form they were saved. The tests that span several runs share one Profile,
 * whose folder outlives the client of a single run. A second run therefore sees just what the
 * first put on the disk. The encryption test goes under the store to the raw preferences, computes
 * the stored names itself and alters entries there.
 */
#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "foundation/storage/EncryptedPreferences.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/SaveZAVStorage.h"
#include "foundation/storage/ZAVStorage.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

namespace {

/// A folder whose store several games open one after the other, as runs of one player.
class Profile {
 public:
  // Both stores must be open before the body touches them, and the client is killed afterwards, so
  // a value still waiting for a save is lost as in a crash.
  void Run(const std::function<void()>& run) const {
    Client game;
    game.Run([&] {
      Preferences::Open(_folder.path);
      Secrets::Open(_folder.path / "keys");
      run();
    });
    game.Kill();
  }

 private:
  TemporaryFolder _folder;
};

TEST(ZAVStorage, KeepsEveryTypeOverRuns) {
  const Profile profile;
  profile.Run([] {
    ZAVStorage::Set<int>("int", -7);
    ZAVStorage::Set<float>("float", 0.15f);
    ZAVStorage::Set<bool>("bool", true);
    ZAVStorage::Set<std::string>("text", "Боб & co");
    ZAVStorage::Set<Vector3>("vector", {1.5f, 0, -2});
    ZAVStorage::Set<Quaternion>("rotation", {0.5f, -0.5f, 0.5f, 0.5f});
    ZAVStorage::SaveAll(false);
    // This write follows the save and asks for none of its own, so the next run has to read -7 and
    // not 8.
    ZAVStorage::Set<int>("int", 8);
    // The third argument sends this one value to the disk at once, without a SaveAll after it.
    ZAVStorage::Set<int>("at once", 9, true);
  });
  profile.Run([] {
    EXPECT_EQ(ZAVStorage::Get<int>("int"), -7) << "what no save took to the disk dies with the process";
    EXPECT_EQ(ZAVStorage::Get<int>("at once"), 9);
    EXPECT_EQ(ZAVStorage::Get<float>("float"), 0.15f);
    EXPECT_TRUE(ZAVStorage::Get<bool>("bool"));
    EXPECT_EQ(ZAVStorage::Get<std::string>("text"), "Боб & co");
    EXPECT_EQ(ZAVStorage::Get<Vector3>("vector"), (Vector3{1.5f, 0, -2}));
    EXPECT_EQ(ZAVStorage::Get<Quaternion>("rotation"), (Quaternion{0.5f, -0.5f, 0.5f, 0.5f}));
    // A vector is kept as text, its components joined by & and written without needless zeros.
    EXPECT_EQ(EncryptedPreferencesFacade::GetString("vector"), "1.5&0&-2");
  });
}

GAME_TEST(ZAVStorage, AbsentAndOddValuesReadAsNothing) {
  EXPECT_EQ(ZAVStorage::Get<int>("absent"), 0);
  EXPECT_EQ(ZAVStorage::Get<Quaternion>("absent"), Quaternion::Identity);
  EXPECT_EQ(ZAVStorage::lengthStorage(), 0);
  ZAVStorage::Set<int>("two", 2);
  EXPECT_FALSE(ZAVStorage::Get<bool>("two")) << "only 1 is true";
  EXPECT_EQ(ZAVStorage::Get<int>("two"), 2);
  // Text that does not yield exactly the needed numbers gives the default as a whole: "1&x&2" does
  // not become a vector with one zero in the middle.
  EXPECT_EQ(ZAVStorage::StringToVector3("1&2"), Vector3::Zero);
  EXPECT_EQ(ZAVStorage::StringToVector3("1&x&2"), Vector3::Zero);
  EXPECT_EQ(ZAVStorage::StringToQuaternion("1&2&3"), Quaternion::Identity);
  ZAVStorage::Delete("two");
  EXPECT_EQ(ZAVStorage::Get<int>("two"), 0);
}

TEST(ZAVStorage, SavesOneKeyPerFrameBehindTheLoadingScreen) {
  const Profile profile;
  profile.Run([] {
    const auto saved = [] {
      int count = 0;
      // HasKey counts as 0 or 1, so the sum is the number of keys that have reached the encrypted
      // store.
      for (const char* key : {"a", "b", "c"}) count += EncryptedPreferencesFacade::HasKey(key);
      return count;
    };
    // With nothing waiting to be saved, the flag is up as soon as the call returns.
    ZAVStorage::SaveAll(true);
    EXPECT_TRUE(SaveZAVStorage::canOpenNextLevel);
    for (const char* key : {"a", "b", "c"}) ZAVStorage::Set<int>(key, 1);
    // The call itself writes the first key, before a frame has passed. The loop thus finds 1, 2
    // and 3 keys, and the flag stays down even with the third written; it takes one more frame to
    // go up.
    ZAVStorage::SaveAll(true);
    for (int frame = 1; frame <= 3; ++frame) {
      EXPECT_EQ(saved(), frame);
      EXPECT_FALSE(SaveZAVStorage::canOpenNextLevel);
      Steps(1);
    }
    EXPECT_TRUE(SaveZAVStorage::canOpenNextLevel);
  });
  profile.Run([] {
    for (const char* key : {"a", "b", "c"}) EXPECT_EQ(ZAVStorage::Get<int>(key), 1);
  });
}

GAME_TEST(EncryptedPreferences, ShowNoTamperedValue) {
  std::vector<std::string> log;
  // The lambda holds a reference to the local log, so the redirection has to be undone before this
  // test returns.
  Log::Redirect([&](LogLevel, const std::string& line) { log.push_back(line); });
  const std::string master = RandomBytes(80);
  EncryptedPreferences store(master, "saltsalt");
  // Computes the raw name of an entry from the same master and salt as the store. This works
  // because encrypting a name gives the same result each time, without which no lookup could find
  // it.
  const auto stored = [&](const std::string& name) {
    return "AEAD:" + ToBase64(AesFacade(master, "saltsalt").Encrypt(name));
  };
  store.SetString("gold", "100");
  const std::string first = Preferences::Text(stored("gold"));
  store.SetString("gold", "100");
  // Values, unlike names, are encrypted differently at each write, so equal values cannot be told
  // by equal text.
  EXPECT_NE(Preferences::Text(stored("gold")), first);
  EXPECT_EQ(store.GetString("gold"), "100");

  const std::string entry = *FromBase64(first);
  EXPECT_EQ(entry.size(), 84u);
  // Flips the lowest bit of one byte in a fresh copy, at 0, 7, 14 and so on to 77: twelve places
  // spread over the entry. Wherever the change lies, the value has to read as empty.
  for (std::size_t i = 0; i < entry.size(); i += 7) {
    std::string changed = entry;
    changed[i] ^= 1;
    Preferences::SetText(stored("gold"), ToBase64(changed));
    EXPECT_EQ(store.GetString("gold"), "");
  }
  Preferences::SetText(stored("cash"), first);
  EXPECT_EQ(store.GetString("cash"), "") << "an entry cannot be moved under another name";
  Preferences::SetText(stored("gold"), "no Base64");
  EXPECT_EQ(store.GetString("gold"), "");
  // HasKey asks whether an entry is there, not whether it can be read.
  EXPECT_TRUE(store.HasKey("gold"));
  for (const std::string& line : log) EXPECT_EQ(line.find("100"), std::string::npos);
  Log::Redirect(nullptr);
}

GAME_TEST(EncryptedPreferences, ReadNumbersInAnyUsualForm) {
  // Spaces around the number, a minus sign behind it and commas between thousands are accepted. A
  // fraction passes if it is zero, as in "1,234.00", while "1.5" gives 0 and is not rounded.
  const std::pair<const char*, int> cases[] = {{"12", 12}, {" -7 ", -7}, {"7-", -7},  {"1,234.00", 1234},
                                               {"1.5", 0}, {"", 0},      {"seven", 0}};
  for (const auto& [text, number] : cases) {
    EncryptedPreferencesFacade::SetString("n", text);
    EXPECT_EQ(EncryptedPreferencesFacade::GetInt("n"), number) << text;
  }
}

GAME_TEST(SaveAndLoad, ComeBackInTheirForm) {
  Save::SaveIntArray("ints", {1, 2, 3});
  // A # follows every number, the last one too, so the readers must not take the end of the text
  // for one more element.
  EXPECT_EQ(Preferences::Text("ints"), "1#2#3#");
  EXPECT_EQ(Load::LoadIntArray("ints"), (std::vector{1, 2, 3}));
  Save::SaveIntArray("ints", {});
  EXPECT_EQ(Load::LoadIntArray("ints"), std::vector<int>{});
  // An absent key gives no list at all, which a caller can tell from a list that was saved empty.
  EXPECT_EQ(Load::LoadIntArray("absent"), std::nullopt);
  Save::SaveStringArray("texts", {"a", "", "c"});
  EXPECT_EQ(Load::LoadStringArray("texts"), (std::vector<std::string>{"a", "", "c"}));
  Save::SaveStringArray("texts", {});
  // Unlike numbers, an empty list of texts comes back as a list with one empty text.
  EXPECT_EQ(Load::LoadStringArray("texts"), std::vector<std::string>{""});
  Save::SaveString("floats", "0.5#2#");
  EXPECT_EQ(Load::LoadFloatArray("floats"), (std::vector{0.5f, 2.0f}));
  Save::SaveLong("long", 1'000'000'000'000);
  EXPECT_EQ(Load::LoadLong("long"), 1'000'000'000'000);
  Save::SaveBool("bool", true);
  EXPECT_TRUE(Load::LoadBool("bool"));
  Save::SaveString("bool", "perhaps");
  // An absent key reads as false, but text that is no bool throws, so a caller has to expect both.
  EXPECT_THROW(Load::LoadBool("bool"), std::runtime_error);
  EXPECT_FALSE(Load::LoadBool("absent"));
}

}  // namespace
