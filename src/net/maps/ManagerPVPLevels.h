#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/network/Lobby.h"
#include "foundation/TypeGame.h"
#include "net/maps/MatchSettings.h"

class Texture;

/// A game type with its maps.
struct SceneInfo {
  TypeGame type{};
  float weight = 0;  // its chance among the others
  std::vector<Ref<MatchSettings>> settings;

  bool ContainsMapWithBoiler(int boiler) const;
};

/// A map as the choice of maps shows it.
struct LevelsInfo {
  std::string nameLevel;
  std::string nameScene;
  std::string nameTextureForButton;
  int placeInScroll = 0;
  TypeGame modeGame = TypeGame::deathmath;

  std::string localizedName() const;
  /// That, or nameLevel where there is none.
  std::string ShownName() const;
  /// Its own picture, else the card of its scene.
  Ref<Texture> Preview() const;
};

NAMED_ENUM(MapPopularity, Few = 0, Many = 1, Plenty = 2, Lots = 3);

struct MapPopularitySetting {
  int maxPercent = 0;
  std::string message;
  MapPopularity popularity{};
};

/// All maps that are played online, by game type. There for the whole run.
class ManagerPVPLevels : public Component {
 public:
  static thread_local Ref<ManagerPVPLevels> instance;

  std::vector<SceneInfo> listSceneName;
  std::vector<LevelsInfo> levels;
  std::vector<MapPopularitySetting> mapPopularitySettings;
  std::vector<RoomEntry> roomList;

  void Wake() override;
  void Start() override;

  /// None for an unknown type or map.
  Ref<MatchSettings> GetMatchSettings(TypeGame typeGame, std::string_view nameScene) const;
  /// Of what the room plays.
  static Ref<MatchSettings> MatchSettingsOfRoom();
  /// None for an unknown type.
  std::optional<std::vector<std::string>> GetNameScenes(TypeGame typeGame) const;
  /// One that the player may play and has the content of; the city if there is none.
  std::string GetRandomScene(TypeGame game) const;
  /// One that the player may play; the city if there is none.
  std::string GetRandomSceneWithBoiler(TypeGame game, int boiler) const;
  /// By weight, among the types that have a map for the band; `none` if there is none.
  TypeGame GetRandomMode(int boiler) const;
  /// Whether it ever is that one.
  bool IsDrawn(TypeGame type) const;

  /// None for an unknown scene.
  const LevelsInfo* GetLevelInfo(std::string_view nameScene) const;
  /// The nearest one for an index out of range; none without any level.
  const LevelsInfo* GetLevelInfo(int index) const;
  std::string GetNameLevelByNameScene(std::string_view nameScene) const;
  std::string GetRandomLevel() const;

  void InitRoomList();
  MapPopularity CheckMapPopularity(const LevelsInfo& level) const;
  std::string CheckMapPopularityMessage(MapPopularity popularity) const;

 private:
  const SceneInfo* Find(TypeGame type) const;
  std::vector<std::string> ScenesForPlayer(TypeGame game) const;
};
