#pragma once

#include <string>
#include <variant>
#include <vector>

#include "content/texts/Texts.h"
#include "engine/maths/Vector.h"
#include "missions/story/MissionTargetCheckpoint.h"

class Image;
class Label;
class SceneObject;
class Area;

/// A vehicle that waits there. Only one with a single seat is full, and passes gates, when a player is alone in it.
struct TakeVehicle {
  const char* id;
  Vector3 place;
  float turn = 0;
};
/// One after the other. With `seconds`, the time runs from the first one on.
struct PassGates {
  EntityForMT who;
  float seconds;
  std::vector<Vector3> places;
};
/// Those who attack everybody, and where they are met.
struct DefeatGang {
  int count;
  Vector3 place;
};

struct StoryStep {
  Words task;
  std::variant<TakeVehicle, PassGates, DefeatGang> what;
};

struct StoryMission {
  const char* id;     // what was done is stored by it
  const char* giver;  // who offers his missions in the order of the list
  int cash, experience;
  Words title, purpose, offer, thanks;
  std::vector<StoryStep> steps;
};

struct Giver {
  const char* name;  // how far his story is, is stored by it
  const char* outfit;
  Vector3 place;
};

/// As the story goes.
const std::vector<StoryMission>& StoryMissions();
const std::vector<Giver>& Givers();

/// Runs the missions of a scene.
void AddMissions();
/// Those who offer them.
void AddMissionBeacons();

/// Room for the giver's face, which is cut off at the left.
void AddGiverFace(Area& room, Ref<Image>& face);
/// Shows what a mission pays: money and experience.
void AddPay(const Area& area, Ref<Label>& money, Ref<Label>& experience);
