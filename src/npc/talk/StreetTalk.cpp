/*
 * Offers the player a talk with a peaceful person close by, then shows and voices one of that
 * person's lines. LookAround chooses the candidate, _near, five times a second; Talk moves him to
 * _speaker, and while that is set nobody new is chosen. LateUpdate turns whoever waits or speaks
 * toward the player, keeps the bubble in place, and calls End when the talk is over. Strollers are
 * held through one shared Halt, which is released with null.
 */
#include "npc/talk/StreetTalk.h"

#include <algorithm>

#include "combatants/player/PlayerAreaBehavior.h"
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

constexpr float reach = 4;
constexpr double patience = 2, rest = 7;  // seconds that somebody waits, and that then nobody does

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
  // OnEnable starts this routine, and the frame gives Start time to fill _people; without it the
  // loop ends for good.
  co_await NextFrame();
  for (; _people; co_await Seconds(0.2)) {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    const bool canTalk = me && !me->isDead() && !me->IsRiding() && !_speaker.body && keys->IsMeant(*button) &&
                         !me->areaBehavior->nearCar;  // whoever is at a door wants to get in
    const Person last = _near;
    _near = canTalk ? Nearest() : Person();
    // Only a fresh find renews the time. Someone merely kept by IsInCall does not, so he drops out
    // 2 seconds after he was last really found.
    if (_near.body) _lastNear = Clock::GameTime();
    else if (canTalk && IsInCall(last)) _near = last;
    // A change at 10 s makes people wait until 12 s, and no later change can start another wait
    // before 19 s. This keeps a walk through a crowd from stopping one person after another.
    if (_near.body != last.body && Clock::GameTime() > _waitsUntil + rest) _waitsUntil = Clock::GameTime() + patience;
    if (_strollers && !_speaker.body && !IsWaiting()) _strollers->Halt(nullptr);
    button->SetActive(bool(_near.body));
  }
}

std::vector<StreetTalk::Person> StreetTalk::Peaceful() const {
  std::vector<Person> people;
  for (const Ref<EnemyBehavior>& enemy : _people->enemies)
    if (enemy && IsPeaceful(*enemy))
      people.push_back({enemy, enemy->isPolice ? "Police" : std::string(ToText(enemy->enemyType)), enemy->skinNumber});
  if (!_strollers) return people;
  const std::vector<Ref<Mesh>>& all = _people->bodies.front()->skins;
  for (const auto& [number, figure] : _strollers->Bodies()) {
    // A stroller's outfit is looked up among the spawner's skins, so that enemies and strollers
    // share one numbering for the voices. The number wraps round: body 7 with 5 outfits wears
    // outfit 2. Who wears something not found there is left out.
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
  // With nobody left the result is an empty Person, which the callers recognise by its body.
  return nearest != people.end() ? *nearest : Person();
}

/// Who has just gone by still hears the player.
bool StreetTalk::IsInCall(const Person& one) const {
  constexpr double seconds = 2;
  const auto* enemy = dynamic_cast<const EnemyBehavior*>(one.body.Get());
  // The reach is wider here, 6.8 metres instead of 4, and he need not be in view. An empty body
  // gives a null enemy and fails at the first test.
  return one.body && one.body->IsActive() && !one.body->isDead() && (!enemy || IsPeaceful(*enemy)) &&
         ToPlayer(*one.body) < 1.7f * reach && Clock::GameTime() < _lastNear + seconds;
}

/// Who is looked at from near stops for a while, whether or not he is then spoken to.
bool StreetTalk::IsWaiting() const { return _near.body && Clock::GameTime() < _waitsUntil; }

// --- What he says ---

void StreetTalk::Talk() {
  const auto talk = std::ranges::find(talks, _near.who, &SmallTalk::who);
  if (!_near.body || talk == talks.end()) return;
  constexpr double shortest = 2.5, perLetter = 0.03;
  // Emptying _near also ends the waiting, so from here on he is held as the speaker only.
  _speaker = std::exchange(_near, {});
  button->SetActive(false);
  // The count is kept for each kind and not for each person: with 3 terms, successive talks with
  // that kind give 0, 1, 2 and 0 again. A kind needs at least one term for this.
  words->text = ScriptLocalization::Get(talk->terms[_said[talk->who]++ % talk->terms.size()]);
  // A text of 50 characters stays for 2.5 + 1.5 = 4 seconds.
  _silentFrom = Clock::GameTime() + shortest + perLetter * static_cast<double>(words->text.size());
  // `at` throws for a number beyond the list, so there must be a voice for every outfit that can
  // turn up.
  AudioSource::PlayAt(voices.at(_speaker.outfit), _speaker.body->object.Position() + Vector3::Up, 1, mixerGroup);
  StandStill(*_speaker.body);
  bubble->SetActive(true);
}

void StreetTalk::LateUpdate() {
  if (IsWaiting()) Face(*_near.body);
  if (!_speaker.body) return;
  const auto* enemy = dynamic_cast<const EnemyBehavior*>(_speaker.body.Get());
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // The talk breaks off at 8 metres, twice the distance at which it can begin, so a step back does
  // not end it.
  const bool isOver = Clock::GameTime() > _silentFrom || _speaker.body->isDead() || (enemy && !IsPeaceful(*enemy)) ||
                      !_speaker.body->IsActive() || !me || me->isDead() || ToPlayer(*_speaker.body) > 2 * reach;
  if (isOver) return End();
  Face(*_speaker.body);
  PlaceBubble();
}

/// Over his head, but clear of the map and the edges.
void StreetTalk::PlaceBubble() {
  const Ref<Camera> view = Camera::Main(), screen = Camera::Drawing(bubble->Layer());
  if (!view || !screen) return;
  const Vector3 head = view->WorldToViewport(_speaker.body->object.Position() + Vector3::Up * 2.1f);
  // A point behind the camera also has a place in the viewport, so the plate is hidden there. The
  // bubble itself stays active, since End is what closes it.
  words->object.Parent()->SetActive(head.z > 0);
  const Vector3 place{std::clamp(head.x, 0.3f, 0.8f), std::clamp(head.y, 0.35f, 0.78f), head.z};
  bubble->SetPosition(screen->ViewportToWorld(place));
  // The depth was needed only for the conversion; afterwards the bubble is laid flat into the
  // plane of its parent.
  bubble->SetLocalPosition(Scaled(bubble->LocalPosition(), {1, 1, 0}));
}

/// A walker thinks that he is stuck, and after a while goes on.
void StreetTalk::StandStill(Mortal& body) {
  if (const auto* enemy = dynamic_cast<EnemyBehavior*>(&body)) {
    // Face comes here every frame, so the event is sent only while he is walking.
    if (enemy->mobNavigationController->walking) enemy->mobNavigationController->SendToLogic(mobAssignerEvent::ImStuck);
  } else {
    // Whoever is not an enemy was found through _strollers, so it is set here.
    _strollers->Halt(dynamic_cast<FakeZombie*>(&body));
  }
}

void StreetTalk::Face(Mortal& body) {
  constexpr float degreesASecond = 360;
  StandStill(body);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  const Vector3 way = me->object.Position() - body.object.Position();
  // The angle is counted from the z axis: a player straight along x gives 90 degrees.
  const float before = body.object.EulerAngles().y, turn = Degrees(std::atan2(way.x, way.z));
  // The other two angles are set to zero, which keeps him upright. A half turn takes half a
  // second.
  body.object.SetEulerAngles({0, MoveTowardAngle(before, turn, degreesASecond * Clock::FrameTime()), 0});
}

void StreetTalk::End() {
  _speaker = {};
  if (bubble) bubble->SetActive(false);
  // This also lets go a stroller who was merely waiting.
  if (_strollers) _strollers->Halt(nullptr);
}
