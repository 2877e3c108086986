/*
 * Fills the template for training with one body and one dummy for all groups, and with the
 * parameters of each group's members, loaded by name in the order of the table.
 */
#include "content/Builder.h"
#include "npc/mobs/MobGroup.h"
#include "npc/street/EnemyBehavior.h"
#include "npc/training/TrainingOpponents.h"

/// Who comes to a training, group after group; the first twenty end the round.
TEMPLATE("Enemies/TrainingOpponents") {
  // The groups hold 1 + 2 + 3 + 3 + 3 + 4 + 4 = 20, just as many as end the round. Keep an eye on
  // that sum when changing one.
  const std::vector<std::vector<const char*>> groups{{"Thug"},
                                                     {"Thug", "Thug"},
                                                     {"Policeman", "Thug", "Thug"},
                                                     {"Docker", "Policeman", "Thug"},
                                                     {"Gangster", "Gangster", "Docker"},
                                                     {"Soldier", "Gangster", "Docker", "Thug"},
                                                     {"Soldier", "Soldier", "Gangster", "Gangster"}};
  TrainingOpponents& opponents = root.Add<TrainingOpponents>();
  opponents.body = Resources::Load<EnemyBehavior>("Enemies/Bodies/Aggressive");
  opponents.dummy = Resources::Load<SceneObject>("Enemies/Dummy");
  for (const std::vector<const char*>& group : groups) {
    TrainingGroup& together = opponents.groups.emplace_back();
    // A name that stands twice is added twice, which makes two opponents of one kind.
    for (const char* kind : group)
      together.kinds.push_back(Resources::Load<MobParameters>(Join("Enemies/Training/", kind)));
  }
}
