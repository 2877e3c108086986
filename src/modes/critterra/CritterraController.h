#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/network/NetPlayer.h"
#include "match/rounds/MatchResultParams.h"
#include "modes/Carrying.h"

class AudioSource;
class CritterraBehaviour;
class DocStantion;
class PlayerBehavior;

/// What a hunt remembers for one round. All games keep it alike by the master's calls.
struct CritterraRound {
  static constexpr int nobody = -1;
  struct Carrier {
    std::string_view creature;
    int player = nobody;  // his number in the room
    Carrying way{};
  };

  /// Also the names of the creatures' templates and icons. Whoever looks for one goes through them in this order.
  std::array<Carrier, 10> carriers{{{"Mossling"},
                                    {"Glimbug"},
                                    {"Fluttrex"},
                                    {"Emberkit"},
                                    {"Vixie"},
                                    {"Zappik"},
                                    {"Flitwing"},
                                    {"Shellpup"},
                                    {"Tadswirl"},
                                    {"Scuttlet"}}};
  std::vector<std::string> _redTeamCapturedCritterra, _blueTeamCapturedCritterra;  // in the order of delivery
  bool hasCritterra = false;                                                       // the player here carries one
  bool showEndWindow = false;                                                      // the master has named the winner
};

/// The hunt for creatures. The master lets them out one after the other, and says who has caught and delivered one.
/// What a new master needs for that is in the room.
class CritterraController : public Component, public CritterraRound {
 public:
  struct Critterra {
    std::string nameCritterra;
    Ref<SceneObject> go;  // as it is shown at a dock
  };

  static constexpr int maxCritterrasForWin = 5;
  static constexpr float timeSpawnCritterra = 30;  // seconds from one to the next
  static constexpr float timeRound = 300;
  static constexpr int maxCountCritterraOnScene = 2;

  static thread_local Ref<CritterraController> instance;
  static thread_local Event<> MeCatchCritterra, MeDropCritterra;

  std::vector<Critterra> _listCritterras;
  std::vector<SpawnPoint> pointSpawnCritterra;
  Ref<DocStantion> _redDocStantion, _blueDocStantion;
  Ref<AudioSource> _audioCaughtCritterra;
  Color _ourTeamColor, _enemyTeamColor;
  std::string keyPoolParticle = "critterra_pick_up";

  std::vector<Ref<CritterraBehaviour>> actualCritterras;  // those that run free
  TDMResult winnerTeam = TDMResult::None;                 // of the last round, for the player here

  // --- A round ---
  void StartGame();
  void EndGame();
  /// This player has become the master.
  void SwitchMaster();

  // --- What the player here does ---
  /// Whether the collider is his, and he can take and hand in: not from a vehicle.
  static bool IsMyHand(const Collider& collider);
  void TryCatckCritterra(const std::string& name);
  void DropCritterraInDocStantion(NetTeam dock);

  // --- Who comes and goes ---
  /// Until he is told: the one who was asked may have lost his link.
  void GetInfoFromMaster(const PlayerBehavior& player);
  /// The master tells that player how things stand.
  void ConnectNewPlayer(int player);
  /// Whoever leads lets free what he has carried.
  void DropCritterraFromPlayer(const PlayerBehavior& player);
  /// His character goes.
  void ForgetPlayer(const PlayerBehavior& player);

  // --- What the creatures tell ---
  void AddCreature(CritterraBehaviour& creature);
  void ShowCapturedCritterraParticle(Vector3 place);
  /// The rows of icons.
  void UpdateInterface();

  void Wake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;

  // --- Calls; CritterraCalls.cpp ---
  void CritterraCaught(const std::string& name, int player);
  void PlayerCatchCritterra(const std::string& name, int player);
  void SendMasterCapturedCritterra(NetTeam dock, int player, const std::string& name);
  void CapturedCritterra(NetTeam dock, int player, const std::string& name);
  void SwitchInterface(int player, bool isShown, const std::string& name);
  void SendInfo(const std::string& carriers, const std::string& red, const std::string& blue);
  void EndCritterraRound(NetTeam winner);

 private:
  Routine AskMaster(int player);

  // --- Letting them out ---
  void GenerateListCritterrasAndPoints();
  Routine CheckTimeSpawn();
  void SpawnNextCritterra();
  bool IsTaken(const std::string& name) const;
  bool IsFree(const std::string& name) const;

  // --- Who has what ---
  Carrier* FindCarrier(std::string_view creature);
  Carrier* CarriedBy(int player);
  void FreeDropped();
  void RemoveDoubles();
  const SpawnPoint& BurrowFarFrom(Vector3 place) const;
  const Ref<DocStantion>& DockOf(NetTeam team) const;
  std::vector<std::string>& CapturedBy(NetTeam team);
  void Display(NetTeam team, const std::string& name);
  bool MayAsk();
  void SetCarrying(bool isCarrying);

  void IncreaseScore(NetTeam team, int value);
  void Check();

  // --- What is seen ---
  void FollowTeam(PlayerBehavior& player);
  void ShowCarrier(PlayerBehavior& player);
  void ShowCarriers();
  void UpdateColorObjects();
  void ShowPointerOnDocStantion(bool isShown);
  Routine PushToPool(Ref<SceneObject> effect);

  double _nextRequest = 0;
  RoutineHandle _askingMaster;
};
