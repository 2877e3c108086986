/*
 * Keeps one sorted list of components for each callback of a step or frame and calls them in turn.
 * Add and Remove mainly flip a flag: additions join when the next round begins, and removed
 * entries are skipped until Purge drops them. So a running round never sees its list change. Pause
 * and scene loading are rare and search the scenes instead.
 */
#include "engine/core/Callbacks.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/core/Failures.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Class.h"

namespace {

struct Entry {
  int order;
  int age;
  Component* component;
  auto operator<=>(const Entry& o) const { return std::pair(order, age) <=> std::pair(o.order, o.age); }
  bool operator==(const Entry& o) const { return component == o.component; }
};

struct List {
  std::vector<Entry> entries;
  std::vector<Entry> added;  // join at the beginning of the next round
};

constexpr int perFrameLists = 3;
thread_local std::array<List, perFrameLists> lists;
thread_local bool hasRemoved = false;

void TakeInAdded(List& list) {
  if (list.added.empty()) return;
  std::ranges::sort(list.added);
  // Both halves are sorted, so a merge suffices and the old entries need no new sort.
  const auto middle = list.entries.insert(list.entries.end(), list.added.begin(), list.added.end());
  std::inplace_merge(list.entries.begin(), middle, list.entries.end());
  list.added.clear();
}

}  // namespace

void Callbacks::Add(Component& c) {
  c._isCalled = true;
  // Removed and added again before a purge, it still has its entries; the flag alone revives them,
  // and no duplicates arise.
  if (c._isListed) return;
  const Class& type = c.GetClass();
  for (int i = 0; i < perFrameLists; ++i)
    if (type.Has(static_cast<Callback>(i))) {
      lists[i].added.push_back({type.wakeOrder, c.InstanceNumber(), &c});
      c._isListed = true;
    }
}

void Callbacks::Remove(Component& c) {
  c._isCalled = false;
  hasRemoved |= c._isListed;
}

// Not to be called inside a round, as erasing would shift the positions that Run counts by.
void Callbacks::Purge() {
  if (!std::exchange(hasRemoved, false)) return;
  std::vector<Component*> removed;
  for (List& list : lists)
    for (auto* entries : {&list.entries, &list.added})
      std::erase_if(*entries, [&](const Entry& e) {
        // It was added again since its removal and stays.
        if (e.component->_isCalled) return false;
        removed.push_back(e.component);
        return true;
      });
  // Only after all lists are swept, since a component may stand in several of them.
  for (Component* c : removed) c->_isListed = false;
}

template <void (Component::*Function)()>
void Callbacks::Run(Callback callback, const char* name) {
  List& list = lists[static_cast<int>(callback)];
  TakeInAdded(list);
  // One try block around the loop, entered again behind the component that failed.
  for (std::size_t i = 0; i < list.entries.size(); ++i) {
    try {
      for (; i < list.entries.size(); ++i) {
        Component& c = *list.entries[i].component;
        // Asked just before the call, so a component that was removed earlier in this round is
        // left alone.
        if (c._isCalled) (c.*Function)();
      }
    } catch (...) {
      Failures::ReportCaught({list.entries[i].component, name});
    }
  }
}

void Callbacks::PhysicsStep() { Run<&Component::PhysicsStep>(Callback::PhysicsStep, "PhysicsStep"); }
void Callbacks::Update() { Run<&Component::Update>(Callback::Update, "Update"); }
void Callbacks::LateUpdate() { Run<&Component::LateUpdate>(Callback::LateUpdate, "LateUpdate"); }

void Callbacks::Pause(bool isPaused) {
  for (const auto& c : Scenes::FindAll<Component>())
    if (c && c->IsActive() && c->GetClass().Has(Callback::Pause))
      Contain({c.Get(), "OnPause"}, [&] { c->OnPause(isPaused); });
}

void Callbacks::SceneLoaded(const std::string& activeScene) {
  for (const auto& c : Scenes::FindAll<Component>())
    if (c && c->IsActive() && c->GetClass().Has(Callback::SceneLoaded))
      Contain({c.Get(), "OnSceneLoaded"}, [&] { c->OnSceneLoaded(activeScene); });
}
