#pragma once

#include <vector>

#include "backend/bundles/BuiltContent.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/teams/TeamController.h"

/// Characters in an arena who follow one stick. All are played here: a copy of somebody else's costs less.
struct Crowd {
  explicit Crowd(const char* arena = "pvp1_island", int count = 20) {
    BuiltContent::MountAll();
    SceneObject::Create("catalogue").Add<ProductConfig>();
    settings::SetOfflineMode(true);
    Scenes::Load(arena);
    Frame::Step(1 / 60.0f);

    GameController& match = *GameController::instance;
    // They share one player's number, by which it would find all of them on one side, and draw the teams again and
    // again.
    const Ref<TeamController> teams = TeamController::OfMatch();
    if (teams) teams->StopAllRoutines();
    stick = SceneObject::Create("stick").Add<ParaboloidJoystickUI>();
    for (int i = 0; i < count; ++i) {
      SceneObject& person = Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity);
      match.myPlayer = person;
      match.playerScript = players.emplace_back(person.Find<PlayerBehavior>());
      Frame::Step(1 / 60.0f);
      person.Find<ThirdPersonController>()->joyScript = stick;
      if (teams) teams->UpdateTeamPlayer(*match.playerScript, i % 2 == 0 ? Team::One : Team::Two);
      match.playerScript->FirstSpawn(0);
    }
    for (int i = 0; i < 120; ++i) Frame::Step(1 / 60.0f);
  }

  Ref<ParaboloidJoystickUI> stick;
  std::vector<Ref<PlayerBehavior>> players;
};
