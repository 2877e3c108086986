/*
 * Keeps the grenades and mines a player has laid, in two lists ordered from oldest to newest, and
 * removes charges stuck to him. Both lists share the same templates for adding, removing and
 * setting off, but adding or removing a mine leaves the detonator button alone. Charges leave
 * their list before they blow up, so a removal made during the blast cannot upset a running loop.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Network.h"
#include "hud/Showing.h"
#include "hud/windows/WalkWindow.h"
#include "weapons/explosives/StickyCharges.h"

namespace {

template <typename Charge>
void AddLaidCharge(std::vector<Ref<Charge>>& laid, Charge& charge) {
  constexpr std::size_t most = 10;
  laid.push_back(charge);
  if (laid.size() <= most) return;
  // Copied before the erase destroys the front element; an eleventh charge thus leaves ten listed
  // and blows up the first.
  const Ref<Charge> oldest = laid.front();
  laid.erase(laid.begin());
  if (oldest) oldest->BlowUp();
}

template <typename Charge>
void RemoveLaidCharge(std::vector<Ref<Charge>>& laid, const Charge& charge) {
  // Empty references go too, so they stop counting towards the limit of ten.
  std::erase_if(laid, [&](const Ref<Charge>& other) { return !other || other.Get() == &charge; });
}

template <typename Charge>
void SetOffLaidCharges(std::vector<Ref<Charge>>& laid) {
  for (const Ref<Charge>& charge : std::exchange(laid, {}))
    if (charge) charge->BlowUp();
}

}  // namespace

// --- Those that he has laid ---

void PlayerBehavior::AddDentonatorGrenadeToList(OnChargeExplosionWidhDetonator& addGrenade) {
  AddLaidCharge(listDetonatorGrenade, addGrenade);
  ShowButDetonator();
}

void PlayerBehavior::RemoveGrenadeFromList(const OnChargeExplosionWidhDetonator& removeGrenade) {
  RemoveLaidCharge(listDetonatorGrenade, removeGrenade);
  HideButDetonatorIsEmptyList();
}

void PlayerBehavior::ExplosionAllGrenade() {
  SetOffLaidCharges(listDetonatorGrenade);
  HideButDetonator();
}

// Clears the mines as well as the grenades, destroying them over the network without calling
// BlowUp.
void PlayerBehavior::RemoveAllGrenade() {
  for (const auto& charge : std::exchange(listDetonatorGrenade, {}))
    if (charge) Network::Destroy(charge->object);
  for (const auto& mine : std::exchange(listDetonatorMine, {}))
    if (mine) Network::Destroy(mine->object);
  HideButDetonator();
}

void PlayerBehavior::AddDetonatorMineToList(OnChargeMine& addMine) { AddLaidCharge(listDetonatorMine, addMine); }

void PlayerBehavior::RemoveExplosionMine(const OnChargeMine& removeMine) {
  RemoveLaidCharge(listDetonatorMine, removeMine);
}

void PlayerBehavior::ExplosionAllMine() { SetOffLaidCharges(listDetonatorMine); }

// --- The detonator ---

void PlayerBehavior::ShowButDetonator() const {
  if (HaveLaidC4() && WalkWindow::instance) SetShown(WalkWindow::instance->butDetonator, true);
}

void PlayerBehavior::HideButDetonator() const {
  if (WalkWindow::instance) SetShown(WalkWindow::instance->butDetonator, false);
}

void PlayerBehavior::HideButDetonatorIsEmptyList() const {
  if (!HaveLaidC4()) HideButDetonator();
}

// --- Those that stick to him ---

void PlayerBehavior::DeactivateAllChargesOnline() {
  DeactivateAllCharges();
  RPC("DeactivateAllCharges", To::Others);
}

// Each machine destroys only the charges it owns, which is why DeactivateAllChargesOnline also
// calls this on the others.
void PlayerBehavior::DeactivateAllCharges() {
  for (const auto& charge : object.FindAllBelow<OnChargeExplosion>(Among::All))
    if (charge->isMine()) Network::Destroy(charge->object);
}
