/*
 * Works out from the server's clock whether today is a threefold day and raises EventX3Updated
 * when the answer changes. Apart from that, ShowNext draws pop-ups at random from promoList
 * without repeating one, and refills the list from AllPromos once it is empty. Conditions are
 * tested at the refill, not when a pop-up's turn comes.
 */
#include "store/offers/EventX3Manager.h"

#include <algorithm>
#include <utility>

#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "lobby/controllerMenu.h"
#include "store/adverts/PromoActionManager.h"
#include "store/offers/X3AndBonusInMenu.h"

DESCRIBE(EventX3Manager, Component) {}

thread_local Ref<EventX3Manager> EventX3Manager::Instance;
thread_local Event<> EventX3Manager::EventX3Updated;

static constexpr int64_t day = 86'400;

void EventX3Manager::Start() {
  // The first one stays; a later one destroys its own object and leaves Instance alone.
  if (Instance) return Destroy(object);
  Instance = this;
}

/// While the clock is unknown, as after each pause, the day stays what it was.
void EventX3Manager::Update() {
  const JSONManager& clock = JSONManager::Instance();
  if (!clock.ServerTimeLoad()) return;
  // Whole days are counted and the odd ones are threefold: 86,400 to 172,799 is day 1 and counts,
  // while 172,800 begins day 2 and does not.
  const bool isThreefold = clock.GetServerTime() / day % 2 == 1;
  // The new state is stored before the event is raised, so listeners already read it from
  // IsEventX3Active.
  if (std::exchange(_eventX3Active, isThreefold) != isThreefold) EventX3Updated();
}

int64_t EventX3Manager::CurrentUnixTime() { return Clock::DeviceTime(); }

int64_t EventX3Manager::EventX3RemainedTime() const {
  // At 90,000 seconds the day is 3,600 old, which leaves 82,800.
  return _eventX3Active ? day - JSONManager::Instance().GetServerTime() % day : 0;
}

std::vector<EventX3Manager::Action> EventX3Manager::AllPromos() const {
  const auto start = [](Routine (X3AndBonusInMenu::*promo)()) {
    return [promo] {
      // The menu is looked up when the action runs, since the action may wait in promoList for a
      // later call. Without a menu it does nothing.
      if (const auto& menu = X3AndBonusInMenu::instance) menu->StartRoutine((menu.Get()->*promo)());
    };
  };
  std::vector<Action> promos;
  if (PromoActionManager::ReplacePereliv.enabled) promos.emplace_back(start(&X3AndBonusInMenu::ShowPromo));
  if (_eventX3Active) promos.emplace_back(start(&X3AndBonusInMenu::ShowX3));
  if (PromoActionManager::NewUser(PromoActionManager::videoAd.newUserStatusHours))
    promos.emplace_back(&controllerMenu::ShowRateUs);
  return promos;
}

void EventX3Manager::ShowNext() {
  if (promoList.empty()) promoList = AllPromos();
  if (promoList.empty()) return;
  const auto chosen = promoList.begin() + Random::Shared().Range(0, static_cast<int>(promoList.size()));
  // Copied first, because erasing destroys the entry that the iterator points to.
  const Action show = *chosen;
  promoList.erase(chosen);
  show();
}
