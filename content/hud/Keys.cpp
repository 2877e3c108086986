/*
 * One table of key names and one of key uses feed all that the game says about its keys: the caps
 * drawn beside controls, the list of lines, and the texts in both languages. The tables are
 * functions with static data, so the text groups and the drawing code read the same entries
 * whichever asks first. The MatchHud methods at the end go the other way, from a control to its
 * key, by searching the keys bound so far. A control must therefore get its key before it gets a
 * cap, a sign or a prompt.
 */
#include "content/hud/Keys.h"

#include <algorithm>
#include <map>

#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/modes/Mode.h"
#include "content/texts/Texts.h"
#include "hud/windows/KeyLines.h"
#include "hud/windows/KeySigns.h"

namespace {

/// Letters and digits are their own names.
const std::map<std::string, Words>& LongNames() {
  // Built once, at the first call, and kept, so references into it stay good. A key that is
  // missing here is treated as a single letter by the code that measures and draws caps.
  static const std::map<std::string, Words> names{
      {"Left Mouse", {"LMB", "ЛКМ"}}, {"Right Mouse", {"RMB", "ПКМ"}}, {"Wheel", {"Wheel", "Колесо"}},
      {"Mouse", {"Mouse", "Мышь"}},   {"Space", {"Space", "Пробел"}},  {"Left Shift", {"Shift", "Shift"}},
      {"Left Alt", {"Alt", "Alt"}},   {"Escape", {"Esc", "Esc"}},      {"Tab", {"Tab", "Tab"}},
      {"F11", {"F11", "F11"}},        {"Return", {"Enter", "Enter"}},  {"1-5", {"1-5", "1-5"}}};
  return names;
}

// "Space" becomes the term KeyNames/Space, which is translated; "R" is not in the table and is
// shown as it is.
Caption NameOf(const std::string& key) { return LongNames().contains(key) ? Term("KeyNames/" + key) : Caption(key); }

// A mask of everything but the listed games, so a new type of game counts as one on foot until it
// is excluded here.
constexpr TypeGame gamesOnFoot = ~(TypeGame::race | TypeGame::Boostball | GameTypes::Armoured);

// The entries below are filled in by position, so the order of the fields matters. One that names
// no games gets gamesOnFoot.
struct KeyUse {
  std::vector<std::string> keys;
  const char* id;
  Words use;
  TypeGame games = gamesOnFoot;
  bool needsOthers = false;
};

// A key may come up several times, such as Space for the handbrake, the jump and the mech's
// flight; the games tell those lines apart. The id must be unique, since it is the key of the
// text.
const std::vector<KeyUse>& KeyUses() {
  using enum TypeGame;
  constexpr TypeGame anywhere = ~TypeGame{}, cars = race | Boostball, mechs = WalkingRobots | MechdropV2,
                     city = GameTypes::Sandboxes, royale = GameTypes::Royale;
  // Not constexpr like the masks above, because the modes are asked at run time. It has to stand
  // before the table that uses it.
  static const TypeGame withOwnCar =
      gamesOnFoot & ~(royale | MechdropV2 | Tutorial | TypesOfModes([](const Mode& mode) { return mode.isOnFoot; }));
  static const std::vector<KeyUse> uses{
      {{"W", "A", "S", "D"}, "Walk", {"Walk, drive", "Идти, ехать"}, gamesOnFoot | mechs},
      {{"W", "A", "S", "D"}, "Drive", {"Drive", "Ехать"}, cars | tanks},
      {{"Mouse"}, "Look", {"Look around", "Осмотреться"}, anywhere},
      {{"R"}, "BackOnTrack", {"Back on the track", "На трассу"}, race},
      {{"Space"}, "HandBrake", {"Handbrake", "Ручник"}, cars},
      {{"Left Shift"}, "Boost", {"Boost", "Ускорение"}, cars | tanks},
      {{"Left Mouse"}, "Fire", {"Fire", "Огонь"}, ~cars},
      {{"Right Mouse"}, "Sight", {"Aim", "Прицел"}},
      {{"R"}, "Reload", {"Reload", "Перезарядка"}},
      {{"G"}, "Grenade", {"Throw a grenade", "Граната"}},
      {{"H"}, "Heal", {"Heal", "Лечиться"}},
      {{"1-5"}, "Weapons", {"Weapons", "Оружие"}},
      {{"Wheel"}, "NextWeapon", {"Next weapon", "Другое оружие"}},
      {{"B"}, "Burst", {"Firing mode", "Режим огня"}},
      {{"F"}, "Special", {"Set off a charge", "Взорвать заряд"}, gamesOnFoot & ~Tutorial},
      {{"E"}, "Use", {"Door, car, loot", "Дверь, машина"}},
      {{"E"}, "Talk", {"Talk to people", "Заговорить"}, city},
      {{"Space"}, "Jump", {"Jump, handbrake", "Прыжок, ручник"}},
      {{"Left Shift"}, "Run", {"Run, boost", "Бег, ускорение"}},
      {{"C"}, "Crouch", {"Crouch", "Присесть"}},
      {{"X"}, "LieDown", {"Lie down", "Лечь"}, royale},
      {{"Left Alt"}, "FreeLook", {"Look back", "Оглядеться"}, royale},
      {{"Q"}, "Hop", {"Car jump", "Прыжок машины"}, cars | tanks | city},
      {{"V"}, "Call", {"Call your car", "Вызвать машину"}, withOwnCar},
      {{"V"}, "CallMech", {"Call your mech", "Вызвать меха"}, MechdropV2},
      {{"Space"}, "MechFly", {"Fly your mech", "Полёт меха"}, mechs},
      {{"Right Mouse"}, "MechArms", {"Your mech's pods", "Ракеты меха"}, mechs},
      {{"F"}, "MechAll", {"All your mech's weapons", "Всё оружие меха"}, mechs},
      {{"I"}, "Bag", {"Backpack", "Рюкзак"}},
      {{"M"}, "Map", {"Map", "Карта"}, city | royale},
      {{"Tab"}, "Scores", {"Scores", "Счёт"}, ~race, true},
      {{"Return"}, "Chat", {"Chat", "Чат"}, anywhere, true},
      {{"Escape"}, "Pause", {"Pause", "Пауза"}, anywhere},
      {{"F11"}, "FullScreen", {"Full screen", "Во весь экран"}, anywhere},
      {{"W", "S"}, "Climb", {"Fly up, down", "Вверх, вниз"}, city},
      {{"I", "J", "K", "L"}, "Tilt", {"Fly", "Лететь"}, city}};
  return uses;
}

}  // namespace

// The cap is sized for the longer of the two names, so changing the language never changes its
// width.
Widget& AddKeyName(const Area& area, const std::string& key) {
  constexpr float height = 20, letter = 8.4f;
  const auto name = LongNames().find(key);
  // Sizes are in bytes, and a Cyrillic letter takes two in UTF-8, hence the half. "Пробел" has 12
  // bytes and counts as 6 against 5 for "Space", which gives 12 + 6 * 8.4 = 62.4 units. A name in
  // Latin letters is halved too, but then the English one decides.
  const std::size_t letters =
      name == LongNames().end() ? 1 : std::max(name->second.english.size(), name->second.russian.size() / 2);
  Widget& cap = AddGroup(area.Middle({12 + letter * letters, height}), "key " + key);
  AddFrame(Inside(cap), "card", Palette::Text);
  Label& label = AddLabel(Inside(cap), NameOf(key), TextLook::Small);
  label.fontSize = 15;
  label.color = Palette::Ink;
  label.maxLines = 1;
  // Only keys shown by their bare name get this; the others already have a translated term.
  if (name == LongNames().end()) label.object.Add<KeyLetter>().key = key;
  return cap;
}

void AddKeyCap(const Area& area, const std::string& key) { AddKeyName(area, key).object.Add<OnlyForWay>(); }

// Needs at least one column, and takes width and height from the first for all of them. The lines
// are made below the holder, not below a column, and are handed to KeyLines together with the
// columns and the games they are for.
void AddKeyList(SceneObject& holder, const std::vector<Area>& columns) {
  constexpr float letter = 24;
  KeyLines& list = holder.Add<KeyLines>();
  list.height = columns.front().rect.height;
  for (const Area& column : columns) list.columns.emplace_back(column.parent);
  for (const KeyUse& use : KeyUses()) {
    Area line(SceneObject::Create(use.id, &holder), Vector2{columns.front().rect.width, 25});
    list.lines.push_back({*line.parent, use.games, use.needsOthers});
    Area caps = line.CutLeft(4 * letter, 10);
    // Caps stand 24 units apart at most. Four keys fill the whole 96, while two are gathered in
    // the middle 48 instead of being spread over it. A single key keeps all 96, since its name may
    // be long.
    if (use.keys.size() > 1) caps = caps.Middle({use.keys.size() * letter, caps.rect.height});
    const float width = caps.rect.width / use.keys.size();
    for (const std::string& key : use.keys) AddKeyName(caps.CutLeft(width, 0), key);
    // The caps have been cut off the line by now, so the text starts behind them, at the same
    // place in each line.
    AddLabel(line, Term(std::string("KeyUses/") + use.id), TextLook::Small, Alignment::Left).maxLines = 1;
  }
}

TEXTS("KeyNames") {
  for (const auto& [key, name] : LongNames()) text(key, name);
}
// The ids become the names under KeyUses/ that AddKeyList asks for.
TEXTS("KeyUses") {
  for (const KeyUse& use : KeyUses()) text(use.id, use.use);
}
TEXTS("KeyPrompts") {
  text("OpenDoor", "Open the door", "Открыть дверь");
  text("CloseDoor", "Close the door", "Закрыть дверь");
  text("GetIn", "Get in", "Сесть");
  text("ZipLine", "Take the zip line", "Прокатиться по тросу");
}

// --- On the HUD ---

namespace {

// Gives the first key bound to the control. The reference points into the list of keys, so it
// should be used before another key is added. Throwing makes a wrong order of calls show up as
// soon as the HUD is built.
const std::string& KeyOf(const MatchHud& hud, const SceneObject& control) {
  for (const KeyFinger& key : hud.keys.keys)
    if (key.control.Get() == &control) return key.key;
  throw std::invalid_argument("no key is bound to " + control.name);
}

/// All that belongs to a control made for fingers stands on an object that is called so.
Widget& FaceOf(SceneObject& control) {
  // Starts at the control itself, which may be its own face, and climbs until the name fits.
  SceneObject* face = &control;
  while (face && face->name != ControlFace) face = face->Parent();
  if (!face) throw std::invalid_argument(control.name + " has no face");
  return *face->Find<Widget>();
}

}  // namespace

// The prompt stays null here; AddPrompt fills it in.
KeySign& MatchHud::AddSign(SceneObject& control) {
  Widget& cap = Off(AddKeyName(At(signs.object, {}, {60, 20}), KeyOf(*this, control)));
  return signs.signs.emplace_back(KeySign{control, FaceOf(control), cap.object, nullptr});
}

void MatchHud::AddKeyCap(SceneObject& control, Vector2 place) {
  signs.caps.push_back({control, Off(AddKeyName(At(control, place, {80, 22}), KeyOf(*this, control))).object});
}

void MatchHud::GuardTrigger(SceneObject& control) { signs.triggers.push_back(FaceOf(control)); }

// Makes the sign as well, so a control with a prompt needs no AddSign of its own.
Label& MatchHud::AddPrompt(SceneObject& control, const Caption& word) {
  Area room = Inside(Off(AddPlate(At(signs.object, {0, -196}, {280, 44}), "prompt", Palette::Ink.WithAlpha(0.75f))))
                  .Inset(10, 6);
  AddSign(control).prompt = room.parent;
  // Room for the cap by the length of the key's name: 24 units for "E", 66 for "Space", whose cap
  // is at most 62.4 wide.
  AddKeyName(room.CutLeft(KeyOf(*this, control).size() > 1 ? 66 : 24, 8), KeyOf(*this, control));
  return AddHudLabel(room, word, 24);
}
