#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "buffs/kinds/BuffApplyer.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"

class ItemBase;
class ItemConsumableCooldown;
class PlayerBehavior;

/// How hits slow their targets.
struct SpeedNegativeParameters {
  float value = 0;  // per cent, with a sign
  float duration = 0;
};

/// All buffs of the local player: those of what he carries, and sets that last as long as the countdown of their id.
/// Every question asks the triggers of the buffs concerned, and may spend them.
class PlayerBuffManager : public Component {
 public:
  static thread_local Event<> OnRefreshBuffs;  // the answers may have changed
  static thread_local Event<> OnNewKill;       // another player has died

  static constexpr std::string_view posionInc = "posion";  // marks a death by poison
  static constexpr std::string_view posionLoc = "Common/Kill_Poison", posionTexture = "Kill_Poison";
  static constexpr std::string_view zombieRegenerationIcon = "ZombieRegen";
  static constexpr std::string_view nameIconBuffZombiePoisoning = "Bleeding";
  static constexpr std::string_view nameIconBuffZombieBonuse = "ZombieGrupBuff";
  static constexpr std::string_view nameIconBuffSpeedNegative = "slow";

  Ref<PlayerBehavior> pBehavior;

  // --- Sets by id; one that exists keeps its buffs ---
  /// Its time begins anew, or grows. Says whether the set is new. Without an icon it has no bar.
  bool AddBuff(const std::string& id, const BuffList& listBuffs, float timeToApplication, bool rewriteTimer,
               bool showTimer, bool isProduct, std::string_view nameIcon);
  /// Its time grows.
  void AddBoost(const std::string& id, const BuffList& listBuffs, float timeToApplication, std::string_view nameIcon,
                std::function<void()> onComlete, std::function<void()> onRemove);
  /// Without `needHideUi` countdown and bar go on.
  void RemoveBoost(const std::string& uId, bool needHideUi = true);

  // --- Questions ---
  /// What the buffs of a kind add to a value.
  float GetBuff(BuffType buffType, float value) const;
  std::vector<EffectiveDistanceSettings> GetBuff(BuffType buffType) const;
  /// The sum of their main values.
  float GetBuffValueUnApply(BuffType buffType) const;
  /// What the sets by id that slow the player add to his speed.
  float GetProcentSpeedNegative(float value) const;
  SpeedNegativeParameters GetProcentSpeedNegativeThrow() const;
  /// From what he burns himself,
  std::vector<BleedingOrRegenerationParameters> GetParametersBleedingBuffOnId() const;
  /// and with what his hits poison.
  std::vector<BleedingOrRegenerationParameters> GetParametersBleedingBuffOnItem() const;
  void UpdatePropsBuff(BuffType buffType) const;
  BuffType FindBuffOnIdTrigger(const std::string& uId) const;

  void ClearDictionaryBuffs() { buffsOnPlayer.clear(); }
  /// Those of items.
  void ResetTriggersOnBuffs();
  /// What is left of them when the connection is lost goes on once the player is back.
  void SetReconnetParameters(float timeBlinding, float timeStun);
  void UseReconnetParameters();

  void Start() override;

 private:
  enum class Sets : uint8_t { Items, Ids, Both };

  void FollowInventory();
  void TakeUpInventory();
  void AddBuffsInStored(const std::shared_ptr<ItemBase>& item);
  void AddBuffs(const std::shared_ptr<ItemBase>& item);
  void RemoveBuffs(const std::shared_ptr<ItemBase>& item);
  bool Store(const std::string& id, const BuffList& listBuffs);
  void Renew(const std::string& id);
  void UseBoost(const ItemConsumableCooldown& item);
  void IncludeKillTimers();
  static void ResetTriggerByRemoveBuffs(const BuffList& listBuffs);
  static void ClearPlayerPropBuffs();

  /// All of them without a type.
  BuffList FindBuffs(std::optional<BuffType> buffType, Sets from = Sets::Both) const;
  BuffList Usable(BuffType buffType, Sets from = Sets::Both) const;
  bool CheckCanUse(const BuffApplyerBase& buff) const;
  std::vector<BleedingOrRegenerationParameters> Bleedings(Sets from) const;

  std::vector<std::shared_ptr<ItemBase>> buffsOnPlayer;
  std::map<std::string, BuffList> buffsOnPlayerUid;
  float _timeBlindingReconnect = 0, _timeStunReconnect = 0;
};
