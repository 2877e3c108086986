/*
 * Runs the rows of the deed tables and checks that each raises the counters it names and no
 * others, save those left to chance. A snapshot of achievements, day tasks and travelled distances
 * is taken in the player's game before a row acts and again afterwards until the wanted growth is
 * there; the last one is judged counter by counter. Tables also enter their rows into one shared
 * list as they are constructed, so that all that is tried can be compared with all that the game
 * counts.
 */
#include "tours/deeds/Deeds.h"

#include <map>
#include <sstream>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/ZAVStorage.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/weekly/WeeklyQuest.h"
#include "missions/weekly/WeeklyQuestController.h"

namespace {

/// By achievement and task, what was counted.
using Tally = std::map<std::string, int>;

/// All kinds of tasks on one long day, for as long as the game runs.
class DayOfAllTasks : public Component {
 public:
  std::unique_ptr<WeeklyQuest> quest;

  // Keyed by localizationKey, so a task that several days share is kept once, in the version read
  // last. Only the first week of each line is looked at.
  static std::vector<WeeklyDayTaskConfig> Kinds() {
    std::map<std::string, WeeklyDayTaskConfig> kinds;
    for (const WeeklyQuestBoilerConfig& line : WeeklyQuestController::instance->_weeklyConfigQuests)
      for (const WeeklyDayQuestConfig& day : line.weeklyBoilerConfigList.front().dayQuests)
        for (const WeeklyDayTaskConfig& task : day.tasks) kinds[task.localizationKey] = task;
    std::vector<WeeklyDayTaskConfig> all;
    for (auto& [key, task] : kinds) all.push_back(std::move(task));
    // Far more than the rows add up to, so that no task is finished while rows still have to count
    // on it.
    for (WeeklyDayTaskConfig& task : all) task.maxProgress = 1000;
    return all;
  }

  void Wake() override {
    quest = std::make_unique<WeeklyQuest>(WeeklyQuestConfig{{{.tasks = Kinds()}}});
    // The quest has this one day, and Counted reads the same one through front().
    quest->DayQuests.front()->ActiveQuest(true);
  }
};
DESCRIBE(DayOfAllTasks, Component) {}

/// "rifle_kills_100" and "rifle_kills_1000" are the same deed.
std::string DeedOf(const std::string& achievement) {
  // The name is cut at underscores, and parts that begin with a digit are left out: "rifle",
  // "kills" and "100" give "rifle_kills".
  std::string deed;
  std::istringstream parts(achievement);
  for (std::string part; std::getline(parts, part, '_');)
    if (!std::isdigit(part.front())) deed += (deed.empty() ? "" : "_") + part;
  return deed;
}

/// Ways are told once they are long.
void AddWays(Tally& tally) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  tally["TravelOnFoot"] += static_cast<int>(me->traveledDistanceOnFoot);
  tally["TravelInCar"] += static_cast<int>(me->traveledDistanceInCar);
  tally["TravelInAir"] += static_cast<int>(me->traveledDistanceInAir);
  tally["TravelInWater"] += static_cast<int>(me->traveledDistanceInWater);
}

Tally Counted() {
  SceneObject& forTheRun = WeeklyQuestController::instance->object;
  // The first call adds the long day and later ones find it. As Try counts before it acts, the
  // tasks are already active when the first deed is done.
  if (!forTheRun.Find<DayOfAllTasks>()) forTheRun.Add<DayOfAllTasks>();
  Tally tally;
  for (const Ref<Achievement>& achievement : AchievementsManager::instanse->allAchievements) {
    // Steps of one achievement share an entry, and the highest count stands for them: with 100
    // stored for the first step and 130 for the next, the tally says 130.
    int& count = tally[DeedOf(achievement->achievementNameID)];
    count = std::max(count, ZAVStorage::Get<int>(achievement->achievementNameID + "_count"));
  }
  for (const auto& task : forTheRun.Find<DayOfAllTasks>()->quest->DayQuests.front()->Tasks)
    tally[task->config.localizationKey] = task->CurrentProgress();
  AddWays(tally);
  return tally;
}

Tally Read(const std::string& counts) {
  Tally tally;
  std::istringstream words(counts);
  for (std::string word; words >> word;) {
    // Without a star the whole word is the name and counts once: "jump*2 rounds" becomes jump 2
    // and rounds 1.
    const std::size_t star = word.find('*');
    tally[word.substr(0, star)] = star == std::string::npos ? 1 : std::stoi(word.substr(star + 1));
  }
  return tally;
}

bool IsMeasured(const std::string& deed) { return deed.starts_with("Travel") || deed == "flyOnJetpack"; }

/// The ways that somebody goes to do it, what follows from a series of deeds, and luck, such as what a beaten opponent
/// leaves where one stands.
bool IsIncidental(const std::string& deed) {
  static const std::set<std::string> chance{"medals",         "streaks",         "headshots",   "escapeFromPolice",
                                            "collectBullets", "Quests/Headshot", "Quests/Spree"};
  return IsMeasured(deed) || chance.contains(deed);
}

// A counter missing from a snapshot is taken as 0, so one that first appears during the deed has
// grown by its full value.
int Growth(const Tally& before, const Tally& now, const std::string& deed) {
  const auto at = [&](const Tally& tally) { return tally.contains(deed) ? tally.at(deed) : 0; };
  return at(now) - at(before);
}

void Try(const DeedRow& row, DeedsDay& day) {
  SCOPED_TRACE(Join("Ada ", row.deed));
  day.tour.Note(Join("Ada ", row.deed, ":"));
  const Tally wanted = Read(row.counts), before = day.ada.Ask(Counted);
  row.act(day);
  Tally now;
  // Besides answering, it refreshes the snapshot that the checks below use. Ways are passed over,
  // since they are compared only roughly and waiting adds nothing to them.
  const auto isCounted = [&] {
    now = day.ada.Ask(Counted);
    return std::ranges::all_of(wanted, [&](const auto& deed) {
      return IsMeasured(deed.first) || Growth(before, now, deed.first) >= deed.second;
    });
  };
  // Ends as soon as everything wanted is there, and after 14 waits, 7 seconds, at the latest.
  for (int i = 0; i < 14 && !isCounted(); ++i) day.tour.Wait(0.5);  // series are paid after a while

  const bool isAWay = std::ranges::any_of(wanted, &IsMeasured, &Tally::value_type::first);
  // Goes through all counters, not just the wanted ones, so that a deed that counts for too much
  // fails as well. In a row that names a way, ways may be 6 metres off: for "TravelInCar*80" 74 to
  // 86 pass, and a way it does not name must stay within 6 of 0. Other wanted counts must match
  // exactly.
  for (const auto& [deed, count] : now) {
    const int growth = Growth(before, now, deed);
    if (IsMeasured(deed) && isAWay) EXPECT_NEAR(growth, wanted.contains(deed) ? wanted.at(deed) : 0, 6) << deed;
    else if (wanted.contains(deed)) EXPECT_EQ(growth, wanted.at(deed)) << deed;
    else EXPECT_TRUE(IsIncidental(deed) || growth == 0) << "counts for " << deed;
  }
}

// A static within the function is made at the first call. The tables are constants in several
// files, which may be constructed in any order, and each needs the list to exist by then.
std::vector<DeedRow>& AllRows() {
  static std::vector<DeedRow> rows;
  return rows;
}

}  // namespace

DeedTable::DeedTable(std::vector<DeedRow> rows) : _rows(std::move(rows)) {
  AllRows().insert(AllRows().end(), _rows.begin(), _rows.end());
}

// The rows share this copy of the day by reference, so a change to its players reaches the next
// row but not the caller.
void DeedTable::Try(DeedsDay day) const {
  for (const DeedRow& row : _rows) ::Try(row, day);
}

std::set<std::string> DeedTable::Tried() {
  std::set<std::string> tried;
  for (const DeedRow& row : AllRows())
    for (const auto& [deed, count] : Read(row.counts)) tried.insert(deed);
  return tried;
}

// Has to run inside a player's game, through Ask, because Counted reads that game's own instances.
std::set<std::string> DeedTable::Promised() {
  std::set<std::string> promised;
  for (const auto& [deed, count] : Counted()) promised.insert(deed);
  return promised;
}
