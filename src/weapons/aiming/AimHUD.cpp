/*
 * Runs a crosshair of marks that spread with the shots, and bars that show recent damage.
 * SetAimType picks the set of marks, and Shot hands the spread to each AimPull, which eases
 * towards it in Update. ShowAimHit feeds the AimHit on the hit mark, and that one sets the bars.
 * ShowAim calls ShowNormalAim later by its name, so the described operation and that string have
 * to match.
 */
#include "weapons/aiming/AimHUD.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"

// clang-format off
DESCRIBE(AimPull, Component) {
  FIELD(enablePull); FIELD(useScale);
  FIELD(up); FIELD(left); FIELD(right); FIELD(down);
  FIELD(leftUp); FIELD(rightUp); FIELD(leftDown); FIELD(rightDown);
}
DESCRIBE(ShowgameObjectsFromPercent, Component) { FIELD(showingObjs); }
DESCRIBE(AimHit, Component) { FIELD(time); FIELD(objectsForEnable); }
DESCRIBE_RECORD(AimHUD::Marks) { FIELD(normal); FIELD(hit); FIELD(dead); }
DESCRIBE(AimHUD, Component) {
  FIELD(pistolAim); FIELD(avtoAim); FIELD(meleAim); FIELD(cantReachAim);
  FIELD(allAims).Required();
  FIELD(timeHit); FIELD(timeDead);
  OPERATION(ShowNormalAim);
}
// clang-format on

thread_local Ref<AimHUD> AimHUD::instance;

// --- The marks ---

void AimPull::Update() {
  // A frame of 0.02 seconds covers 0.3 of what is left.
  lerpShift = Lerp(lerpShift, curShift, Clock::FrameTime() * 15);
  SetAimShift(lerpShift);
}

void AimPull::SetAimShift(float shift) {
  using Way = std::pair<SceneObject*, Vector3>;
  if (!enablePull) return;
  for (const auto& [mark, way] :
       {Way{up.Get(), {0, 1, 0}}, {down.Get(), {0, -1, 0}}, {right.Get(), {1, 0, 0}}, {left.Get(), {-1, 0, 0}}}) {
    // For a spread of 2, Shot sets 1 with useScale, which is natural size, and otherwise 20, the
    // distance from the middle.
    if (mark && useScale) mark->SetLocalScale(Vector3::One * shift);
    else if (mark) mark->SetLocalPosition(way * shift);
  }
  // The diagonals move even with useScale. At a shift of 10 they go 7 sideways and 7 up or down,
  // about 9.9 from the middle, nearly as far as the straight ones.
  for (const auto& [mark, way] : {Way{leftUp.Get(), {-1, 1, 0}},
                                  {rightUp.Get(), {1, 1, 0}},
                                  {leftDown.Get(), {-1, -1, 0}},
                                  {rightDown.Get(), {1, -1, 0}}})
    if (mark) mark->SetLocalPosition(way * (0.7f * shift));
}

void ShowgameObjectsFromPercent::SetPertcent(float percent) {
  // The value divides the number of bars: of 10 bars, 4 gives 2.5, which lights three. Zero is
  // kept out of the division.
  const float shown = percent == 0 ? 0 : static_cast<float>(showingObjs.size()) / percent;
  for (std::size_t i = 0; i < showingObjs.size(); ++i) showingObjs[i]->color.a = static_cast<float>(i) < shown ? 1 : 0;
}

void AimHit::SetDamage(float damage, float dps) {
  // Damage adds up over the hits, while the rate is that of the latest.
  cDamage += damage;
  cDps = dps;
}

void AimHit::Update() {
  // With a rate of 100 and 50 damage left this passes 2, half of the bars. More than a second's
  // damage gives less than 1 and lights them all.
  for (const auto& bars : objectsForEnable) bars->SetPertcent(cDamage > 0 ? cDps / cDamage : 0);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // With a rate of 100 and a time of 3, the damage sinks by 33.3 a second. Death or a missing
  // player empties it at once.
  cDamage = player && !player->isDead() ? std::clamp(cDamage - Clock::FrameTime() * cDps / time, 0.0f, 99999.0f) : 0;
}

// --- The crosshair ---

void AimHUD::Wake() {
  instance = this;
  posStart = object.LocalPosition();
  // Has to match the initial curAimType, because SetAimType returns early for the type already
  // set.
  _marks = pistolAim;
  hideNormalAim(false);
}

void AimHUD::SetActive(bool val) { allAims->SetActive(val); }

void AimHUD::ToggleAimHUD(bool value) {
  SetActive(value);
  aimHidden = !value;
}

void AimHUD::HideAimForTime(float time) {
  // While the aim is hidden a further request is dropped: it does not lengthen the wait, nor bring
  // back an aim that was hidden for good.
  if (!aimHidden) StartRoutine(HideFor(time));
}

Routine AimHUD::HideFor(float time) {
  ToggleAimHUD(false);
  co_await Seconds(time);
  ToggleAimHUD(true);
}

void AimHUD::SetPositionCenter(bool val) {
  if (settings::learningCompleted) object.SetLocalPosition(val ? Vector3::Zero : posStart);
}

void AimHUD::SetAimType(AimTypes aimType) {
  // The exchange stores the new type and returns the old one, so a repeated call ends here.
  if (std::exchange(curAimType, aimType) == aimType) return;
  // The old set is hidden before _marks lets go of it, or its marks would stay on the screen
  // beside the new ones.
  for (const Ref<AimPull>& mark : {_marks.normal, _marks.hit, _marks.dead}) SetShown(mark, false);
  if (aimType == AimTypes::Pistol) _marks = pistolAim;
  if (aimType == AimTypes::Rifle) _marks = avtoAim;
  if (aimType == AimTypes::Mele) _marks = meleAim;
  hideNormalAim(false);
}

void AimHUD::Shot(float spread) {
  for (const Ref<AimPull>& mark : {_marks.normal, _marks.hit, _marks.dead})
    if (mark) mark->Shot(spread);
}

void AimHUD::ShowAimHit(float damage, float DPS) {
  ShowAim(_marks.hit, timeHit);
  // The hit mark, or the bars on it, may be missing; then the damage is not shown.
  if (const Ref<AimHit> bars = _marks.hit ? _marks.hit->object.Find<AimHit>() : nullptr) bars->SetDamage(damage, DPS);
}

void AimHUD::ShowAim(const Ref<AimPull>& mark, float time) {
  ShowNormalAim();
  // Without this, a dead mark shown again after 0.2 of its 0.3 seconds would vanish 0.1 later by
  // the earlier call.
  CancelCalls("ShowNormalAim");
  SetShown(mark, true);
  CallLater("ShowNormalAim", time);
}

void AimHUD::ShowNormalAim() { SetShown(_marks.dead, false); }
void AimHUD::hideNormalAim(bool val) { SetShown(_marks.normal, !val); }
void AimHUD::ShowCantReachTarget(bool enable) { SetShown(cantReachAim, enable); }
