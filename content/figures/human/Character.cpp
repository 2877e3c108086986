#include "content/Builder.h"
#include "content/figures/MachineBuilder.h"
#include "content/figures/human/Human.h"
#include "engine/animation/Animator.h"

/// The animation machine of players: legs and bodies on the first layer, arms with weapons on the second. Its
/// parameters and the names of its states are what game code goes by.

namespace {

using States = std::vector<int>;

States operator+(States a, const States& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

void AddParameters(MachineBuilder& machine) {
  machine.Bools({"IsGrounded"}, true);
  machine.Bools({"IsIdle", "IsMoving", "PoseIsStanding", "PoseIsCrouching", "PoseIsProne", "PoseIsSwimming", "Downed",
                 "OnLadder", "RollHeight", "Sprint", "WeaponIsPullable", "WeaponShootHold", "WeaponAim", "FPSEdit"});
  machine.Floats({"SpeedStraight", "SpeedSide", "WeaponPull"});
  machine.Floats(
      {"CrouchSprintSpeedMulti", "WeaponShootSpeed", "WeaponReloadSpeed", "ReloadSPEED", "ShootSPEED", "HealSpeed"}, 1);
  machine.Triggers({"Jump",
                    "LandHeavy",
                    "PoseSwim",
                    "PoseStandUp",
                    "PoseCrouch",
                    "PoseProne",
                    "PoseDown",
                    "PoseFall",
                    "Revive",
                    "QuickStand",
                    "QuickProne",
                    "QuickSit",
                    "StandUp",
                    "Die",
                    "Pickup",
                    "FreefallMode",
                    "ParachuteMode",
                    "MotoLift",
                    "CarGetInL",
                    "CarGetInR",
                    "CarGetOutL",
                    "CarGetOutR",
                    "CarGetOut",
                    "CarModeDriver",
                    "CarModePassengerL",
                    "WeaponShoot",
                    "WeaponShootL",
                    "WeaponShootR",
                    "WeaponShootLAlt",
                    "WeaponShootRAlt",
                    "WeaponReload",
                    "WeaponShootJump",
                    "WeaponReloadStop",
                    "WeaponEmpty",
                    "WeaponHolster",
                    "WeaponDemo",
                    "WeaponHeal",
                    "HealStop",
                    "CarModePassengerR",
                    "CarModePassengerBack"});
}

/// Four ways, open from that speed on in any direction.
template <typename Way>
void AddMoving(float speed, Way way) {
  way().Above("SpeedStraight", speed);
  way().Below("SpeedStraight", -speed);
  way().Above("SpeedSide", speed);
  way().Below("SpeedSide", -speed);
}

/// Between standing and going within one stance.
void ConnectGoing(LayerBuilder& layer, const States& still, int going, int stopped) {
  constexpr float least = 0.1f;
  AddMoving(least, [&] { return layer.From(still).To(going).Fade(0.2f); });
  layer.From({going})
      .To(stopped)
      .Below("SpeedStraight", least)
      .Above("SpeedStraight", -least)
      .Below("SpeedSide", least)
      .Above("SpeedSide", -least)
      .Fade(0.25f);
}

void BuildBody(LayerBuilder body) {
  const char *x = "SpeedSide", *y = "SpeedStraight";
  // A speed of 2 is 5 m/s upright and 2 m/s crouching; in the other stances all of it is 1.
  const float d = 1.4142f;
  const int start = body.State("Start", "stand");
  const int stand = body.State("Stand", "stand");
  const int run = body.Blend("Run", x, y,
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
                              {"runForwardRight", {d, d}},
                              {"runRight", {2, 0}},
                              {"runBackRight", {d, -d}},
                              {"runBack", {0, -2}},
                              {"runBackLeft", {-d, -d}},
                              {"runLeft", {-2, 0}},
                              {"runForwardLeft", {-d, d}}});
  const int sprint = body.State("Sprint", "sprint");
  const int crouch = body.State("Crouch", "crouch");
  const int sneak = body.Blend("Sneak", x, y,
                               {{"sneakOnTheSpot", {0, 0}},
                                {"creepForward", {0, 1}},
                                {"creepBack", {0, -1}},
                                {"creepLeft", {-1, 0}},
                                {"creepRight", {1, 0}},
                                {"sneakForward", {0, 2}},
                                {"sneakForwardRight", {d, d}},
                                {"sneakRight", {2, 0}},
                                {"sneakBackRight", {d, -d}},
                                {"sneakBack", {0, -2}},
                                {"sneakBackLeft", {-d, -d}},
                                {"sneakLeft", {-2, 0}},
                                {"sneakForwardLeft", {-d, d}}});
  const auto goFourWays = [&](const char* name, std::array<const char*, 4> clips) {
    return body.Blend(name, x, y, {{clips[0], {0, 1}}, {clips[1], {0, -1}}, {clips[2], {-1, 0}}, {clips[3], {1, 0}}});
  };
  const int lie = body.State("Lie", "lie"), lieDown = body.State("LieDown", "lieDown");
  const int getUp = body.State("GetUp", "getUp"), getUpCrouching = body.State("GetUp", "getUpCrouching");
  const int crawl = goFourWays("Crawl", {"crawlForward", "crawlBack", "crawlLeft", "crawlRight"});
  const int downed = body.State("Downed", "downed");
  const int drag = goFourWays("Drag", {"dragForward", "dragBack", "dragLeft", "dragRight"});
  const int swimStill = body.State("Float", "float");
  const int swim = goFourWays("Swim", {"swimForward", "swimBack", "swimLeft", "swimRight"});
  const int climb = body.State("Climb", "climb");
  body.SpeedBy(climb, y);
  body[climb].speed = 0.5f;  // 2 is up, -2 down

  const int jump = body.State("Jump", "jump"), fall = body.State("Fall", "fall");
  const int land = body.State("Land", "land"), landHeavily = body.State("LandHeavily", "landHeavily");
  const int plunge = body.State("Plunge", "fallWildly"), roll = body.State("Roll", "roll");
  const int dive = body.State("Dive", "dive");
  const int hang = body.Blend("Hang", x, y, {{"hang", {0, 0}}, {"hangLeft", {-0.5f, 0}}, {"hangRight", {0.5f, 0}}});

  const int die = body.State("Die", "die");
  const int standUp = body.State("StandUp", "standUp"), revive = body.State("Revive", "revive");
  const int pickUpStanding = body.State("Pickup S", "pickUpStanding");
  const int pickUpCrouching = body.State("Pickup C", "pickUpCrouching");
  const int pickUpLying = body.State("Pickup P", "pickUpLying");
  const int reload = body.State("Reload", "reloadStanding"), reloadLying = body.State("Reload P", "reloadLying");
  body.SpeedBy(reload, "WeaponReloadSpeed");
  body.SpeedBy(reloadLying, "WeaponReloadSpeed");

  const int boardLeft = body.State("CarGetInL", "boardLeft"), boardRight = body.State("CarGetInR", "boardRight");
  const int drive = body.Blend("Car", x, y, {{"drive", {0, 0}}, {"driveLeft", {-0.5f, 0}}, {"driveRight", {0.5f, 0}}});
  const int rideLeft = body.State("Car", "rideLeft"), rideRight = body.State("Car", "rideRight");
  const int rideBack = body.State("Car", "rideBack");
  const int leaveLeft = body.State("CarGetOutL", "leaveLeft"), leaveRight = body.State("CarGetOutR", "leaveRight");
  const int liftBike = body.State("MotoLift", "liftBike");

  const States upright{stand, run, sprint, land, reload}, crouching{crouch, sneak},
      lying{lie, crawl, reloadLying, lieDown};
  const States hurt{downed, drag}, swimming{swimStill, swim}, riding{drive, rideLeft, rideRight, rideBack};
  const States inTheAir{jump, fall, plunge, dive, hang, roll}, boarding{boardLeft, boardRight};
  const States leaving{leaveLeft, leaveRight}, gettingUp{standUp, revive, getUp, getUpCrouching};

  // Hands on the weapon only where the clip says so.
  for (const States& busy : {swimming,
                             hurt,
                             riding,
                             boarding,
                             leaving,
                             gettingUp,
                             {climb, die, plunge, dive, hang, roll, liftBike, pickUpStanding, pickUpCrouching}})
    for (const int state : busy) body[state].placement = {0, 0};
  body[reloadLying].placement = {0, 1};
  body[pickUpLying].placement = {1, 0};

  // Who is dead hears of landings and of what he was about to do, and only a respawn raises him.
  body.FromAll().To(die).On("Die").Fade(0.12f);
  body.From({die}).To(stand).On("QuickStand").Fade(0.15f);
  body.From({die}).To(standUp).On("StandUp");
  for (const char* trigger : {"PoseStandUp", "PoseCrouch", "PoseProne", "PoseSwim", "PoseDown", "PoseFall", "Revive",
                              "QuickSit", "QuickProne", "FreefallMode", "ParachuteMode"})
    body.From({die}).Stay().On(trigger);

  // --- Vehicles ---
  body.From({drive, rideLeft, rideRight, rideBack}).To(leaveLeft).On("CarGetOutL");
  body.From({drive, rideLeft, rideRight, rideBack}).To(leaveRight).On("CarGetOutR");
  body.From({drive, rideLeft, rideRight, rideBack}).To(leaveLeft).On("CarGetOut");
  body.From(boarding).Stay().On("CarGetInL");
  body.From(boarding).Stay().On("CarGetInR");
  const auto sitDown = [&](const States& from, float after) {
    body.From(from).To(drive).On("CarModeDriver").After(after);
    body.From(from).To(rideLeft).On("CarModePassengerL").After(after);
    body.From(from).To(rideRight).On("CarModePassengerR").After(after);
    body.From(from).To(rideBack).On("CarModePassengerBack").After(after);
  };
  sitDown(boarding, 1);
  body.From(boarding).To(drive).After(1);
  sitDown(riding, 0);
  const States outside = upright + crouching + lying + hurt + swimming + inTheAir + leaving + gettingUp +
                         States{start, climb, landHeavily, liftBike, pickUpStanding, pickUpCrouching, pickUpLying};
  body.From(outside).To(boardLeft).On("CarGetInL").After(0.05f);
  body.From(outside).To(boardRight).On("CarGetInR").After(0.05f);
  // Who changes weapons on his seat begins anew with other clips: he need not get in again.
  body.From(outside).To(drive).On("CarGetInL");
  body.From(outside).To(drive).On("CarGetInR");
  body.From(leaving).Stay().On("QuickStand");
  body.From(leaving).To(stand).After(1);
  body.From(upright).To(liftBike).On("MotoLift");
  body.From({liftBike}).To(stand).After(1);

  // --- Stances ---
  const States gettingAbout = upright + crouching + lying + hurt + swimming + inTheAir + gettingUp +
                              States{start, climb, landHeavily, pickUpStanding, pickUpCrouching, pickUpLying};
  for (const char* trigger : {"QuickStand", "PoseStandUp"}) body.From(upright).Stay().On(trigger);
  for (const char* trigger : {"QuickSit", "PoseCrouch"}) body.From(crouching).Stay().On(trigger);
  for (const char* trigger : {"QuickProne", "PoseProne"}) body.From(lying).Stay().On(trigger);
  body.From(swimming).Stay().On("PoseSwim");
  body.From(gettingAbout + riding).To(stand).On("QuickStand").Fade(0.15f);
  body.From(gettingAbout).To(crouch).On("QuickSit").Fade(0.15f);
  body.From(gettingAbout).To(lie).On("QuickProne").Fade(0.15f);
  AddMoving(1, [&] { return body.From({jump, fall}).To(run).On("PoseStandUp").Fade(0.1f); });  // without a stop
  AddMoving(1, [&] { return body.From({fall}).To(run).On("IsGrounded").Fade(0.1f); });
  body.From({jump, fall, plunge, dive, hang}).To(land).On("PoseStandUp").Fade(0.08f);
  body.From({getUp}).Stay().On("PoseStandUp");
  body.From(lying).To(getUp).On("PoseStandUp");
  body.From(lying).To(getUpCrouching).On("PoseCrouch");
  body.From(upright + crouching).To(lieDown).On("PoseProne");
  body.From({lieDown}).To(lie).After(1);
  body.From({getUp}).To(stand).After(1);
  body.From({getUpCrouching}).To(crouch).After(1);
  body.From(gettingAbout).To(stand).On("PoseStandUp").Fade(0.3f);
  body.From(gettingAbout).To(crouch).On("PoseCrouch").Fade(0.3f);
  body.From(gettingAbout).To(lie).On("PoseProne").Fade(0.5f);
  body.From(gettingAbout).To(swimStill).On("PoseSwim").Fade(0.35f);
  body.From(gettingAbout + riding).To(downed).On("PoseDown").Fade(0.4f);
  body.From(gettingAbout).To(revive).On("Revive");
  body.From(gettingAbout).To(standUp).On("StandUp");
  body.From({revive}).To(crouch).After(1);
  body.From({standUp}).To(stand).After(1);

  // --- Off the ground ---
  body.From(gettingAbout).To(dive).On("FreefallMode").Fade(0.3f);
  body.From(gettingAbout).To(hang).On("ParachuteMode").Fade(0.3f);
  body.From(gettingAbout).To(plunge).On("PoseFall").Fade(0.2f);
  body.From(upright + crouching + inTheAir + States{start}).To(climb).On("OnLadder").Fade(0.2f);
  body.From({climb}).To(stand).Unless("OnLadder").On("IsGrounded").Fade(0.2f);
  body.From({climb}).To(fall).Unless("OnLadder").Fade(0.2f);
  body.From(upright + States{jump, fall, plunge}).To(roll).On("RollHeight").Fade(0.08f);
  body.From({roll}).To(stand).After(1).Unless("RollHeight");
  body.From(upright + States{jump, fall, plunge}).To(landHeavily).On("LandHeavy").Fade(0.06f);
  body.From({landHeavily}).To(stand).After(1);
  body.From(upright + crouching + States{jump, fall}).To(jump).On("Jump").Fade(0.06f).Again();
  body.From({jump}).To(fall).After(1).Fade(0.2f);
  body.From({jump}).To(land).After(0.5f).On("IsGrounded").Fade(0.06f);
  body.From({fall}).To(land).On("IsGrounded").Fade(0.06f);
  body.From({stand, run, sprint, crouch, sneak}).To(fall).Unless("IsGrounded").Fade(0.35f);
  body.From({land}).To(run).Above(y, 0.5f).After(0.3f).Fade(0.2f);
  body.From({land}).To(stand).After(1);

  // --- Hands full ---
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

  // --- Standing and going ---
  body.From({start}).To(lie).On("PoseIsProne");
  body.From({start}).To(crouch).On("PoseIsCrouching");
  body.From({start}).To(swimStill).On("PoseIsSwimming");
  body.From({run}).To(sprint).On("Sprint").Above(y, 1).Fade(0.2f);
  body.From({sprint}).To(run).Unless("Sprint").Fade(0.2f);
  body.From({sprint}).To(run).Below(y, 0.9f).Fade(0.2f);
  ConnectGoing(body, {start, stand, reload}, run, stand);
  ConnectGoing(body, {crouch}, sneak, crouch);
  ConnectGoing(body, {lie}, crawl, lie);
  ConnectGoing(body, {downed}, drag, downed);
  ConnectGoing(body, {swimStill}, swim, swimStill);
  body.From({start}).To(stand);

  // Too late for these: they must not start anything when the state changes.
  for (const char* missed : {"Jump", "LandHeavy", "Pickup", "MotoLift", "CarGetOutL", "CarGetOutR", "CarGetOut"})
    body.FromAll().Stay().On(missed);
}

void BuildArms(LayerBuilder arms) {
  const int start = arms.State("Start", "hold");
  const int free = arms.State("Free");  // the body's clip moves the arms too
  const int lying = arms.State("Free");
  const int dead = arms.State("Free"), onLadder = arms.State("Free"), rolling = arms.State("Free"),
            busy = arms.State("Free");
  const int hold = arms.State("Hold", "hold"), relax = arms.State("Relax", "relax");
  const int carry = arms.State("Carry", "carry"), aim = arms.State("Aim", "aim"), steady = arms.State("Steady", "aim");
  const int shoot = arms.State("Shoot", "shoot"), shootLeft = arms.State("Shoot", "shootLeft");
  const int swing = arms.State("Shoot", "swing"), punchDown = arms.State("Shoot", "punchDown");
  const int shootLying = arms.State("Shoot", "shootLying");
  const int reload = arms.State("Reload", "reload"), empty = arms.State("Empty", "clickEmpty");
  const int holster = arms.State("Holster", "holster"), demo = arms.State("Demo", "show");
  const int heal = arms.State("Heal", "heal");
  const int pull = arms.Blend("Pull", "WeaponPull", "SpeedSide", {{"pullSlack", {0, 0}}, {"pullFull", {1, 0}}});

  const States shots{shoot, shootLeft, swing, punchDown};
  for (const int state : {shoot, shootLeft, shootLying}) arms.SpeedBy(state, "WeaponShootSpeed");
  for (const int state : {swing, punchDown}) arms[state].speed = 2, arms[state].placement = {0, 0};
  arms.SpeedBy(reload, "WeaponReloadSpeed");
  arms.SpeedBy(heal, "HealSpeed");
  arms[reload].placement = {0, 1};
  arms[heal].placement = {0, 0};

  // --- When the body needs the arms ---
  arms.FromAll().To(dead).On("Die");
  arms.From({dead}).To(hold).On("QuickStand").Fade(0.3f);
  arms.From({dead}).To(busy).On("StandUp");
  for (const char* trigger :
       {"PoseSwim", "PoseDown", "PoseFall", "FreefallMode", "ParachuteMode", "CarGetInL", "CarGetInR"})
    arms.FromAll({dead}).To(free).On(trigger);
  for (const char* trigger : {"PoseProne", "QuickProne"}) arms.FromAll({dead}).To(lying).On(trigger).Fade(0.4f);
  arms.From({start}).To(lying).On("PoseIsProne");
  arms.From({start}).To(free).On("PoseIsSwimming");
  for (const char* trigger : {"PoseStandUp", "PoseCrouch"}) arms.From({lying}).To(busy).On(trigger);
  for (const char* trigger : {"PoseStandUp", "PoseCrouch", "QuickStand", "QuickSit"})
    arms.From({free, lying, busy}).To(hold).On(trigger).Fade(0.3f);
  const States armed{start, hold,      relax,  carry, aim,     steady, shoot, shootLeft,
                     swing, punchDown, reload, empty, holster, demo,   heal,  pull};
  arms.From(armed + States{free}).To(busy).On("Pickup");
  arms.From(armed + States{free}).To(busy).On("MotoLift");
  arms.From({free}).To(busy).On("Revive");
  arms.From({free}).To(busy).On("StandUp");
  arms.From({busy}).To(hold).After(1);
  arms.From(armed).To(onLadder).On("OnLadder");
  arms.From({onLadder}).To(hold).Unless("OnLadder");
  arms.From(armed).To(rolling).On("RollHeight").Fade(0.08f);
  arms.From({rolling}).To(hold).After(0.7f).Unless("RollHeight");

  // --- Shooting ---
  const States ready{start,     hold,  relax,     carry, aim,     steady, shoot,
                     shootLeft, swing, punchDown, empty, holster, demo,   pull};
  for (const char* trigger : {"WeaponShootR", "WeaponShootRAlt"}) {
    arms.From(ready).To(shoot).On(trigger).Fade(0.07f).Again();
    arms.From({lying, shootLying}).To(shootLying).On(trigger).Fade(0.07f).Again();
  }
  for (const char* trigger : {"WeaponShootL", "WeaponShootLAlt"})
    arms.From(ready).To(shootLeft).On(trigger).Fade(0.07f).Again();
  arms.From(ready).To(swing).On("WeaponShoot").Fade(0.08f).Again();
  arms.From(ready).To(punchDown).On("WeaponShootJump").Fade(0.08f).Again();
  arms.From(shots).To(steady).After(1).Fade(0.1f);
  arms.From({shootLying}).To(lying).After(1);

  // --- What takes its time ---
  arms.From(ready).To(reload).On("WeaponReload").Fade(0.2f);
  arms.From({reload}).To(hold).On("WeaponReloadStop").Fade(0.2f);
  arms.From(ready).To(empty).On("WeaponEmpty").Fade(0.08f);
  arms.From(ready).To(holster).On("WeaponHolster").Fade(0.1f);
  arms.From(ready).To(demo).On("WeaponDemo").Fade(0.2f);
  arms.From(ready + States{reload}).To(heal).On("WeaponHeal").Fade(0.2f);
  arms.From({heal}).To(hold).On("HealStop").Fade(0.2f);
  arms.From({reload}).To(hold).After(0.98f).Fade(0.1f);
  arms.From({empty, holster, demo}).To(hold).After(1).Fade(0.1f);
  const States resting{start, hold, relax, carry, aim, steady};
  arms.From(resting).To(pull).On("WeaponIsPullable").Above("WeaponPull", 0.01f).Fade(0.1f);
  arms.From({pull}).To(steady).Below("WeaponPull", 0.01f).Fade(0.05f);

  // --- At rest ---
  for (const char* raised : {"WeaponAim", "WeaponShootHold"})
    arms.From({start, hold, relax, carry, steady}).To(aim).On(raised).Fade(0.07f);
  arms.From({aim}).To(hold).Unless("WeaponAim").Unless("WeaponShootHold").Fade(0.25f);
  arms.From({hold, relax, steady}).To(carry).On("Sprint").Fade(0.25f);
  arms.From({carry}).To(hold).Unless("Sprint").Fade(0.2f);
  arms.From({steady}).To(hold).After(0.25f).Fade(0.3f);  // a second
  arms.From({hold}).To(relax).On("IsIdle").Fade(0.5f);
  arms.From({relax}).To(hold).Unless("IsIdle").Fade(0.25f);
  arms.From({start}).To(hold);

  for (const char* missed :
       {"WeaponShootR", "WeaponShootRAlt", "WeaponShootL", "WeaponShootLAlt", "WeaponShoot", "WeaponShootJump",
        "WeaponReload", "WeaponEmpty", "WeaponHolster", "WeaponDemo", "WeaponHeal"})
    arms.FromAll().Stay().On(missed);
}

void AddSet(ContentBuilder& content, const char* name, std::vector<std::pair<std::string, std::string>> clips) {
  content.AddAsset<AnimationSet>(Join("Figures/Human/", name), [clips = std::move(clips)](AnimationSet& set) {
    const auto clip = [](const std::string& path) { return Resources::Load<AnimationClip>("Figures/Human/" + path); };
    set.machine = Resources::Load<AnimationMachine>("Figures/Human/Machine");
    for (const auto& [original, by] : clips) set.replacements.push_back({clip(original), clip(by)});
  });
}

}  // namespace

ASSET(AnimationMachine, "Figures/Human/Machine") {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Human/Skeleton");
  MachineBuilder machine(asset, "Figures/Human/");
  AddParameters(machine);
  BuildBody(machine.Layer());
  BuildArms(machine.Layer());
}

CONTENT_GROUP() {
  std::vector<std::pair<std::string, std::string>> pistol;
  for (const char* clip : {"hold", "aim", "relax", "carry", "shoot", "shootLeft", "reload", "clickEmpty", "holster",
                           "show", "heal", "pullSlack", "pullFull", "lie", "shootLying"})
    pistol.push_back({clip, Join("Pistol/", clip)});
  const auto bare = [](const char* ready) {
    return std::vector<std::pair<std::string, std::string>>{
        {"hold", "swingFreely"}, {"relax", "swingFreely"}, {"carry", "swingFreely"}, {"aim", ready}, {"shoot", ready}};
  };
  auto fists = bare("guard");
  fists.push_back({"swing", "punchRight"});
  fists.push_back({"shootLeft", "punchLeft"});

  AddSet(content, "Rifle", {});
  AddSet(content, "Pistol", std::move(pistol));
  AddSet(content, "Melee", bare("wield"));
  AddSet(content, "Fists", std::move(fists));
}

/// Somebody who stands there with a rifle, to be given a life of his own.
TEMPLATE("Figures/Human/Person") {
  human::AddBones(root);
  root.Add<Animator>().animations = Resources::Load<AnimationSet>("Figures/Human/Rifle");
}
