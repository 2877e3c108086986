/*
 * Holds the story as plain data: who stands where in the city, and which missions each of them
 * offers. Small helpers turn streets, rows and blocks of the city plan into positions, and the two
 * tables are written with them. StoryObjects.cpp reads both tables and makes models, missions,
 * texts and beacons from them, so a mission with the known kinds of steps needs only an entry
 * here. An entry refers to its giver by name. The tables are built once and then only read.
 */
#include "content/missions/Story.h"

#include "content/scenes/city/Plan.h"

// Who needs help in the city, and with what: for how much money and experience. A mission takes two to five minutes
// with the way there; a match pays 250, and brings some 25 of experience a minute.
namespace {

using CityPlan::BlockMiddle, CityPlan::Street;
using enum EntityForMT;

constexpr Vector3 OnPlaza(float x, float z, float y = 0) { return CityPlan::plaza + Vector3{x, y, z}; }

// Gates stand halfway between two crossings.
constexpr Vector3 UpStreet(int street, int row) { return {Street(street), 0, Street(row) + CityPlan::pitch / 2}; }
// The street that the gate stands on comes first here too, then the crossing before it:
// AlongStreet(6, 3) lies on street 6, between columns 3 and 4. UpStreet keeps x on a street and
// moves z by half a pitch, and this one does the reverse. TurnOf in StoryObjects.cpp tells the two
// apart by x alone, so a gate for vehicles should be placed with one of them.
constexpr Vector3 AlongStreet(int street, int column) {
  return {Street(column) + CityPlan::pitch / 2, 0, Street(street)};
}
// Without the half pitch this is the crossing itself: CrossingOf(7, 3) is where x is that of
// street 7 and z that of street 3. Gangs are placed by it.
constexpr Vector3 CrossingOf(int street, int across) { return {Street(street), 0, Street(across)}; }
/// At the kerb of a block, where nobody parks and nothing stands between a car and the pavement.
constexpr float besideKerb = CityPlan::roadWidth / 2 - 1.5f, clearOfBoxes = 14.5f;
// The kerb is at the street on the far side of the block in x, hence column + 1. Kerb(3, 3) lies
// 1.5 inside the edge of the road on street 4, and 14.5 past the block's middle in z. The first
// gate of RushHour, UpStreet(4, 4), is on that same street.
constexpr Vector3 Kerb(int column, int row) {
  return {Street(column + 1) - besideKerb, 0, BlockMiddle(column, row).z + clearOfBoxes};
}

// Steps name their vehicles by these ids, and the step after has to fit: behind the racer the
// gates ask for `car`, behind the gun truck for `tank`. Change the two together.
constexpr const char* racer = "_car_muscle_Race";
constexpr const char* gunTruck = "_car_pickup";

}  // namespace

// The name ties the tables together: a mission belongs to the giver whose name is spelt the same,
// letter for letter, and models and faces are registered under it too. A mission whose giver isn't
// listed here would get no beacon.
const std::vector<Giver>& Givers() {
  // For all but Mia the place is an offset from the middle of a block: the Captain stands 20 in x
  // and -23 in z from the middle of block (4, 0). The number of entries counts as well, since
  // AddMissions sets MaxCountAccessMissions by it.
  static const std::vector<Giver> givers = {{"Mia", "Shopper", OnPlaza(-2.5f, 18)},
                                            {"Rico", "Skater", BlockMiddle(3, 3) + Vector3{16, 0, 9}},
                                            {"Sergeant", "Sergeant", BlockMiddle(5, 2) + Vector3{20, 0, 0}},
                                            {"Captain", "Docker", BlockMiddle(4, 0) + Vector3{20, 0, -23}},
                                            {"Coach", "Runner", BlockMiddle(6, 4) + Vector3{-20, 0, 0}},
                                            {"Doctor", "Nurse", BlockMiddle(1, 4) + Vector3{12, 0, -24}}};
  // The list is built at the first call and lives until the program ends. StoryObjects.cpp keeps
  // references to single givers in its template lambdas, so a copy returned here would leave them
  // dangling.
  return givers;
}

// clang-format off
const std::vector<StoryMission>& StoryMissions() {
  // The numbers in the purpose are plain text: `in 60 seconds` or `5 bandits` must be changed
  // together with the seconds or the count of the step. A time of 0 means no clock. Gates follow a
  // way that can be driven. In RushHour they go up street 4 past rows 4 and 5, turn at street 6
  // towards column 3, come down street 3 through rows 5, 4 and 3, and lead along the other street
  // 3 back to street 4.
  static const std::vector<StoryMission> missions = {
    {"FirstErrand", "Mia", 200, 40,
     {"First errand", "Первое поручение"},
     {"Walk through five gates", "Пройдите через пять ворот"},
     {"New in town? Hand out my flyers around the plaza, and you'll know your way.", "Вы здесь недавно? Раздайте мои листовки вокруг площади — заодно и осмотритесь."},
     {"Half the district is coming to my party now. Thank you!", "Теперь на вечеринку придёт полрайона. Спасибо!"},
     {{{"Walk through the gates to hand out the flyers", "Пройдите через ворота и раздайте листовки"},
       PassGates{player, 0, {OnPlaza(-22, 0), OnPlaza(-20, -22), BlockMiddle(3, 3) + Vector3{20, 0, -16}, BlockMiddle(3, 3) + Vector3{-4, 0, -16}, BlockMiddle(3, 3) + Vector3{-20, 0, 8}}}}}},

    {"HotNoodles", "Mia", 300, 50,
     {"Hot noodles", "Горячая лапша"},
     {"On foot, in 50 seconds", "Бегом, за 50 секунд"},
     {"My guests are hungry, and the noodles are getting cold. Run!", "Гости голодны, а лапша остывает. Бегите!"},
     {"Still steaming. You are faster than the telephone.", "Ещё дымится. Вы быстрее телефона."},
     {{{"Run! The clock starts at the first gate", "Бегите! Время пойдёт от первых ворот"},
       PassGates{player, 50, {{8.4f, 0, -8.4f}, {-8.4f, 0, 8.4f}, {-8.4f, 0, 63.6f}, {-63.6f, 0, 63.6f}}}}}},

    {"RushHour", "Rico", 450, 70,
     {"Rush hour", "Час пик"},
     {"By car, in 60 seconds", "На машине, за 60 секунд"},
     {"A customer wants to see what this race car can do. Take it around the old town.", "Клиент хочет увидеть, на что способна гоночная машина. Прокатите её по старому городу."},
     {"He bought it while you were still braking.", "Он купил её раньше, чем вы затормозили."},
     {{{"Get into the race car", "Сядьте в гоночную машину"}, TakeVehicle{racer, Kerb(3, 3)}},
      {{"Drive through the gates before time runs out", "Проедьте через ворота, пока не вышло время"},
       PassGates{car, 60, {UpStreet(4, 4), UpStreet(4, 5), AlongStreet(6, 3), UpStreet(3, 5), UpStreet(3, 4), UpStreet(3, 3), AlongStreet(3, 3)}}}}},

    {"CleanStreets", "Sergeant", 500, 90,
     {"Clean streets", "Чистые улицы"},
     {"Defeat 5 bandits", "Победите 5 бандитов"},
     {"A gang has settled in the works behind me. My people are busy. Are you?", "В промзоне за мной засела банда. Мои люди заняты. А вы?"},
     {"I heard it as far as here. Good work.", "Было слышно даже здесь. Хорошая работа."},
     {{{"Defeat the bandits in the works", "Победите бандитов в промзоне"}, DefeatGang{5, CrossingOf(7, 3)}}}},

    {"ShortFlight", "Mia", 350, 60,
     {"A short flight", "Короткий полёт"},
     {"Up the lift, down the line", "Наверх на лифте, вниз по тросу"},
     {"My hat is on the roof of the lookout. The wind took it, and I take no lifts.", "Ветер унёс мою шляпу на крышу смотровой башни. А я лифтов боюсь."},
     {"It looks better on me than on a roof, doesn't it?", "На мне она смотрится лучше, чем на крыше, правда?"},
     {{{"Take the lift, then the zip line", "Поднимитесь на лифте и спуститесь по тросу"},
       PassGates{player, 0, {OnPlaza(-4, 12), OnPlaza(12, 4, 32.4f), BlockMiddle(3, 3) + Vector3{8, 0, -8}}}}}},

    {"NightLight", "Captain", 400, 90,
     {"The lighthouse keeper", "Смотритель маяка"},
     {"By ferry to the island", "На пароме на остров"},
     {"The lamp in the lighthouse flickers. Go over with the ferry, climb up and knock on it.", "Лампа на маяке мигает. Переправьтесь на пароме, поднимитесь и постучите по ней."},
     {"It shines again. What did you do? You knocked? I knew it.", "Снова горит. Что вы сделали? Постучали? Так я и знал."},
     {{{"Take the ferry to the lighthouse", "Доберитесь на пароме до маяка"},
       PassGates{player, 0, {{Street(5), 0, -296}, {Street(5), 0, -388}, {67.5f, 20.5f, -402.4f}}}}}},

    {"WarmUpLap", "Coach", 600, 70,
     {"Warm-up lap", "Разминочный круг"},
     {"By car, in 50 seconds", "На машине, за 50 секунд"},
     {"My driver overslept. One lap around the stadium, and nobody will notice.", "Мой гонщик проспал. Один круг вокруг стадиона, и никто ничего не заметит."},
     {"They want his autograph now. He's still asleep.", "Теперь у него просят автографы. А он всё спит."},
     {{{"Get into the race car", "Сядьте в гоночную машину"}, TakeVehicle{racer, Kerb(5, 4)}},
      {{"Drive through the gates before time runs out", "Проедьте через ворота, пока не вышло время"},
       PassGates{car, 50, {UpStreet(6, 5), UpStreet(6, 6), AlongStreet(7, 6), UpStreet(7, 6), UpStreet(7, 5), UpStreet(7, 4), AlongStreet(4, 6)}}}}},

    {"BloodDonor", "Doctor", 600, 70,
     {"Urgent delivery", "Срочная доставка"},
     {"By car, in 50 seconds", "На машине, за 50 секунд"},
     {"The ambulance has a flat tyre, and the beach needs its medicine now.", "У скорой спустило колесо, а лекарства нужны на пляже сейчас."},
     {"Everybody is well. Only the speed cameras complain.", "Все здоровы. Жалуются только камеры на дорогах."},
     {{{"Get into the race car", "Сядьте в гоночную машину"}, TakeVehicle{racer, {BlockMiddle(1, 4).x + clearOfBoxes, 0, Street(4) + besideKerb}, 90}},
      {{"Drive through the gates before time runs out", "Проедьте через ворота, пока не вышло время"},
       PassGates{car, 50, {UpStreet(2, 3), UpStreet(2, 2), UpStreet(2, 1), AlongStreet(1, 1), UpStreet(1, 1), UpStreet(1, 2), UpStreet(1, 3)}}}}},

    {"StolenTruck", "Sergeant", 800, 100,
     {"The stolen truck", "Угнанный пикап"},
     {"Take it back, in 80 seconds", "Верните его за 80 секунд"},
     {"The gang has one of our trucks, gun and all. It's in their yard. Bring it to the barracks.", "Банда угнала наш пикап, прямо с пулемётом. Он у них во дворе. Верните его в казармы."},
     {"Not a scratch that wasn't there before. I think.", "Ни одной новой царапины. Кажется."},
     {{{"Take the truck from the works", "Заберите пикап из промзоны"}, TakeVehicle{gunTruck, BlockMiddle(6, 2) + Vector3{-6, 0.1f, -4}, 270}},
      {{"Bring the truck to the barracks", "Отвезите пикап в казармы"},
       PassGates{tank, 80, {UpStreet(6, 3), UpStreet(6, 4), AlongStreet(5, 5), UpStreet(5, 5), UpStreet(5, 6), AlongStreet(7, 5), UpStreet(6, 7)}}}}},

    {"CastleGuest", "Doctor", 500, 80,
     {"A guest for the castle", "Гость для замка"},
     {"Over the roof of the hospital", "Через крышу больницы"},
     {"The lord of the castle is ill and lets nobody in at the gate. There's a line from our roof into his yard.", "Хозяин замка болен и никого не пускает в ворота. Но с нашей крыши к нему во двор ведёт трос."},
     {"He sends his regards, and asks you to ring next time.", "Он передаёт привет и просит в следующий раз позвонить."},
     {{{"Take the lift to the roof, then the zip line", "Поднимитесь на крышу на лифте и спуститесь по тросу"},
       PassGates{player, 0, {BlockMiddle(1, 4) + Vector3{-12, 0, 0}, BlockMiddle(1, 4) + Vector3{12, 25.2f, 8.5f}, BlockMiddle(1, 3) + Vector3{-11, 0, -10}}}}}},

    {"GetawayDriver", "Rico", 900, 90,
     {"No questions", "Без вопросов"},
     {"By car, in 105 seconds", "На машине, за 105 секунд"},
     {"A friend has to be across the city and back before somebody looks at his watch.", "Одному другу нужно на другой конец города и обратно, пока никто не посмотрел на часы."},
     {"What friend? What car? We never met.", "Какой друг? Какая машина? Мы не знакомы."},
     {{{"Get into the race car", "Сядьте в гоночную машину"}, TakeVehicle{racer, Kerb(3, 3)}},
      {{"Drive through the gates before time runs out", "Проедьте через ворота, пока не вышло время"},
       PassGates{car, 105, {UpStreet(4, 4), UpStreet(4, 6), AlongStreet(7, 4), UpStreet(5, 6), UpStreet(5, 4), UpStreet(5, 2), UpStreet(5, 1), AlongStreet(1, 4), AlongStreet(1, 3), UpStreet(3, 1), UpStreet(3, 3)}}}}},

    {"HarbourWatch", "Captain", 900, 130,
     {"Harbour watch", "Портовый дозор"},
     {"Defeat 8 bandits", "Победите 8 бандитов"},
     {"Containers go missing every night, and so do my watchmen. See to it.", "Каждую ночь пропадают контейнеры, а с ними и сторожа. Разберитесь."},
     {"Tonight I'll sleep. First time this month.", "Сегодня я высплюсь. Впервые за месяц."},
     {{{"Walk through the gates between the containers", "Пройдите через ворота между контейнерами"},
       PassGates{player, 0, {BlockMiddle(5, 0) + Vector3{0, 0, 0}, BlockMiddle(6, 0) + Vector3{0, 0, 0}}}},
      {{"Defeat the bandits in the harbour", "Победите бандитов в порту"}, DefeatGang{8, CrossingOf(7, 1)}}}},

    {"GrandTour", "Coach", 1200, 100,
     {"Grand tour", "Большой круг"},
     {"By car, in 125 seconds", "На машине, за 125 секунд"},
     {"The great ring, once around the city. My record is two minutes. I had a tailwind.", "Большое кольцо вокруг всего города. Мой рекорд — две минуты. Ветер был попутный."},
     {"There goes my record. Keep the money, I'll keep the trophy.", "Прощай, мой рекорд. Деньги ваши, кубок мой."},
     {{{"Get into the race car", "Сядьте в гоночную машину"}, TakeVehicle{racer, Kerb(5, 4)}},
      {{"Drive through the gates before time runs out", "Проедьте через ворота, пока не вышло время"},
       PassGates{car, 125, {UpStreet(6, 5), UpStreet(6, 6), AlongStreet(7, 5), AlongStreet(7, 4), AlongStreet(7, 3), AlongStreet(7, 2), UpStreet(2, 6), UpStreet(2, 5), UpStreet(2, 4), UpStreet(2, 3), UpStreet(2, 2), UpStreet(2, 1), AlongStreet(1, 2), AlongStreet(1, 3), AlongStreet(1, 4), AlongStreet(1, 5), UpStreet(6, 1), UpStreet(6, 2), UpStreet(6, 3)}}}}}};
  // As with the givers, template lambdas keep references to the entries. Ids have to be unique,
  // because the template path and the keys of the texts are made of them, and two entries with one
  // id would claim the same names.
  return missions;
}
// clang-format on
