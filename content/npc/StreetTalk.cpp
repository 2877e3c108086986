/*
 * Holds what people in the street say, in English and Russian, and builds the button and the
 * speech bubble for it on the HUD. AllLines keeps the lines by kind of person, and TermOf makes a
 * key of a kind and a line's place. The texts are registered under these keys, and StreetTalk is
 * handed the same keys rather than the words. Since both sides walk the same list through the same
 * function, they agree without a second table.
 */
#include "npc/talk/StreetTalk.h"

#include "content/Builder.h"
#include "content/combatants/Voice.h"
#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/npc/Outfits.h"
#include "content/texts/Texts.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"
#include "hud/windows/WalkWindow.h"

/// What the people of the city say to who talks to them.
namespace {

struct Lines {
  const char* who;
  std::vector<Words> says;
};

// Lines that more than one kind says. The list copies them, and each copy gets a key of its own:
// `lift` is "Casual3" and also "Stroller2".
const Words lift{"Take the lift beside the plaza. From up there you see all of the city!",
                 "Поднимитесь на лифте у площади: оттуда виден весь город!"},
    rope{"From the roof at the plaza a zip line leads down into the old town.",
         "С крыши у площади в старый город ведёт трос."},
    cars{"Cars stand in every second street. Nobody ever locks them.",
         "Машины стоят на каждой второй улице. Их никто не запирает."},
    coins{"There are coins hidden in this city. Look into the café at the plaza.",
          "В городе спрятаны монеты. Загляните в кафе на площади."},
    ferry{"The ferry at the southern pier goes to the lighthouse.", "Паром у южного причала ходит к маяку."},
    zombies{"Zombies, right in front of the hospital! I take the long way round.",
            "Зомби, прямо у больницы! Я хожу в обход."},
    ladders{"Fallen into the sea? There are ladders all along the quay.",
            "Упали в море? Вдоль всей набережной есть лестницы."},
    late{"Sorry, I'm late for work!", "Простите, я опаздываю на работу!"},
    weather{"Hello! Lovely weather today!", "Привет! Чудесная сегодня погода!"};

const std::vector<Lines>& AllLines() {
  // Built at the first call and kept until the program ends, so references to it stay good. The
  // order of the lines makes their keys: one put in the middle moves the numbers of those behind
  // it, for the texts and the HUD alike.
  static const std::vector<Lines> lines{
      {"Casual",
       {weather,
        {"Follow the beams of light: somebody there has a job for you.",
         "Идите на столбы света: там для вас найдётся дело."},
        lift,
        cars,
        coins,
        late,
        rope,
        zombies,
        ferry}},
      {"Stroller", {weather, lift, cars, coins, late, rope, zombies, ladders, ferry}},
      {"Beach",
       {{"The water is warm today. Come in!", "Вода сегодня тёплая. Прыгайте!"},
        {"A motor boat lies at the ferry's pier. Take it for a ride!",
         "У причала парома стоит моторная лодка. Прокатитесь!"},
        ladders}},
      {"SportsMen",
       {{"Can't stop, this is my last lap!", "Не могу стоять, последний круг!"},
        {"There are ramps in the outer streets. Take a fast car!",
         "На крайних улицах есть трамплины. Возьмите быструю машину!"}}},
      {"Fireman",
       {{"Careful, there are heavy things about here.", "Осторожно, здесь тяжёлые грузы."},
        {"Keep away from the gang in the masks. They shoot first.",
         "Держитесь подальше от банды в масках. Они стреляют первыми."}}},
      {"Italian",
       {{"The family has seen nothing, my friend.", "Семья ничего не видела, друг мой."},
        {"Nice shoes. Keep them clean.", "Хорошие ботинки. Не запачкайте."}}},
      {"Army",
       {{"I stand guard here. Nothing to see, walk on.", "Я на посту. Смотреть не на что, проходите."},
        {"You may shoot at the dummies by the barracks.", "У казарм можно пострелять по манекенам."}}},
      {"Police",
       {{"All is quiet. Let's keep it that way.", "Всё спокойно. Пусть так и останется."},
        {"If you hear shots, run. We'll see to it.", "Услышите выстрелы — бегите. Мы разберёмся."},
        {"Drivers stop for pedestrians. Don't push your luck.",
         "Водители останавливаются перед пешеходом. Но не испытывайте судьбу."}}}};
  return lines;
}

// Counts from one: the first line of "Police", at index 0, becomes "Police1".
std::string TermOf(const Lines& lines, std::size_t line) { return Join(lines.who, line + 1); }

}  // namespace

TEXTS("StreetTalk") {
  text("Talk", "Talk", "Поговорить");
  // The name in TEXTS is the front part of the full term. The third line for the beach is put in
  // here as "Beach3" and asked for below as "StreetTalk/Beach3".
  for (const Lines& lines : AllLines())
    for (std::size_t i = 0; i < lines.says.size(); ++i) text(TermOf(lines, i), lines.says[i]);
}

HUD_PIECE(HudLayer::Controls) {
  StreetTalk& talk = SceneObject::Create("street talk", &hud.onFoot->object).Add<StreetTalk>();
  Button& button = AddRoundButton(AtControl(talk.object, "OpenDoor"), "chat");
  button.object.name = "talk";
  Bind(button, talk, "Talk");
  talk.button = Off(button.object);
  hud.AddKey("E", button.object, Urgency::Talk);
  hud.AddPrompt(button.object, Term("StreetTalk/Talk"));
  talk.keys = hud.keys;

  SceneObject& bubble = Off(AddLayer(talk.object, "speech", HudDepth::Markers));
  talk.bubble = bubble;
  Widget& plate = AddPlate(At(bubble, {0, 44}, {340, 72}), "words", Palette::Ink.WithAlpha(0.8f));
  // Starts empty, since the lines are handed over further down as terms and not as text.
  talk.words = AddLabel(Inside(plate).Inset(12, 6), "", TextLook::Body);

  for (const Lines& lines : AllLines()) {
    // The reference is good for this round of the loop only: the next emplace_back may move the
    // whole vector. The kinds keep the order of AllLines.
    SmallTalk& kind = talk.talks.emplace_back(SmallTalk{lines.who, {}});
    for (std::size_t i = 0; i < lines.says.size(); ++i) kind.terms.push_back("StreetTalk/" + TermOf(lines, i));
  }
  // Goes by voices and not by outfits. An index into this list is a place in VoicesInAllOutfits,
  // not the number of a voice.
  for (const int voice : VoicesInAllOutfits()) talk.voices.push_back(Cry(PersonsVoice(voice), "Talk"));
  talk.mixerGroup = Resources::Load<MixerGroup>("Mixers/Sound/World");
}
