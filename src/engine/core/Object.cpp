#include "engine/core/Object.h"

#include <stdexcept>
#include <string>
#include <typeinfo>

#include "engine/core/Event.h"
#include "engine/core/content/Class.h"

namespace {
thread_local int lastInstanceNumber = 0;
thread_local int subscriptions = 0;
}  // namespace

void Object::EndLife() {
  _life->object = nullptr;
  subscriptions -= std::exchange(_life->subscriptions, 0);
}

int SubscriptionCount() { return subscriptions; }

void Subscriber::Count(int change) {
  if (!*this) return;
  Get()->_life->subscriptions += change;
  subscriptions += change;
}

Object::Object() : _life(new Life{.object = this, .references = 1}), _instanceNumber(++lastInstanceNumber) {}

Object::~Object() {
  EndLife();
  if (--_life->references == 0) delete _life;
}

const Class& Object::FindClass() const { return *(_class = &Class::Of(typeid(*this))); }

void ThrowFollowedNone(const char* function) {
  // "… Ref<T>::Target() const [with T = Door]"
  const std::string_view text(function);
  const auto start = text.rfind("T = ") + 4;
  throw std::runtime_error("followed a reference to a " + std::string(text.substr(start, text.rfind(']') - start)) +
                           " that is none");
}
