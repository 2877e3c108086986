#pragma once

#include <deque>
#include <functional>
#include <set>

#include "engine/core/Component.h"
#include "engine/physics/Layers.h"
#include "inventory/chests/ChestLedger.h"
#include "inventory/chests/ChestMessages.h"
#include "inventory/generation/ChanceTables.h"

class AudioClip;
class ChestPointController;
class Line;
class NetPlayer;
class NetView;
class PlayerBehavior;
class SettingsChest;
class Texture;
struct CallInfo;

/// A chest, or one that waits to be another.
struct PoolChest : Object {
  std::shared_ptr<BaseChest> chest;
  bool isFree = true;
};

/// Owns all chests of a match. Each game changes them only by messages that all games get in one order, and decides
/// for itself what a message does: so all decide alike, and of two who reach for one item the first has it.
class ChestController : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<ChestController> instance;
  static thread_local Event<int> OnPVPChestCreated;

  /// A test scene whose loot behaves as in a battle royale, from its first moment.
  bool rehearsesRoyale = false;
  bool isRehearsalEndless = false;  // but it never runs out, and nobody drops anything
  /// Players live on what they find, and drop it all when they die.
  static bool IsRoyaleLoot();
  /// A test scene whose chests never lose an item.
  static bool IsEndless();

  void Wake() override;
  void Start() override;

  // --- The chests (ChestController.cpp) ---
  /// None where it is gone.
  Ref<BaseChest> ChestOf(int id) const;
  std::vector<Ref<BaseChest>> Chests() const;
  /// On this game only. A chest that has the id already gets the items on top of its own.
  BaseChest& PutChestWithItems(const ChestInfo& info);
  /// The same, in the place of its own. Without any the chest is gone.
  void PutChestWithRefreshItem(const ChestInfo& info);
  /// The others never hear of it.
  BaseChest& PutLocalChestWithItems(TypeChest chestType, Vector3 position, const ItemList& items);
  void ReturnChestInPool(BaseChest& chest);
  void RemoveAllChestsFromScene();

  // --- From the room's seed, alike on all games (ChestControllerGeneration.cpp) ---
  Ref<SettingsChest> _settings;  // else "SettingsChest"
  ChanceTables chanceTables;
  std::vector<Ref<ChestPointController>> _listChestPointController;

  void GenerateAllChest();
  void GenerateChestFromSettings();
  /// By the chance tables instead, a few points in each frame.
  Routine GenerateAllChestIE();

  // --- What the local player does with them (ChestControllerCalls.cpp) ---
  /// `place` is that among the chest's items of the product.
  void TryGetItem(int idChest, const std::string& idProduct, int countAdd, int place = 0);
  /// Into a chest nearby, or else into a new one at that place.
  void PutDown(const ItemList& items, Vector3 place);
  void CreateChest(TypeChest chestType, Vector3 position, const ItemList& items,
                   const Quaternion& rotation = Quaternion::Identity);
  /// Those that nobody else has open come to the LootController, in a moment.
  void OpenNearChests();
  /// Tells what is in them now, and lets go of them.
  void SendChangeChest();
  bool FindAndGetItemInChest(const ItemPtr& item);

  void AskForItem(int idChest, const std::string& idProduct, int idPlayer, int count, double netTime,
                  const std::string& ticket, int place);
  void GetItemFromChest(int idChest, const std::string& idProduct, int idPlayer, int count, double netTime,
                        const std::string& ticket, int place);
  void AskToAddItems(int idChest, const std::string& jsonItems, const std::string& ticket, int idPlayer);
  void AddItemsToChest(int idChest, const std::string& jsonItems, const std::string& ticket);
  void CreateChestForItem(int idNet, TypeChest chestType, Vector3 position, Quaternion rotation,
                          const std::string& jsonItems, double netTime, const std::string& ticket,
                          const CallInfo& info);
  void SendPositionAndListItems(int id, TypeChest chestType, Vector3 position, Quaternion rotation,
                                const std::string& jsonItems, double netTime, const std::string& ticket);
  void TryOpenChests(int idPlayer, const std::vector<int32_t>& listChestsId);
  void OpenChests(int idPlayer, const std::vector<int32_t>& listChestsId);
  void CloseChests(int idPlayer, const std::vector<int32_t>& listChestsId);

  // --- Who comes late, or comes back (ChestControllerCatchUp.cpp) ---
  static constexpr double DELTA_TIME_FROM_RECONNECT = 10;                // seconds that are told in excess
  static constexpr std::size_t sizeOfEntry = 300, fullMessage = 50'000;  // in letters; the entry of an empty chest

  void GetInfoChestAfterReconnect(double timeReconnect, int idPlayer);
  void SendInfoChestAfterReconnect(const std::string& json, const CallInfo& info);

  // --- Chests that refill; their ids are those of their places (ChestControllerPVP.cpp) ---
  Ref<PVPChest> GetPVPChestWithID(int id) const;
  /// The master answers with all that there are.
  void AskForPVPChests();
  /// One that is there keeps its items.
  void PutPVPChestWithItems(const ChestInfo& info, bool isLocal);
  /// For all games.
  void CreatePVPChestForItem(int idNet, TypeChest chestType, Vector3 position, Quaternion rotation,
                             const std::string& items, double netTime, Team belongingToTeam);
  void RefreshPVPChestItems(int idNet, Vector3 position, const std::string& items, double netTime);

  void SendPositionsAndListItemsForPVPChest(int id, TypeChest chestType, Vector3 position, Quaternion rotation,
                                            const std::string& items, double netTime, Team belongingToTeam);
  void SendNewListItemsForPVPChest(int id, Vector3 position, const std::string& items, double netTime);
  void SendInfoPVPChestToNewPlayer(const std::string& jsonChestInfo);

  // --- What is seen of them (ChestControllerDisplay.cpp) ---
  LayerMask layersMaskChest = Layers::None;  // their models, and all that they stand on and behind
  LayerMask layersMaskItemPreview = Layers::None;
  std::vector<std::string> chestItemsPresetNames;  // pools of models for items that lie in the open
  std::vector<Ref<Texture>> itemGloss;             // by rarity
  Ref<Line> arrowLineForPickUpUI;
  Ref<AudioClip> soundPickUpItem;
  float chestUIDistance = 5, chestGraphicsDistance = 20, previewUIDistance = 3.5f, maxDistanceOpenChest = 10;
  float farthestOpenChest = 15;  // then he has left it; others know him a little behind
  float _angelToSeeLootPreview = 60;
  float _distanceUpdateListActualChests = 100, _distanceSteps = 15;

  std::vector<Ref<PoolChest>> listActualChests;  // not far from the viewer
  std::vector<Ref<BaseChest>> chestsNear;        // that he can reach into

  Ref<Texture> GetGlossTexture(RareType rarity) const;
  Vector3 GroundBelow(Vector3 position) const;
  std::vector<Ref<BaseChest>> FindNearChest() const;

 private:
  /// Stays when its chest is gone, for those who have not heard of that.
  struct ChestInfoNet {
    Ref<PoolChest> slot;
    double netTimeLastChange = 0;
  };
  struct OpenedChest {
    Ref<BaseChest> chest;
    std::string itemsAtOpening;
  };
  /// What a player has put into a chest, or laid as one.
  struct Laid {
    int player = 0;
    std::size_t letters = 0;
  };
  /// A part of what the master tells one who asks for all chests.
  struct Answer {
    int player = 0;
    std::string call, json;
  };
  enum class Knowledge {
    Current,
    Lost,      // messages are of no use: the master's answer will hold them
    Answered,  // but for those from here on, which wait for it
  };

  PoolChest& InstantiateChest(TypeChest chestType);
  PoolChest& SlotFor(int id, TypeChest chestType);
  void Place(PoolChest& slot, const ChestInfo& info);
  void UpdateInfo(int id);

  NetView& _netView() const;
  void AskForChest(const std::string& ticket);
  void AskForAllChests();
  Routine RepeatUnheard();
  void LayForPlayer(int number, TypeChest chestType, Vector3 position, Quaternion rotation,
                    const std::string& jsonItems, const std::string& ticket);
  bool NoteLaid(int player, int idChest, std::size_t letters);
  void LayChest(TypeChest chestType, Vector3 position, Quaternion rotation, const std::string& jsonItems,
                const std::string& ticket);
  std::vector<int32_t> WithinReach(int idPlayer, std::vector<int32_t> ids) const;
  Routine ReleaseWhatWasLeft();
  void OnMasterChanged(NetPlayer&);
  void DestroyPlayer(NetPlayer& player);
  void Release(BaseChest& chest);

  void InOrder(std::function<void()> apply);
  void ReconnectChest();
  void AwaitAnswer();
  Routine AskAgain();
  void SendCatchUp(double since, int idPlayer);
  static std::size_t SizeOf(const ChestInfo& chest);
  Routine SendAnswers();
  void ApplyChange(const ChestStructForJSON& body, int sender);
  void ApplyCatchUp(const ChestStructForJSON& body);
  void FinishCatchUp();
  void SettleHandOvers();

  void HandleConnectedPlayer(PlayerBehavior& connectedPlayer);
  Routine TellNewcomer(int idPlayer);
  Routine SendCreatedPVPChests(int idPlayer);
  void TakeFromMaster(const std::vector<ChestInfo>& chests);
  bool IsLatestWord(int id, double netTime);
  void NoteWord(int id, double netTime);

  Routine ManageChestGraphics();
  void UpdateListActualChests(Vector3 viewer);
  void ShowChest(BaseChest& chest, const PlayerBehavior& viewer) const;
  bool IsInSight(const SceneObject& target, LayerMask layers) const;
  Ref<LootPreviewItem> FindLookedAtPreview(const PlayerBehavior& viewer) const;

  std::vector<std::unique_ptr<PoolChest>> _listAllChests;
  std::map<int, ChestInfoNet> _dictionatyChest;
  int currentID = 0;
  bool _forceRefreshActualChests = true;
  Vector3 _listedAround;

  std::vector<OpenedChest> listOpenedChest;
  ItemTally _tallyAtOpening;
  ChestLedger _ledger;
  Knowledge _knowledge = Knowledge::Answered;
  std::vector<std::function<void()>> _waitingMessages;
  double _lastHeard = 0;  // up to then this game missed nothing
  RoutineHandle _askingAgain;
  std::multimap<int, Laid> _laid;    // by the ids of chests, as long as they are there; as the master knows it
  std::map<int, double> _answered;   // when this game, as the master, told a player of the chests
  std::deque<Answer> _answers;       // that wait to be sent
  std::map<int, double> _lastWords;  // when the last was said of a chest that refills
  std::set<std::string> _onTheWay;   // tickets of what this game, as the master, has let others take or add
  RoutineHandle _answering;
  double _answersUntil = 0;  // by game time, at the pace that the services allow
};
