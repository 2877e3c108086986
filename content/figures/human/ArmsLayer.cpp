/*
 * Builds the layer that moves a figure's arms: holding, aiming, shooting, reloading, healing, or
 * giving way to the body. ArmsLayer makes its states while its members are initialised, and its
 * methods then join them by ways with conditions. BuildArms calls the methods by priority, from
 * death and the body's movements down to rest, and ends with the triggers no other way took.
 */
#include "content/figures/human/Machine.h"

namespace human {

namespace {

/// States first, then the ways between them by topics. Where several ways are open the first is taken, so the order of
/// the topics counts.
struct ArmsLayer {
  LayerBuilder arms;

  const int start = arms.State("Start", "hold");
  // The body's clip moves the arms too.
  const int free = arms.State("Free"), lying = arms.State("Free"), dead = arms.State("Free");
  // The states without a clip look alike but differ in their ways out: onLadder waits for a flag
  // to fall, busy for its time to pass, dead for a respawn.
  const int onLadder = arms.State("Free"), rolling = arms.State("Free"), busy = arms.State("Free");
  const int hold = arms.State("Hold", "hold"), relax = arms.State("Relax", "relax");
  const int carry = arms.State("Carry", "carry"), aim = arms.State("Aim", "aim"), steady = arms.State("Steady", "aim");
  const int shoot = arms.State("Shoot", "shoot"), shootLeft = arms.State("Shoot", "shootLeft");
  const int swing = arms.State("Shoot", "swing"), punchDown = arms.State("Shoot", "punchDown");
  const int shootLying = arms.State("Shoot", "shootLying");
  const int reload = arms.State("Reload", "reload"), empty = arms.State("Empty", "clickEmpty");
  const int holster = arms.State("Holster", "holster"), demo = arms.State("Demo", "show");
  const int heal = arms.State("Heal", "heal"), wave = arms.State("Wave", "wave");
  const int pull = arms.Blend("Pull", "WeaponPull", "SpeedSide", {{"pullSlack", {0, 0}}, {"pullFull", {1, 0}}});

  const States shots{shoot, shootLeft, swing, punchDown}, resting{start, hold, relax, carry, aim, steady};
  // Upright shots start from ready. It leaves out reload, heal and wave, so a shot does not cut
  // these off. armed adds reload and heal, which a pickup, a ladder or a roll may cut off.
  const States ready = resting + shots + States{empty, holster, demo, pull};
  const States armed = ready + States{reload, heal};

  void SetSpeedsAndHands();
  void GiveWayToTheBody();
  void Shoot();
  void Handle();
  void Rest();
  void ForgetWhatIsMissed();
};

void ArmsLayer::SetSpeedsAndHands() {
  for (const int state : {shoot, shootLeft, shootLying}) arms.SpeedBy(state, "WeaponShootSpeed");
  for (const int state : {swing, punchDown}) arms[state].speed = 2, arms[state].placement = {0, 0};
  arms.SpeedBy(reload, "WeaponReloadSpeed");
  arms.SpeedBy(heal, "HealSpeed");
  arms[reload].placement = {0, 1};
  arms[heal].placement = {0, 0};
}

void ArmsLayer::GiveWayToTheBody() {
  arms.FromAll().To(dead).On("Die");
  arms.From({dead}).To(hold).On("QuickStand").Fade(0.3f);
  arms.From({dead}).To(busy).On("StandUp");
  for (const char* trigger :
       {"PoseSwim", "PoseDown", "PoseFall", "FreefallMode", "ParachuteMode", "CarGetInL", "CarGetInR"})
    arms.FromAll({dead}).To(free).On(trigger);
  for (const char* trigger : {"PoseProne", "QuickProne"}) arms.FromAll({dead}).To(lying).On(trigger).Fade(0.4f);
  arms.From({start}).To(lying).On("PoseIsProne");
  arms.From({start}).To(free).On("PoseIsSwimming");
  // Must come before the next loop, which also leads out of lying on these two triggers. Rising
  // passes through busy, where the body's clip keeps the arms; QuickStand and QuickSit go straight
  // to hold.
  for (const char* trigger : {"PoseStandUp", "PoseCrouch"}) arms.From({lying}).To(busy).On(trigger);
  for (const char* trigger : {"PoseStandUp", "PoseCrouch", "QuickStand", "QuickSit"})
    arms.From({free, lying, busy}).To(hold).On(trigger).Fade(0.3f);
  arms.From(armed + States{free}).To(busy).On("Pickup");
  arms.From(armed + States{free}).To(busy).On("MotoLift");
  arms.From({free}).To(busy).On("Revive");
  arms.From({free}).To(busy).On("StandUp");
  arms.From({free}).To(hold).On("LandHeavy").Fade(0.3f);  // below a parachute
  arms.From({busy}).To(hold).After(1);
  arms.From(armed).To(onLadder).On("OnLadder");
  arms.From({onLadder}).To(hold).Unless("OnLadder");
  arms.From(armed).To(rolling).On("RollHeight").Fade(0.08f);
  // Both conditions must hold: at 0.7 with RollHeight still set he stays here, for hold is in
  // armed and would roll again at once.
  arms.From({rolling}).To(hold).After(0.7f).Unless("RollHeight");
}

void ArmsLayer::Shoot() {
  for (const char* trigger : {"WeaponShootR", "WeaponShootRAlt"}) {
    // Again lets a state follow itself: shoot is in ready, so a second shot during the first
    // starts the clip over.
    arms.From(ready).To(shoot).On(trigger).Fade(0.07f).Again();
    arms.From({lying, shootLying}).To(shootLying).On(trigger).Fade(0.07f).Again();
  }
  for (const char* trigger : {"WeaponShootL", "WeaponShootLAlt"})
    arms.From(ready).To(shootLeft).On(trigger).Fade(0.07f).Again();
  arms.From(ready).To(swing).On("WeaponShoot").Fade(0.08f).Again();
  arms.From(ready).To(punchDown).On("WeaponShootJump").Fade(0.08f).Again();
  arms.From(shots).To(steady).After(1).Fade(0.1f);
  arms.From({shootLying}).To(lying).After(1);
}

/// What takes its time.
void ArmsLayer::Handle() {
  arms.From(ready).To(reload).On("WeaponReload").Fade(0.2f);
  arms.From({reload}).To(hold).On("WeaponReloadStop").Fade(0.2f);
  arms.From(ready).To(empty).On("WeaponEmpty").Fade(0.08f);
  arms.From(ready).To(holster).On("WeaponHolster").Fade(0.1f);
  arms.From(ready).To(demo).On("WeaponDemo").Fade(0.2f);
  arms.From(resting).To(wave).On("Demo").Fade(0.2f);
  arms.From(ready + States{reload}).To(heal).On("WeaponHeal").Fade(0.2f);
  arms.From({heal}).To(hold).On("HealStop").Fade(0.2f);
  arms.From({reload}).To(hold).After(0.98f).Fade(0.1f);
  arms.From({empty, holster, demo, wave}).To(hold).After(1).Fade(0.1f);
  arms.From(resting).To(pull).On("WeaponIsPullable").Above("WeaponPull", 0.01f).Fade(0.1f);
  arms.From({pull}).To(steady).Below("WeaponPull", 0.01f).Fade(0.05f);
}

void ArmsLayer::Rest() {
  // Either flag raises the weapon by a way of its own, but lowering it needs both flags down,
  // since conditions on one way add up. Standing before Sprint, these ways let aiming win when
  // both are set.
  for (const char* raised : {"WeaponAim", "WeaponShootHold"})
    arms.From({start, hold, relax, carry, steady}).To(aim).On(raised).Fade(0.07f);
  arms.From({aim}).To(hold).Unless("WeaponAim").Unless("WeaponShootHold").Fade(0.25f);
  arms.From({hold, relax, steady}).To(carry).On("Sprint").Fade(0.25f);
  arms.From({carry}).To(hold).Unless("Sprint").Fade(0.2f);
  arms.From({steady}).To(hold).After(0.25f).Fade(0.3f);  // a second
  arms.From({hold}).To(relax).On("IsIdle").Fade(0.5f);
  arms.From({relax}).To(hold).Unless("IsIdle").Fade(0.25f);
  // Has no condition and so comes last: start must first have its chance to turn to lying, free or
  // aim.
  arms.From({start}).To(hold);
}

/// What comes too late must not start anything when the state changes.
void ArmsLayer::ForgetWhatIsMissed() {
  // Must be added last, for these ways start from every state and use up the trigger. Before
  // Shoot() they would swallow all shots. Here they take only what is left, such as a WeaponShoot
  // during a reload, which would otherwise fire once hold is reached.
  for (const char* missed :
       {"WeaponShootR", "WeaponShootRAlt", "WeaponShootL", "WeaponShootLAlt", "WeaponShoot", "WeaponShootJump",
        "WeaponReload", "WeaponEmpty", "WeaponHolster", "WeaponDemo", "WeaponHeal"})
    arms.FromAll().Stay().On(missed);
}

}  // namespace

void BuildArms(LayerBuilder layer) {
  ArmsLayer arms{layer};
  arms.SetSpeedsAndHands();
  arms.GiveWayToTheBody();
  arms.Shoot();
  arms.Handle();
  arms.Rest();
  arms.ForgetWhatIsMissed();
}

}  // namespace human
