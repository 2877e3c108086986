#include "engine/core/Object.h"

#include <stdexcept>
#include <string>
#include <typeinfo>

#include "engine/core/Class.h"
#include "engine/core/Ref.h"

namespace {
thread_local int lastInstanceNumber = 0;
}

Object::Object() : _life(new Life{this, nullptr, 1}), _instanceNumber(++lastInstanceNumber) {}

Object::~Object() {
  EndLife();
  if (--_life->references == 0) delete _life;
}

const Class& Object::GetClass() const {
  if (!_class) _class = &Class::Of(typeid(*this));
  return *_class;
}

void ThrowFollowedNone(const char* function) {
  // "… Ref<T>::Target() const [with T = Door]"
  const std::string_view text(function);
  const auto start = text.rfind("T = ") + 4;
  throw std::runtime_error("followed a reference to a " + std::string(text.substr(start, text.rfind(']') - start)) +
                           " that is none");
}
