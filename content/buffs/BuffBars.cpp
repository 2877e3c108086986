/*
 * Builds the row of buff bars, the window that explains a buff, and the texts for both. The bars
 * are made inactive and handed to BuffManagerUi, the window's parts to BuffInfoHolder. One table
 * of notes feeds the window's list as well as the texts, so the keys that are looked up are the
 * keys that were written.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/texts/Texts.h"
#include "content/ui/Ui.h"
#include "foundation/animations/UIAnimator.h"
#include "hud/markers/WorldLabels.h"
#include "hud/status/BuffInfoHolder.h"
#include "hud/status/BuffManagerUi.h"
#include "hud/windows/GameTopWindow.h"

/// The row of buffs below the health, and what a held one says.

namespace {

using namespace ZAV::UI::Animation;

constexpr float barHeight = 36, iconWidth = 28;

struct BuffNote {
  // Doubles as the key of the note: "aim" leads to the texts "aim_title" and "aim_info". It must
  // therefore be unique in the table, and a new name here moves both keys.
  const char* icon;
  const char *title, *russianTitle, *text, *russianText;
};
// clang-format off
constexpr BuffNote buffNotes[] = {
  {"aim", "Steady hands", "Твёрдая рука", "You shoot straighter in this stance.", "В этой стойке вы стреляете точнее."},
  {"heart", "Recovering", "Восстановление", "Your health comes back little by little.", "Здоровье понемногу возвращается."},
  {"slow", "Slowed", "Замедление", "A hit has made your legs heavy.", "После попадания ноги налились свинцом."},
  {"ZombieRegen", "Undead", "Нежить", "You are faster and tougher than the living.", "Вы быстрее и крепче живых."},
  {"ZombieGrupBuff", "In a pack", "В стае", "Every zombie near you makes you stronger.", "Каждый зомби рядом делает вас сильнее."},
  {"Bleeding", "Poisoned", "Отравление", "Plague slows your legs and your hands.", "Чума сковывает ноги и руки."},
  {"shield", "Beginner's luck", "Новичкам везёт", "A quarter more health in your first rounds.", "В первых раундах здоровья на четверть больше."},
};
// clang-format on

/// With so much room for its clock or its name.
BoostBarUi& AddBuffBar(SceneObject& row, const char* icon, const Color& color, float room) {
  // The 8 pays for the inset of 4 on either side. With a room of 28 the bar is 64 wide, with none
  // it is a square of 36 that holds the icon alone.
  Sprite& back = AddFrame({row, Vector2{iconWidth + 8 + room, barHeight}}, "card", Palette::Ink.WithAlpha(0.85f));
  back.object.name = "buff";
  back.FitCollider();
  back.object.Add<BuffHoldUi>()._delay = 0.25f;
  BoostBarUi& bar = back.object.Add<BoostBarUi>();
  bar._boostBar = AddFrame(Inside(back), "card", color.WithAlpha(0.8f));
  bar._boostBar->filling = Filling::Partly;
  // 36 less 4 above and below leaves 28, the width of the icon, so the icon's field is square.
  // Once it is cut off, exactly `room` is left for the timer.
  Area face = Inside(back).Inset(4);
  bar._icon = AddIcon(face.CutLeft(iconWidth, 0), icon);
  // EaseOutBack runs a little past its end value and comes back, which gives the icon a small
  // bounce.
  bar._icon->object.Add<UIAnimator>().sequence = {{0.3f,
                                                   {{.target = bar._icon->object,
                                                     .time = 0.3f,
                                                     .easeType = EaseType::EaseOutBack,
                                                     .changeStartVector = true,
                                                     .startVector = Vector3::One * 0.3f}}}};
  bar._timer = AddLabel(face, "", TextLook::Small);
  bar._timer->color = Palette::White;
  // Every bar starts hidden, so one that is to be seen has to be made active first.
  back.object.SetActive(false);
  return bar;
}

}  // namespace

HUD_PIECE(HudLayer::Status) {
  constexpr float clock = 28;
  Area room = AtScreen(AddLayer(hud.top->object, "buffs", HudDepth::Status), Side::Low, Side::High, {300, 100});
  SceneObject& row = room.CutBottom(barHeight).CutLeft(0).Add("buffs");
  row.Add<InvisibleItemUI>();
  BuffManagerUi& bars = row.Add<BuffManagerUi>();
  bars._holderAccelerations = row;
  bars._boostBar = AddBuffBar(row, "heart", Palette::Green, clock);
  bars._boostBar->object.name = "regeneration";
  // Only this bar gets its name here. "heart" is also the key of its note in the table above, so
  // the two must stay alike.
  bars._boostBar->object.Find<BuffHoldUi>()->SetNameIcon("heart");
  bars._accelerationExample = AddBuffBar(row, "run", Palette::Blue, clock);
  // A stance gets no room for a clock; the named bar below gets 130 for its words.
  bars._stanceExample = AddBuffBar(row, "aim", Palette::Blue, 0);
  bars._namedExample = AddBuffBar(row, "shield", Palette::Blue, 130);
}

HUD_PIECE(HudLayer::Messages) {
  SceneObject& object = AddLayer(hud.root, "buff information", HudDepth::Messages);
  BuffInfoHolder& info = object.Add<BuffInfoHolder>();
  info.deltaOffset = 30;
  // Reaches from -170 to 170 across, so it is centred, and from -142 to -26 in height, which keeps
  // it 26 clear of its origin.
  info._uiSpriteInfoHolder = AddFrame({object, Rect{-170, -142, 340, 116}}, "panel", Palette::Ink.WithAlpha(0.95f));
  Area room = Inside(*info._uiSpriteInfoHolder).Inset(16, 10);
  info.title = AddLabel(room.CutTop(34, 4), "", TextLook::Heading, Alignment::Left);
  info.description = AddLabel(room, "", TextLook::Small, Alignment::Left);
  info.infoGrid = room.Add("more").Add<Grid>();
  // These keys carry the group's name in front, while the text block below writes them without it,
  // as it is already opened for "Buffs".
  for (const BuffNote& note : buffNotes)
    info.listBuffInfoByNameIcon.push_back(
        {note.icon, Join("Buffs/", note.icon, "_title"), Join("Buffs/", note.icon, "_info")});

  Label& line = AddLabel(room, "", TextLook::Small, Alignment::Left);  // an example for the grid
  line.object.Add<BuffInfoItem>()._uiLabel = line;
  line.object.SetActive(false);
}

TEXTS("Buffs") {
  text("Rookie_begins", "Beginner's luck: a quarter more health", "Новичкам везёт: здоровья на четверть больше");
  text("Rookie_ends", "Beginner's luck is over: your health is back to normal",
       "Новичкам больше не везёт: здоровья теперь как у всех");
  for (const BuffNote& note : buffNotes) {
    text(Join(note.icon, "_title"), note.title, note.russianTitle);
    text(Join(note.icon, "_info"), note.text, note.russianText);
  }
}
