/*
 * Writes objects and assets into a pack, reads them back in another game and compares the two.
 * PackWithBus builds the content, Baked keeps its bytes, and the tests either mount those bytes or
 * damage them before reading. The described types mix lists, maps, optionals, nested records and
 * references that form circles, since these are where reading back can go wrong. The remaining
 * tests cover the lookup of resources by path and the equality of Values.
 */
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Pack.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Random.h"
#include "support/GameTest.h"

namespace {

// A record inside a list, with a reference of its own, so that references below the top level are
// put to the test too.
struct Seat {
  std::string label;
  Ref<SceneObject> place;
};
DESCRIBE_RECORD(Seat) {
  FIELD(label);
  FIELD(place);
}

class Paint : public Asset {
 public:
  Color color;
  std::vector<uint8_t> pixels;
  Ref<Paint> under;
};
DESCRIBE(Paint, Asset) {
  FIELD(color);
  FIELD(pixels);
  FIELD(under);
}

class Bus : public Component {
 public:
  int number = 7;
  std::vector<Seat> seats;
  std::map<std::string, Vector3> stops;
  // std::vector<bool> hands out proxies instead of bool&, so code that fills elements through a
  // plain reference does not fit it.
  std::vector<bool> lights;
  std::optional<float> fare;
  Ref<Bus> next;
  Ref<Paint> paint;
};
DESCRIBE(Bus, Component) {
  FIELD(number);
  FIELD(seats);
  FIELD(stops);
  FIELD(lights);
  FIELD(fare);
  FIELD(next);
  FIELD(paint);
}

/// A bus with a trailer, and two paints that refer to each other.
std::string PackWithBus() {
  Paint& red = Resources::Create<Paint>("Paints/Red");
  Paint& grey = Resources::Create<Paint>("Paints/Grey");
  red.color = Color::Hex(0xff0000);
  red.pixels = {1, 2, 3};
  red.under = grey;
  grey.under = red;

  SceneObject& root = SceneObject::CreateTemplate("bus");
  root.SetLocalPosition({1, 2, 3});
  SceneObject& trailer = SceneObject::Create("trailer", &root);
  trailer.tag = "Trailer";
  trailer.SetLayer(9);
  trailer.SetActive(false);
  Bus& bus = root.Add<Bus>();
  // The two buses refer to each other, so whichever is read first points to one that has not been
  // read yet.
  bus.next = trailer.Add<Bus>();
  bus.next->next = bus;
  bus.next->SetEnabled(false);
  bus.seats = {{"driver", root}, {"guest", trailer}};
  bus.stops["home"] = {4, 5, 6};
  bus.lights = {true, false, true};
  bus.fare = 2.5f;
  bus.paint = red;

  const std::string busBytes = ContentWriter::Tree({&root});
  // The paints become entries of their own, outside the tree, so the bus has to find its paint
  // again in another entry of the pack.
  const std::string redBytes = ContentWriter::Asset(red), greyBytes = ContentWriter::Asset(grey);
  // The same tree goes in twice, as an object to load and as a scene, so one set of bytes tests
  // both uses.
  return Pack::Write({{"Paints/Red", "Paint", redBytes},
                      {"Paints/Grey", "Paint", greyBytes},
                      {"Cars/Bus", "SceneObject", busBytes},
                      {"Scenes/Depot", "Scene", busBytes}});
}

/// In a game of its own, so that the test has only the bytes.
const std::string& Baked() {
  // A local static is initialised once even if several threads arrive together, so all tests share
  // the same bytes.
  static const std::string baked = [] {
    std::string bytes;
    Client().Run([&] { bytes = PackWithBus(); });
    return bytes;
  }();
  return baked;
}

GAME_TEST(Content, ComesBackWhole) {
  Resources::Mount(Pack::FromBytes(Baked()));
  const Ref<Bus> bus = Resources::Load<Bus>("Cars/Bus");
  SceneObject& trailer = bus->object.Child(0);
  EXPECT_TRUE(bus->object.IsTemplate());
  EXPECT_EQ(bus->object.LocalPosition(), (Vector3{1, 2, 3}));
  EXPECT_EQ(trailer.tag, "Trailer");
  EXPECT_EQ(trailer.Layer(), 9);
  EXPECT_FALSE(trailer.IsActiveSelf());
  EXPECT_EQ(bus->next, trailer.Find<Bus>());
  EXPECT_EQ(bus->next->next, bus);
  EXPECT_FALSE(bus->next->IsEnabled());
  // PackWithBus does not set this field, so 7 is the default of the class.
  EXPECT_EQ(bus->number, 7);
  ASSERT_EQ(bus->seats.size(), 2u);
  EXPECT_EQ(bus->seats[1].label, "guest");
  // Compares identity: the seat has to point to the loaded trailer itself, not to another object
  // like it.
  EXPECT_EQ(bus->seats[1].place, Ref(trailer));
  EXPECT_EQ(bus->stops.at("home"), (Vector3{4, 5, 6}));
  EXPECT_EQ(bus->lights, (std::vector{true, false, true}));
  EXPECT_EQ(bus->fare, 2.5f);
  EXPECT_EQ(bus->paint->pixels, (std::vector<uint8_t>{1, 2, 3}));
  EXPECT_EQ(bus->paint->under->under, bus->paint);
  EXPECT_EQ(bus->paint, Resources::Load<Paint>("Paints/Red"));

  Scenes::Load("Depot");
  Steps(1);
  const Ref<Bus> parked = Scenes::Find<Bus>();
  // The scene's bus refers to its own root, not to the template loaded above, while both share one
  // paint.
  EXPECT_EQ(parked->seats[0].place, Ref(parked->object));
  EXPECT_EQ(parked->paint, bus->paint);
}

/// Whether they can be read does not matter.
void ReadAll(const std::string& bytes) {
  const auto pack = Pack::FromBytes(bytes);
  for (const Pack::Entry& entry : pack->Entries()) {
    // A fresh Paint for each entry, so that a half-read one leaves nothing behind for the next.
    Paint paint;
    if (entry.kind == "Paint") ContentReader::Asset(entry.bytes, paint);
    else TreeBuilder::Read(entry.bytes);
  }
}

GAME_TEST(Content, DamagedBytesNeverCrash) {
  Log::Redirect([](LogLevel, const std::string&) {});
  const std::string& whole = Baked();
  // A pack cut in half has to be refused, whereas one with a few changed bytes may still be
  // readable.
  EXPECT_THROW(Pack::FromBytes(whole.substr(0, whole.size() / 2)), DamagedContent);
  // The fixed seed makes a failing round come back on the next run.
  Random random(5);
  for (int round = 0; round < 3000; ++round) {
    std::string damaged = whole;
    // Range leaves out its upper end: this changes one to three bytes, at valid positions, to
    // values from 0 to 255. A byte may happen to get its old value.
    for (int flips = random.Range(1, 4); flips > 0; --flips)
      damaged[random.Range(0, static_cast<int>(damaged.size()))] = static_cast<char>(random.Range(0, 256));
    // An exception is a fair answer to damage, as long as it derives from std::exception.
    try {
      ReadAll(damaged);
    } catch (const std::exception&) {
    }
  }
  Log::Redirect(nullptr);
}

GAME_TEST(Resources, AreLookedUpAndNeverGuessed) {
  // "LootBoxes/C" begins with the same letters but lies in another folder, so a search by bare
  // prefix would wrongly find it.
  for (const char* path : {"Loot/B", "Loot/A", "LootBoxes/C"}) Resources::Create<Paint>(path);
  // Given by a maker instead of directly, yet LoadAll has to find it. The names come back sorted
  // although B was made before A.
  Resources::Register("Loot/0", [] { Resources::Create<Paint>("Loot/0"); });
  std::vector<std::string> names;
  for (const auto& paint : Resources::LoadAll<Paint>("Loot")) names.push_back(paint->name);
  EXPECT_EQ(names, (std::vector<std::string>{"0", "A", "B"}));
  EXPECT_EQ(Resources::LoadAll<Paint>("Loot/").size(), 3u);
  // The path exists but holds a Paint, so asking for another type gives an empty Ref.
  EXPECT_FALSE(Resources::Load<SceneObject>("Loot/A"));

  for (const std::string& path : {std::string("../etc/passwd"), std::string(), std::string(1'000'000, '#')})
    EXPECT_FALSE(Resources::Load<Paint>(path));

  const auto later = Resources::LoadLater("Loot/A"), never = Resources::LoadLater("Loot/Z");
  // Even an asset that is already there arrives no sooner than the next step. A missing one also
  // ends as done, with nothing to get.
  EXPECT_FALSE(later->isDone);
  Steps(1);
  EXPECT_TRUE(never->isDone);
  EXPECT_EQ(later->Get<Paint>(), Resources::Load<Paint>("Loot/A"));
  EXPECT_FALSE(never->Get<Paint>());
}

TEST(Values, CompareByTypeAndBits) {
  EXPECT_EQ(Value(1), Value(1));
  EXPECT_FALSE(Value(1) == Value(1.0f));
  // As floats, NaN differs from itself; here the bits decide, so it equals itself.
  EXPECT_EQ(Value(std::nanf("")), Value(std::nanf("")));
  // The two numbers are about eight float steps apart, which a comparison with a tolerance could
  // overlook.
  EXPECT_FALSE(Value(Vector3{1, 0, 0}) == Value(Vector3{1.000001f, 0, 0}));
  EXPECT_EQ(Value(ValueList{1, "a"}), Value(ValueList{1, "a"}));
  EXPECT_FALSE(Value(ValueList{1, "a"}) == Value(ValueList{1, "b"}));
  EXPECT_TRUE(Value(std::optional<Vector3>()).IsNone());
  // A text is no int32_t, so Or gives the fallback instead of converting.
  EXPECT_EQ(Value("text").Or<int32_t>(5), 5);
}

}  // namespace
