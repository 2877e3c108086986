#include "engine/core/Destroy.h"

#include <algorithm>

#include "engine/core/Activation.h"
#include "engine/core/Callbacks.h"
#include "engine/core/Clock.h"
#include "engine/core/DelayedCalls.h"
#include "engine/core/Failures.h"
#include "engine/core/content/Resources.h"

namespace {

struct Timed {
  Ref<Object> target;
  double due;
};

struct DestroyState {
  std::vector<std::unique_ptr<Object>> dying;  // out of the tree, their handlers still due
  // Their handlers have run, but some function of theirs may still be under way: freed once the frame has left them.
  std::vector<std::unique_ptr<Object>> dead;
  std::vector<Timed> timed;
};
thread_local DestroyState destroy;

}  // namespace

void Destroy(const Ref<Object>& target) {
  if (!target) return;
  if (auto taken = Destruction::TakeOut(*target)) destroy.dying.push_back(std::move(taken));
}

void Destroy(const Ref<Object>& target, float delay) { destroy.timed.push_back({target, Clock::GameTime() + delay}); }

void DestroyNow(const Ref<Object>& target) {
  if (!target) return;
  std::unique_ptr<Object> taken = Destruction::TakeOut(*target);
  if (!taken) {  // asked for before, to be carried out later: now is later
    const auto asked = std::ranges::find(destroy.dying, target.Get(), [](const auto& d) { return d.get(); });
    if (asked == destroy.dying.end()) return;
    taken = std::move(*asked);
  }
  Object& object = *taken;
  destroy.dead.push_back(std::move(taken));
  Destruction::Finish(object);
}

template <typename Function>
void Destruction::ForEach(SceneObject& root, Function function) {
  // By position: last callbacks may add more.
  for (std::size_t i = 0; i < root._components.size(); ++i) function(*root._components[i]);
  for (std::size_t i = 0; i < root._children.size(); ++i) ForEach(*root._children[i], function);
  if constexpr (std::is_invocable_v<Function, SceneObject&>) function(root);
}

std::unique_ptr<Object> Destruction::TakeOut(Object& target) {
  if (auto* object = dynamic_cast<SceneObject*>(&target)) {
    if (!object->_isDying && object->ChildCount() > 0) object->Send("OnBeforeDestroy");
    if (object->_isDying) return nullptr;
    struct {
      void operator()(Component& c) const { Silence(c); }
      void operator()(SceneObject& o) const { o._isDying = true; }
    } mark;
    ForEach(*object, mark);
    return object->TakeOut();
  }
  if (auto* component = dynamic_cast<Component*>(&target)) {
    if (component->_isDying) return nullptr;
    Silence(*component);
    auto& all = component->object._components;
    const auto place = std::ranges::find(all, component, [](const auto& c) { return c.get(); });
    std::unique_ptr<Object> taken = std::move(*place);
    all.erase(place);
    return taken;
  }
  return Resources::Release(target);
}

void Destruction::Silence(Component& component) {
  component._isDying = true;
  Callbacks::Remove(component);
  component.StopAllRoutines();
  component.CancelAllCalls();
}

void Destruction::Finish(Object& target) {
  const auto end = [](Component& c) {
    if (std::exchange(c._hasWoken, false)) Contain({&c, "OnDestroy"}, [&] { c.OnDestroy(); });
  };
  if (auto* object = dynamic_cast<SceneObject*>(&target)) {
    ForEach(*object, [](Component& c) { Activation::Settle(c); });
    ForEach(*object, end);
    ForEach(*object, [](Object& o) { o.EndLife(); });
  } else {
    if (auto* component = dynamic_cast<Component*>(&target)) {
      Activation::Settle(*component);
      end(*component);
    }
    target.EndLife();
  }
}

void Destruction::Step() {
  const auto isDue = [](const Timed& t) { return t.due <= Clock::GameTime(); };
  for (std::size_t i = 0; i < destroy.timed.size(); ++i)
    if (isDue(destroy.timed[i])) Destroy(Ref<Object>(destroy.timed[i].target));
  std::erase_if(destroy.timed, isDue);

  FinishAll();
  Callbacks::Purge();
  while (!destroy.dead.empty()) std::exchange(destroy.dead, {}).clear();
}

void Destruction::FinishAll() {
  // By position: last callbacks may destroy more.
  for (std::size_t i = 0; i < destroy.dying.size(); ++i) {
    std::unique_ptr<Object> taken = std::move(destroy.dying[i]);
    if (!taken) continue;  // DestroyNow was quicker
    Object& target = *taken;
    destroy.dead.push_back(std::move(taken));
    Finish(target);
  }
  destroy.dying.clear();
}
