/*
 * Keeps two kinds of limits: amounts that are held until the last copy of a share goes, and rates
 * that recover with time.
 */
#include "services/Budgets.h"

#include <algorithm>

#include "engine/text/Text.h"

std::shared_ptr<Budget> Budget::Make(const char* what, std::size_t limit, std::shared_ptr<Budget> within) {
  auto budget = std::make_shared<Budget>();
  budget->_what = what;
  budget->_limit = limit;
  budget->_within = std::move(within);
  return budget;
}

Budget::Share Budget::Take(std::size_t amount) {
  if (_used + amount > _limit) throw OverBudget(Join("the game has more ", _what, " than any match needs"));
  // Taken first, so that nothing has changed here if it throws. The deleter keeps it until this
  // share goes.
  Share outer = _within ? _within->Take(amount) : nullptr;
  _used += amount;
  return Share(new std::size_t(amount), [self = shared_from_this(), outer](const std::size_t* share) {
    self->_used -= *share;
    delete share;
  });
}

void Allowance::Spend(double amount, double now) {
  if (!TrySpend(amount, now)) throw OverBudget(Join("the game sends more ", _what, " than any match needs"));
}

bool Allowance::TrySpend(double amount, double now) {
  _wholeAt = std::min(_wholeAt, now + _secondsAtOnce);  // the clock may have been ahead
  // At 10 a second for 10 s, 50 costs 5 s: two fit at once, a third is refused.
  const double wholeAt = std::max(_wholeAt, now) + amount / _perSecond;
  if (wholeAt > now + _secondsAtOnce) return false;
  _wholeAt = wholeAt;
  return true;
}
