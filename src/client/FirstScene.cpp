/*
 * Turns the player's wishes into the first scene to load. With neither scene nor room the game
 * starts as usual; otherwise the wishes are checked, and matches and the lobby go by way of the
 * services.
 */
#include "client/FirstScene.h"

#include "backend/bundles/BuiltContent.h"
#include "client/DirectMatch.h"
#include "client/Options.h"
#include "engine/core/Scenes.h"

void OpenFirstScene(const std::string& wantedScene, const std::string& room, TypeGame mode) {
  if (wantedScene.empty() && room.empty()) {
    BuiltContent::MountStart();
    Scenes::Load("FirstLoading");
    return;
  }
  BuiltContent::MountAll();
  // A room without a scene is played on this map.
  const std::string scene = wantedScene.empty() ? "pvp1_island" : wantedScene;
  if (!Scenes::IsKnown(scene)) throw WrongOption("There is no scene \"" + scene + "\".");
  const bool isMap = DirectMatch::IsMap(scene);
  if (!isMap && !room.empty()) throw WrongOption("No match is played in the scene \"" + scene + "\".");
  const bool needsServices = isMap || scene == DirectMatch::lobby;
  // Comes after the checks, so a wrong option leaves no lasting object behind.
  if (needsServices) DirectMatch::Enter(room, scene, mode);
  Scenes::Load(needsServices ? DirectMatch::firstScene : scene);
}
