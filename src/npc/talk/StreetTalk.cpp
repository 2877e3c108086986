#include "npc/talk/StreetTalk.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Mesh.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "foundation/languages/ScriptLocalization.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/mobs/Strollers.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/street/EnemyBehavior.h"

DESCRIBE_RECORD(SmallTalk) {
  FIELD(who);
  FIELD(terms);
}

DESCRIBE(StreetTalk, Component) {
  FIELD(button).Required();
  FIELD(keys).Required();
  FIELD(bubble).Required();
  FIELD(words).Required();
  FIELD(talks).Required();
  FIELD(voices).Required();
  FIELD(mixerGroup);
  OPERATION(Talk);
}

namespace {

constexpr float reach = 3;

bool IsPeaceful(const EnemyBehavior& enemy) {
  return !enemy.isDead() && !enemy.isAggressive && !enemy.carDamage && enemy.currentState == EnemyState::Passive;
}

bool IsBeforeTheView(const Mortal& body) {
  const Ref<Camera> view = Camera::Main();
  return view && Angle(view->object.Forward(), body.object.Position() - view->object.Position()) < 45;
}

float ToPlayer(const Mortal& body) {
  return Distance(body.object.Position(), PlayerBehavior::MyPlayer()->object.Position());
}

}  // namespace

void StreetTalk::Start() {
  _people = Scenes::Find<MobSpawner>();
  _strollers = Scenes::Find<Strollers>();
}

void StreetTalk::OnDisable() {
  End();
  if (button) button->SetActive(false);
}

// --- Whom he can talk to ---

Routine StreetTalk::LookAround() {
  co_await NextFrame();
  for (; _people; co_await Seconds(0.2)) {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    const bool canTalk = me && !me->isDead() && !me->IsRiding() && !_speaker.body && IsKeyFree();
    _near = canTalk ? Nearest() : Person();
    button->SetActive(bool(_near.body));
  }
}

bool StreetTalk::IsKeyFree() const {
  const std::string& key = std::ranges::find(keys->keys, button, &KeyFinger::control)->key;
  return std::ranges::none_of(keys->keys, [&](const KeyFinger& other) {
    return other.key == key && other.control != button && other.control && other.control->IsActive();
  });
}

std::vector<StreetTalk::Person> StreetTalk::Peaceful() const {
  std::vector<Person> people;
  for (const Ref<EnemyBehavior>& enemy : _people->enemies)
    if (enemy && IsPeaceful(*enemy))
      people.push_back({enemy, enemy->isPolice ? "Police" : std::string(ToText(enemy->enemyType)), enemy->skinNumber});
  if (!_strollers) return people;
  const std::vector<Ref<Mesh>>& all = _people->bodies.front()->skins;
  for (const auto& [number, figure] : _strollers->Bodies()) {
    const auto outfit = std::ranges::find(all, _strollers->outfits[number % _strollers->outfits.size()]);
    if (!figure->isDead() && outfit != all.end())
      people.push_back({figure, "Stroller", static_cast<int>(outfit - all.begin())});
  }
  return people;
}

StreetTalk::Person StreetTalk::Nearest() const {
  std::vector<Person> people = Peaceful();
  std::erase_if(people, [](const Person& one) { return ToPlayer(*one.body) > reach || !IsBeforeTheView(*one.body); });
  const auto nearest = std::ranges::min_element(people, {}, [](const Person& one) { return ToPlayer(*one.body); });
  return nearest != people.end() ? *nearest : Person();
}

// --- What he says ---

void StreetTalk::Talk() {
  const auto talk = std::ranges::find(talks, _near.who, &SmallTalk::who);
  if (!_near.body || talk == talks.end()) return;
  constexpr double shortest = 2.5, perLetter = 0.03;
  _speaker = std::exchange(_near, {});
  button->SetActive(false);
  words->text = ScriptLocalization::Get(talk->terms[_said[talk->who]++ % talk->terms.size()]);
  _silentFrom = Clock::GameTime() + shortest + perLetter * static_cast<double>(words->text.size());
  AudioSource::PlayAt(voices.at(_speaker.outfit), _speaker.body->object.Position() + Vector3::Up, 1, mixerGroup);
  StandStill();
  bubble->SetActive(true);
}

void StreetTalk::LateUpdate() {
  if (!_speaker.body) return;
  const auto* enemy = dynamic_cast<const EnemyBehavior*>(_speaker.body.Get());
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isOver = Clock::GameTime() > _silentFrom || _speaker.body->isDead() || (enemy && !IsPeaceful(*enemy)) ||
                      !_speaker.body->IsActive() || !me || me->isDead() || ToPlayer(*_speaker.body) > 2 * reach;
  if (isOver) return End();
  StandStill();
  TurnToPlayer();
  PlaceBubble();
}

/// Over his head, but clear of the map and the edges.
void StreetTalk::PlaceBubble() {
  const Ref<Camera> view = Camera::Main(), screen = Camera::Drawing(bubble->Layer());
  if (!view || !screen) return;
  const Vector3 head = view->WorldToViewport(_speaker.body->object.Position() + Vector3::Up * 2.1f);
  words->object.Parent()->SetActive(head.z > 0);
  const Vector3 place{std::clamp(head.x, 0.3f, 0.8f), std::clamp(head.y, 0.35f, 0.78f), head.z};
  bubble->SetPosition(screen->ViewportToWorld(place));
  bubble->SetLocalPosition(Scaled(bubble->LocalPosition(), {1, 1, 0}));
}

/// A walker thinks that he is stuck, and after a while goes on.
void StreetTalk::StandStill() {
  if (const auto* enemy = dynamic_cast<EnemyBehavior*>(_speaker.body.Get())) {
    if (enemy->mobNavigationController->walking) enemy->mobNavigationController->SendToLogic(mobAssignerEvent::ImStuck);
  } else {
    _strollers->Halt(dynamic_cast<FakeZombie*>(_speaker.body.Get()));
  }
}

void StreetTalk::TurnToPlayer() {
  constexpr float degreesASecond = 360;
  SceneObject& body = _speaker.body->object;
  const Vector3 way = PlayerBehavior::MyPlayer()->object.Position() - body.Position();
  const float turn = Degrees(std::atan2(way.x, way.z));
  body.SetEulerAngles({0, MoveTowardAngle(body.EulerAngles().y, turn, degreesASecond * Clock::FrameTime()), 0});
}

void StreetTalk::End() {
  _speaker = {};
  if (bubble) bubble->SetActive(false);
  if (_strollers) _strollers->Halt(nullptr);
}
