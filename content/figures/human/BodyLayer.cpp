/*
 * Builds the layer that moves the whole body: stances, going, swimming, climbing, jumping,
 * landing, dying, vehicles and work of the hands. BodyLayer makes its states and blends while its
 * members are initialised and gathers them in lists such as upright or gettingAbout, from which
 * its methods draw ways. Triggers and flags choose the stance, while SpeedSide and SpeedStraight
 * choose between standing and going and blend the clips by direction. BuildBody calls the methods
 * by priority, so special ways must be added before general ones from the same state.
 */
#include <array>

#include "content/figures/human/Machine.h"

namespace human {

namespace {

constexpr const char *side = "SpeedSide", *ahead = "SpeedStraight";

/// States first, then the ways between them by topics. Where several ways are open the first is taken, so the order of
/// the topics counts.
struct BodyLayer {
  // Must stay the first member: the others call it while they are initialised, in the order of
  // declaration. So the lists, too, follow the states they name.
  LayerBuilder body;

  const int start = body.State("Start", "stand");
  const int stand = body.State("Stand", "stand");
  const int run = AddRun();
  const int sprint = body.State("Sprint", "sprint");
  const int crouch = body.State("Crouch", "crouch");
  const int sneak = AddSneak();
  const int lie = body.State("Lie", "lie"), lieDown = body.State("LieDown", "lieDown");
  const int getUp = body.State("GetUp", "getUp"), getUpCrouching = body.State("GetUp", "getUpCrouching");
  const int crawl = GoFourWays("Crawl", {"crawlForward", "crawlBack", "crawlLeft", "crawlRight"});
  const int downed = body.State("Downed", "downed");
  const int drag = GoFourWays("Drag", {"dragForward", "dragBack", "dragLeft", "dragRight"});
  const int swimStill = body.State("Float", "float");
  const int swim = GoFourWays("Swim", {"swimForward", "swimBack", "swimLeft", "swimRight"});
  const int climb = body.State("Climb", "climb");

  const int jump = body.State("Jump", "jump"), fall = body.State("Fall", "fall");
  const int land = body.State("Land", "land"), landHeavily = body.State("LandHeavily", "landHeavily");
  const int plunge = body.State("Plunge", "fallWildly"), roll = body.State("Roll", "roll");
  const int dive = body.State("Dive", "dive");
  const int hang = LeanSideways("Hang", {"hang", "hangLeft", "hangRight"});

  const int die = body.State("Die", "die");
  const int standUp = body.State("StandUp", "standUp"), revive = body.State("Revive", "revive");
  const int help = body.State("Help", "help");
  const int pickUpStanding = body.State("Pickup S", "pickUpStanding");
  const int pickUpCrouching = body.State("Pickup C", "pickUpCrouching");
  const int pickUpLying = body.State("Pickup P", "pickUpLying");
  const int reload = body.State("Reload", "reloadStanding"), reloadLying = body.State("Reload P", "reloadLying");

  const int boardLeft = body.State("CarGetInL", "boardLeft"), boardRight = body.State("CarGetInR", "boardRight");
  const int drive = LeanSideways("Car", {"drive", "driveLeft", "driveRight"});
  const int rideLeft = body.State("Car", "rideLeft"), rideRight = body.State("Car", "rideRight");
  const int rideBack = body.State("Car", "rideBack");
  const int leaveLeft = body.State("CarGetOutL", "leaveLeft"), leaveRight = body.State("CarGetOutR", "leaveRight");
  const int liftBike = body.State("MotoLift", "liftBike");

  const States upright{stand, run, sprint, land, reload}, crouching{crouch, sneak};
  const States lying{lie, crawl, reloadLying, lieDown}, hurt{downed, drag}, swimming{swimStill, swim};
  const States inTheAir{jump, fall, plunge, dive, hang, roll}, gettingUp{standUp, revive, getUp, getUpCrouching};
  const States boarding{boardLeft, boardRight}, riding{drive, rideLeft, rideRight, rideBack};
  const States leaving{leaveLeft, leaveRight};
  // Leaves out die, liftBike and all states of boarding, riding and leaving. So the general ways
  // on pose triggers cannot pull anybody out of a seat or back to life; ways that may do so name
  // those states themselves.
  const States gettingAbout = upright + crouching + lying + hurt + swimming + inTheAir + gettingUp +
                              States{start, climb, landHeavily, help, pickUpStanding, pickUpCrouching, pickUpLying};

  int AddRun();
  int AddSneak();
  int GoFourWays(const char* name, std::array<const char*, 4> clips);
  int LeanSideways(const char* name, std::array<const char*, 3> clips);

  void SetSpeeds();
  void PlaceHands();
  void Die();
  void UseVehicles();
  void ChangeStances();
  void LeaveTheGround();
  void UseHands();
  void StartAndStop();
  void ConnectGoing(const States& still, int going, int stopped);
  void ForgetWhatIsMissed();
};

// --- Movements that blend ---

// A speed of 2 is 5 m/s upright and 2 m/s crouching; in the other stances all of it is 1.
constexpr float slant = 1.4142f;

// The clips lie in rings around standing still, at 0.5, 1 and 2, with slanting clips only in the
// outer one. These sit at 1.4142 on both axes: the root of 2 + 2 is 2, as far out as running
// straight ahead.
int BodyLayer::AddRun() {
  return body.Blend("Run", side, ahead,
                    {{"walkOnTheSpot", {0, 0}},
                     {"strollForward", {0, 0.5f}},
                     {"strollBack", {0, -0.5f}},
                     {"strollLeft", {-0.5f, 0}},
                     {"strollRight", {0.5f, 0}},
                     {"walkForward", {0, 1}},
                     {"walkBack", {0, -1}},
                     {"walkLeft", {-1, 0}},
                     {"walkRight", {1, 0}},
                     {"runForward", {0, 2}},
                     {"runForwardRight", {slant, slant}},
                     {"runRight", {2, 0}},
                     {"runBackRight", {slant, -slant}},
                     {"runBack", {0, -2}},
                     {"runBackLeft", {-slant, -slant}},
                     {"runLeft", {-2, 0}},
                     {"runForwardLeft", {-slant, slant}}});
}

int BodyLayer::AddSneak() {
  return body.Blend("Sneak", side, ahead,
                    {{"sneakOnTheSpot", {0, 0}},
                     {"creepForward", {0, 1}},
                     {"creepBack", {0, -1}},
                     {"creepLeft", {-1, 0}},
                     {"creepRight", {1, 0}},
                     {"sneakForward", {0, 2}},
                     {"sneakForwardRight", {slant, slant}},
                     {"sneakRight", {2, 0}},
                     {"sneakBackRight", {slant, -slant}},
                     {"sneakBack", {0, -2}},
                     {"sneakBackLeft", {-slant, -slant}},
                     {"sneakLeft", {-2, 0}},
                     {"sneakForwardLeft", {-slant, slant}}});
}

// The order of the clips is forward, back, left, right, and the compiler cannot notice a swap.
// There is no clip at {0, 0}, since resting is a state of its own that ConnectGoing joins to this
// one.
int BodyLayer::GoFourWays(const char* name, std::array<const char*, 4> clips) {
  return body.Blend(name, side, ahead,
                    {{clips[0], {0, 1}}, {clips[1], {0, -1}}, {clips[2], {-1, 0}}, {clips[3], {1, 0}}});
}

int BodyLayer::LeanSideways(const char* name, std::array<const char*, 3> clips) {
  return body.Blend(name, side, ahead, {{clips[0], {0, 0}}, {clips[1], {-0.5f, 0}}, {clips[2], {0.5f, 0}}});
}

void BodyLayer::SetSpeeds() {
  // The parameter is multiplied by the speed below: 2 * 0.5 plays the clip at its own pace, -2 *
  // 0.5 plays it backwards, and 0 holds him still on the ladder.
  body.SpeedBy(climb, ahead);
  body[climb].speed = 0.5f;  // 2 is up, -2 down
  body.SpeedBy(reload, "WeaponReloadSpeed");
  body.SpeedBy(reloadLying, "WeaponReloadSpeed");
}

/// Hands are on the weapon only where the clip says so.
void BodyLayer::PlaceHands() {
  const States busy = swimming + hurt + riding + boarding + leaving + gettingUp +
                      States{climb, die, plunge, dive, hang, roll, liftBike, help, pickUpStanding, pickUpCrouching};
  for (const int state : busy) body[state].placement = {0, 0};
  body[reloadLying].placement = {0, 1};
  body[pickUpLying].placement = {1, 0};
}

// --- Ways ---

/// Who is dead hears of landings and of what he was about to do, and only a respawn raises him.
void BodyLayer::Die() {
  body.FromAll().To(die).On("Die").Fade(0.12f);
  body.From({die}).To(stand).On("QuickStand").Fade(0.15f);
  body.From({die}).To(standUp).On("StandUp");
  // Uses the triggers up while he is dead. A PoseDown left waiting would otherwise throw him down
  // as soon as QuickStand has raised him.
  for (const char* trigger : {"PoseStandUp", "PoseCrouch", "PoseProne", "PoseSwim", "PoseDown", "PoseFall", "Revive",
                              "QuickSit", "QuickProne", "FreefallMode", "ParachuteMode"})
    body.From({die}).Stay().On(trigger);
}

void BodyLayer::UseVehicles() {
  body.From(boarding + riding + leaving).To(downed).On("PoseDown").Fade(0.4f);
  body.From(riding).To(leaveLeft).On("CarGetOutL");
  body.From(riding).To(leaveRight).On("CarGetOutR");
  body.From(riding).To(leaveLeft).On("CarGetOut");
  body.From(boarding).Stay().On("CarGetInL");
  body.From(boarding).Stay().On("CarGetInR");
  // Leads to the seat that the trigger names. Those boarding pass 1, so the clip of getting in
  // ends first; those already seated pass 0 and change at once.
  const auto sitDown = [&](const States& from, float after) {
    body.From(from).To(drive).On("CarModeDriver").After(after);
    body.From(from).To(rideLeft).On("CarModePassengerL").After(after);
    body.From(from).To(rideRight).On("CarModePassengerR").After(after);
    body.From(from).To(rideBack).On("CarModePassengerBack").After(after);
  };
  sitDown(boarding, 1);
  // Must follow sitDown: whoever has no seat named by the end of boarding becomes the driver.
  // Placed before it, this way would be open at the same moment and no passenger would reach his
  // seat.
  body.From(boarding).To(drive).After(1);
  sitDown(riding, 0);
  const States outside = gettingAbout + leaving + States{liftBike};
  // The 0.05 divides two cases. Who has been in his state for longer plays the clip of getting in;
  // in a state just begun this way is still shut, and the ones to drive below are taken. From
  // there the ways of riding lead a passenger on to his own seat.
  body.From(outside).To(boardLeft).On("CarGetInL").After(0.05f);
  body.From(outside).To(boardRight).On("CarGetInR").After(0.05f);
  // Who changes weapons on his seat begins anew with other clips: he need not get in again.
  body.From(outside).To(drive).On("CarGetInL");
  body.From(outside).To(drive).On("CarGetInR");
  body.From(leaving).Stay().On("QuickStand");
  body.From(leaving).To(stand).After(1);
  body.From(upright).To(liftBike).On("MotoLift");
  body.From({liftBike}).To(stand).After(1);
}

/// Four ways, open from that speed on in any direction.
template <typename Way>
void AddMoving(float speed, Way way) {
  // Conditions on one way must all hold, so "in any direction" needs four ways, and way() must
  // return a new one at each call. Each axis is measured alone: with a speed of 1, going 0.8 ahead
  // and 0.8 aside opens none of them.
  way().Above(ahead, speed);
  way().Below(ahead, -speed);
  way().Above(side, speed);
  way().Below(side, -speed);
}

void BodyLayer::ChangeStances() {
  // Who is in the stance already keeps his state. Without these ways, which must come first, a
  // PoseStandUp during a sprint would reach the general way below and set him back to stand.
  for (const char* trigger : {"QuickStand", "PoseStandUp"}) body.From(upright).Stay().On(trigger);
  for (const char* trigger : {"QuickSit", "PoseCrouch"}) body.From(crouching).Stay().On(trigger);
  for (const char* trigger : {"QuickProne", "PoseProne"}) body.From(lying).Stay().On(trigger);
  body.From(swimming).Stay().On("PoseSwim");
  body.From(gettingAbout + riding).To(stand).On("QuickStand").Fade(0.15f);
  body.From(gettingAbout).To(crouch).On("QuickSit").Fade(0.15f);
  body.From(gettingAbout).To(lie).On("QuickProne").Fade(0.15f);
  AddMoving(1, [&] { return body.From({jump, fall}).To(run).On("PoseStandUp").Fade(0.1f); });  // without a stop
  // Comes before the way from fall to land that LeaveTheGround adds. Landing at a speed of 2 he
  // runs on; at 0.5 he plays the clip of landing.
  AddMoving(1, [&] { return body.From({fall}).To(run).On("IsGrounded").Fade(0.1f); });
  body.From({jump, fall, plunge, dive, hang}).To(land).On("PoseStandUp").Fade(0.08f);
  // Keeps a repeated trigger from cutting the clip short through the general way to stand.
  body.From({getUp}).Stay().On("PoseStandUp");
  body.From(lying).To(getUp).On("PoseStandUp");
  body.From(lying).To(getUpCrouching).On("PoseCrouch");
  body.From(upright + crouching).To(lieDown).On("PoseProne");
  body.From({lieDown}).To(lie).After(1);
  body.From({getUp}).To(stand).After(1);
  body.From({getUpCrouching}).To(crouch).After(1);
  // The general ways, for whatever the special ones above have not taken. From the air, for
  // instance, PoseProne fades straight to lie, while from upright or crouching it has already led
  // to lieDown.
  body.From(gettingAbout).To(stand).On("PoseStandUp").Fade(0.3f);
  body.From(gettingAbout).To(crouch).On("PoseCrouch").Fade(0.3f);
  body.From(gettingAbout).To(lie).On("PoseProne").Fade(0.5f);
  body.From(gettingAbout).To(swimStill).On("PoseSwim").Fade(0.35f);
  body.From(gettingAbout).To(downed).On("PoseDown").Fade(0.4f);
  body.From(gettingAbout).To(revive).On("Revive");
  body.From(gettingAbout).To(standUp).On("StandUp");
  body.From({revive}).To(crouch).After(1);
  body.From({standUp}).To(stand).After(1);
}

void BodyLayer::LeaveTheGround() {
  body.From(gettingAbout).To(dive).On("FreefallMode").Fade(0.3f);
  body.From(gettingAbout).To(hang).On("ParachuteMode").Fade(0.3f);
  body.From(gettingAbout).To(plunge).On("PoseFall").Fade(0.2f);
  body.From(upright + crouching + inTheAir + States{start}).To(climb).On("OnLadder").Fade(0.2f);
  // Must come before the next way, which is open whenever this one is and would let him fall even
  // with ground under his feet.
  body.From({climb}).To(stand).Unless("OnLadder").On("IsGrounded").Fade(0.2f);
  body.From({climb}).To(fall).Unless("OnLadder").Fade(0.2f);
  // Comes before the heavy landing, so a roll wins when both are asked for. The LandHeavy left
  // over is then used up by ForgetWhatIsMissed while he rolls.
  body.From(upright + States{jump, fall, plunge}).To(roll).On("RollHeight").Fade(0.08f);
  // Waits for the flag to fall as well, because stand is in upright and would begin the next roll
  // at once.
  body.From({roll}).To(stand).After(1).Unless("RollHeight");
  body.From(upright + States{jump, fall, plunge}).To(landHeavily).On("LandHeavy").Fade(0.06f);
  body.From({landHeavily}).To(stand).After(1);
  body.From(upright + crouching + States{jump, fall}).To(jump).On("Jump").Fade(0.06f).Again();
  body.From({jump}).To(fall).After(1).Fade(0.2f);
  // A jump begins on the ground, where IsGrounded may still be set. Without the wait for half the
  // clip he could land the moment he takes off.
  body.From({jump}).To(land).After(0.5f).On("IsGrounded").Fade(0.06f);
  body.From({fall}).To(land).On("IsGrounded").Fade(0.06f);
  body.From({stand, run, sprint, crouch, sneak}).To(fall).Unless("IsGrounded").Fade(0.35f);
  body.From({land}).To(run).Above(ahead, 0.5f).After(0.3f).Fade(0.2f);
  body.From({land}).To(stand).After(1);
}

void BodyLayer::UseHands() {
  body.From({stand, crouch}).To(help).On("IsHelping").Fade(0.3f);
  body.From({help}).To(stand).Unless("IsHelping").Fade(0.3f);
  // Going ends the help even while IsHelping is set. As run has no way to help, he takes it up
  // again only after coming back to stand or crouch.
  AddMoving(0.1f, [&] { return body.From({help}).To(run).Fade(0.2f); });
  body.From(upright).To(pickUpStanding).On("Pickup");
  body.From(crouching).To(pickUpCrouching).On("Pickup");
  body.From(lying).To(pickUpLying).On("Pickup");
  body.From({pickUpStanding}).To(stand).After(1);
  body.From({pickUpCrouching}).To(crouch).After(1);
  body.From({pickUpLying}).To(lie).After(1);
  body.From({stand}).To(reload).On("WeaponReload").Fade(0.2f);
  body.From(lying).To(reloadLying).On("WeaponReload").Fade(0.2f);
  body.From({reload}).To(stand).On("WeaponReloadStop").Fade(0.2f);
  body.From({reloadLying}).To(lie).On("WeaponReloadStop").Fade(0.2f);
  body.From({reload}).To(stand).After(0.95f);
  body.From({reloadLying}).To(lie).After(0.95f);
}

void BodyLayer::StartAndStop() {
  // A machine that has just begun cannot count on the pose triggers, so start reads the lasting
  // flags instead.
  body.From({start}).To(lie).On("PoseIsProne");
  body.From({start}).To(crouch).On("PoseIsCrouching");
  body.From({start}).To(swimStill).On("PoseIsSwimming");
  // Sprinting starts above 1 but ends only below 0.9, so a speed wavering around 1 does not switch
  // to and fro. The two ways back are separate because either reason is enough.
  body.From({run}).To(sprint).On("Sprint").Above(ahead, 1).Fade(0.2f);
  body.From({sprint}).To(run).Unless("Sprint").Fade(0.2f);
  body.From({sprint}).To(run).Below(ahead, 0.9f).Fade(0.2f);
  // With reload among the resting states, setting off ends the body's reload, while the arms'
  // layer carries on with its own.
  ConnectGoing({start, stand, reload}, run, stand);
  ConnectGoing({crouch}, sneak, crouch);
  ConnectGoing({lie}, crawl, lie);
  ConnectGoing({downed}, drag, downed);
  ConnectGoing({swimStill}, swim, swimStill);
  body.From({start}).To(stand);
}

/// Between standing and going within one stance.
void BodyLayer::ConnectGoing(const States& still, int going, int stopped) {
  constexpr float least = 0.1f;
  AddMoving(least, [&] { return body.From(still).To(going).Fade(0.2f); });
  // One way with four conditions: both axes must lie between -0.1 and 0.1. At 0.05 aside and 0.3
  // ahead he is still going.
  body.From({going})
      .To(stopped)
      .Below(ahead, least)
      .Above(ahead, -least)
      .Below(side, least)
      .Above(side, -least)
      .Fade(0.25f);
}

/// What comes too late must not start anything when the state changes.
void BodyLayer::ForgetWhatIsMissed() {
  // These ways start from every state, so they must be added after all others that use the same
  // triggers. A Jump while lying ends here instead of lifting him once he stands.
  for (const char* missed : {"Jump", "LandHeavy", "Pickup", "MotoLift", "CarGetOutL", "CarGetOutR", "CarGetOut"})
    body.FromAll().Stay().On(missed);
}

}  // namespace

// The order of the calls is the order of priority. Die comes first so that nothing outruns death,
// and ChangeStances precedes LeaveTheGround so that running on is tried before landing. Speeds and
// hands add no ways and could be set at any point.
void BuildBody(LayerBuilder layer) {
  BodyLayer body{layer};
  body.SetSpeeds();
  body.PlaceHands();
  body.Die();
  body.UseVehicles();
  body.ChangeStances();
  body.LeaveTheGround();
  body.UseHands();
  body.StartAndStop();
  body.ForgetWhatIsMissed();
}

}  // namespace human
