/*
 * Builds a console from two tables and the authored commands, and writes back what was changed in
 * it. Start makes the widgets, OnEnable fills them with the present values, and Apply stores the
 * changed ones and fills them again. Everything here depends on Tools::areOpen: without it the
 * console and its button destroy themselves. DevPanelFriends stands apart and buys the products
 * one after another.
 */
#include "devtools/console/DevConsole.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "devtools/Tools.h"
#include "devtools/console/DevWidgets.h"
#include "devtools/testing/PlayerBotManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "store/vip/ManagerVip.h"

DESCRIBE_RECORD(DevCommand) {
  FIELD(term).Term();
  FIELD(action);
}

DESCRIBE(DevConsole, Component) {
  FIELD(commands);
  FIELD(commandList).Required();
  FIELD(valueList).Required();
  FIELD(buttonExample).Required();
  FIELD(inputExample).Required();
  FIELD(toggleExample).Required();
  OPERATION(Apply);
}

DESCRIBE(ButtonShowDevConsole, Component) {
  FIELD(console).Required();
  OPERATION(OnClick);
}

DESCRIBE(ButtonDisablerIfNotDebug, Component) {}

DESCRIBE(DevPanelFriends, Component) { OPERATION(OnClick); }

// --- What can be changed ---

namespace {

struct DevNumber {
  const char* term;
  std::string (*read)();
  void (*write)(float);
};
// Cash and gold lose their fraction. The pace is held between 0, where the game stands still, and
// 20.
constexpr DevNumber numbers[] = {{"Tools/Cash", [] { return ToText(settings::CashCount()); },
                                  [](float cash) { settings::SetCashCount(Truncated(cash)); }},
                                 {"Tools/Gold", [] { return ToText(settings::MonetBCount()); },
                                  [](float gold) { settings::SetMonetBCount(Truncated(gold)); }},
                                 {"Tools/Pace", [] { return ToText(Clock::TimeScale()); },
                                  [](float pace) { Clock::SetTimeScale(std::clamp(pace, 0.0f, 20.0f)); }}};

struct DevSwitch {
  const char* term;
  // A pointer to a member, so the table can be constant while the value is looked up in the
  // manager at each use.
  bool PlayerBotManager::* value;
};
constexpr DevSwitch switches[] = {{"Tools/Bot", &PlayerBotManager::isActive},
                                  {"Tools/BotHalfway", &PlayerBotManager::crowd}};

}  // namespace

// --- The console ---

void DevConsole::Wake() {
  if (!Tools::areOpen) Destroy(object);
}

void DevConsole::Start() {
  // Each button keeps a copy of its action and does not depend on the list of commands afterwards.
  for (const DevCommand& command : commands)
    CopyBelow(*buttonExample, commandList->object)
        .Init(ScriptLocalization::Get(command.term), {[action = command.action] { action.Run(); }});
  // The widgets are made in the order of their table. OnEnable and Apply rely on that, as they
  // match the two by index alone.
  for (std::size_t i = 0; i < std::size(switches); ++i)
    _toggles.emplace_back(CopyBelow(*toggleExample, valueList->object));
  for (std::size_t i = 0; i < std::size(numbers); ++i)
    _inputs.emplace_back(CopyBelow(*inputExample, valueList->object));
  commandList->LayOut();
  valueList->LayOut();
  // An OnEnable that ran before the widgets were made had nothing to fill, so it is repeated here.
  OnEnable();
}

void DevConsole::OnEnable() {
  for (std::size_t i = 0; i < _toggles.size(); ++i)
    _toggles[i]->Init(ScriptLocalization::Get(switches[i].term), PlayerBotManager::Instance().*switches[i].value);
  for (std::size_t i = 0; i < _inputs.size(); ++i)
    _inputs[i]->Init(ScriptLocalization::Get(numbers[i].term), numbers[i].read());
}

void DevConsole::Apply() {
  // Only changed fields are written, so that a value which has moved on in the meantime, such as
  // the cash, is not set back to what the console showed.
  for (std::size_t i = 0; i < _toggles.size(); ++i)
    if (!_toggles[i]->Compare()) PlayerBotManager::Instance().*switches[i].value = _toggles[i]->Value();
  // Text that is not a number is passed over.
  for (std::size_t i = 0; i < _inputs.size(); ++i)
    if (const auto number = ReadFloat(_inputs[i]->Value()); number && !_inputs[i]->Compare()) numbers[i].write(*number);
  // Shows what was really taken: a pace of 50 comes back as 20, and text that was passed over
  // gives way to the present value.
  OnEnable();
}

void ButtonShowDevConsole::Start() {
  if (!Tools::areOpen) Destroy(object);
}

void ButtonShowDevConsole::OnClick() { console->SetActive(!console->IsActiveSelf()); }

void ButtonDisablerIfNotDebug::OnEnable() {
  // The object is hidden and not destroyed, so the check is made at each enabling; whoever
  // activates it without the tools sees it go off again.
  if (!Tools::areOpen) object.SetActive(false);
}

// --- All products at once ---

void DevPanelFriends::OnClick() {
  if (!ProductConfig::instance) return;  // this scene has no player
  ManagerVip::AddDays(10);
  CoroutineRunner::Instance().StartRoutine(BuyEverything());  // it goes on when the console is closed
}

Routine DevPanelFriends::BuyEverything() {
  // A copy, because the loop lasts many frames and must not depend on the configuration staying
  // unchanged, or there at all.
  const ProductConfig::Products products = ProductConfig::instance->products;
  for (const Ref<Product>& product : products) {
    // Products already owned are skipped, so a second click buys only what is still lacking.
    if (product && !product->isTemporary && !product->Purchased()) MarketController::BuyProduct(*product, true);
    // One product a frame spreads the work; skipped ones take their frame too.
    co_await NextFrame();
  }
}
