// Every property that games write for each other: its values, and who may write it. A new one is a line here.

#include "engine/network/PropertyRules.h"
#include "foundation/TypeGame.h"
#include "match/objectives/VictoryPointManager.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/properties/PlayerPropsKeys.h"

namespace {

using Range = PropertyRange;
using Writer = PropertyRule::Writer;

// For values of which only the lower end is limited, such as times, view numbers and counters.
constexpr int32_t anyNumber = INT32_MAX;
// The first bounds the moments of a round and of the last distribution, the second those that
// should lie close to the present, such as the start of a countdown.
constexpr double longestRound = 3600, clockTolerance = 60;  // seconds
// Also the limit for the text under each "WearableGraphic*" key, as those hold ids too.
constexpr int longestId = 100;                              // of a product, a scene, a skin

// All members of TypeGame joined by OR: members 1, 2 and 4 would give 7. As an upper bound it lets
// through each single type and every combination, and a new member widens it without a change
// here. It is worked out at start-up, and variables of one file are initialised from top to
// bottom, so it has to stand above ofRooms; below it, the rules would copy a 0.
const int32_t allModes = [] {
  int32_t modes = 0;
  for (const auto& [name, mode] : MembersOf(TypeGame()).All()) modes |= mode;
  return modes;
}();

// Each line holds a key, the range of its values and who may write it. What is settled when a room
// is made belongs to its creator: type, level, the search fields and the waiting room's band. What
// changes while the room lives belongs to the master. Many keys are spelled out here and must
// match the names in TypeCustomProperties letter for letter, so renaming a member there needs the
// same change here. Moment and Deadline are not interchangeable: the round times, kept as double,
// use the first, while StartRaceTime and FinalCountDown, kept as float, use the second.
const PropertyRule ofRooms[] = {
    // --- A match ---
    {"TypeGame", Range::Whole(0, allModes), Writer::Creator},
    {"NameLevel", Range::Text(longestId), Writer::Creator},
    {"IsPartyRoom", Range::Flag(), Writer::Creator},
    {"TimeStartRoom", Range::Whole(0, anyNumber), Writer::Creator},
    {"EndBrawlfield", Range::Flag(), Writer::Master},
    {"RavloWinner", Range::Whole(0, anyNumber), Writer::Master},
    {"AirDropSettings", Range::Text(5000), Writer::Master},
    {"RavloNumOfPlanePath", Range::Whole(0, 1000), Writer::Master},
    {"RavloSphereSettings", Range::Text(5000), Writer::Master},
    {"ListIndexPoint", Range::Text(5000), Writer::Master},
    {"ListIndexCritterra", Range::Text(5000), Writer::Master},
    {"IndexSpawnCritterra", Range::Whole(0, 1000), Writer::Master},
    {"PVPChestCooldown", Range::Text(5000), Writer::Master},

    // --- Its rounds ---
    {"IndexRound", Range::Whole(0, 1'000'000), Writer::Master},
    {"TimerStarted", Range::Flag(), Writer::Master},
    {"StartRoundTime", Range::Moment(longestRound), Writer::Master},
    {"EndRoundTime", Range::Moment(longestRound), Writer::Master},
    {"RoomTimerStartTimer", Range::Moment(clockTolerance), Writer::Master},
    {"StartRaceTime", Range::Deadline(clockTolerance), Writer::Master},
    {"FinalCountDown", Range::Deadline(clockTolerance), Writer::Master},
    {"One", Range::Whole(-100'000, 100'000), Writer::Master},
    {"Two", Range::Whole(-100'000, 100'000), Writer::Master},
    {"red", Range::Whole(0, 100'000), Writer::Master},
    {"blue", Range::Whole(0, 100'000), Writer::Master},
    {"Sides", Range::Table(300, 2), Writer::Master},
    {"ZombieTurns", Range::Table(300, 1'000'000), Writer::Master},
    {"Verdict", Range::Table(300, anyNumber), Writer::Master},
    {"VerdictBefore", Range::Table(300, anyNumber), Writer::Master},
    {"VerdictBeforeThat", Range::Table(300, anyNumber), Writer::Master},
    {VictoryPointManager::ROOM_PROP_AWARDS, Range::Table(300, 100'000), Writer::Master},
    {VictoryPointManager::ROOM_PROP_HASH_KEY, Range::Table(300, anyNumber), Writer::Master},
    {VictoryPointManager::ROOM_PROP_CAST, Range::Table(300, anyNumber), Writer::Master},
    {"VictoryPointsCast_*", Range::Text(20'000), Writer::Master},

    // --- What the lobby's searches ask for ---
    {"C0", Range::Whole(0, allModes), Writer::Creator},
    {"C1", Range::Whole(0, 1000), Writer::Creator},
    {"C2", Range::Text(5), Writer::Creator},
    {"C3", Range::Text(5), Writer::Creator},
    {"C4", Range::Whole(0, 1000), Writer::Creator},
    {"C5", Range::Text(longestId), Writer::Creator},

    // --- Rooms in which players wait for a match ---
    {MatchmakingKeys::PRIORITY_KEY, Range::Whole(0, 2), Writer::Creator},
    {MatchmakingKeys::BOILER, Range::Whole(0, 1000), Writer::Creator},
    {MatchmakingKeys::IN_PARTY, Range::Flag(), Writer::Creator},
    {MatchmakingKeys::ROOM_INFO_KEY, Range::Text(200'000), Writer::Master},
    {MatchmakingKeys::TIME_LAST_DISTRIBUTE, Range::Moment(longestRound), Writer::Master},
};

using Keys = PlayerPropsKeys;

// No writer is named here, so the default of PropertyRule holds. A lower bound of -1 admits the
// "none" that NetPlayerProps falls back to, and NetGroupManager really sends it for the group when
// it is destroyed. Groups end at 255 because NetPlayerProps narrows them to uint8_t, where 256
// would turn into 0, the group that reaches all. The lists of party members hold 200: four ids of
// the full 40 with three separators of 3 between them take 169, five would take 212.
const PropertyRule ofPlayers[] = {
    {Keys::nickname, Range::Text(800)},
    {Keys::playerId, Range::Text(40)},
    {Keys::partyId, Range::Whole(-1, anyNumber)},
    {Keys::netGroupId, Range::Whole(-1, 255)},
    {Keys::startPVP, Range::Flag()},
    {Keys::isReadyForRound, Range::Flag()},
    {Keys::awaitsStart, Range::Flag()},
    {Keys::killerId, Range::Whole(-100'000, anyNumber)},
    {Keys::stackZombieBoost, Range::Whole(0, 1000)},
    {"score", Range::Whole(-1'000'000, 1'000'000)},

    {Keys::armor, Range::Text(longestId)},
    {Keys::hat, Range::Text(longestId)},
    {Keys::boots, Range::Text(longestId)},
    {Keys::skin, Range::Text(longestId)},
    {Keys::utils, Range::Text(longestId)},
    {Keys::weapon, Range::Text(longestId)},
    {Keys::defaultWeapon, Range::Text(longestId)},
    {Keys::itemWeaponExport, Range::Text(3000)},
    {Keys::hasWeapon, Range::Flag()},
    {"WearableGraphic*", Range::Text(longestId)},

    {Keys::carSeat, Range::Whole(0, 100)},
    {Keys::isInCar, Range::Flag()},
    {Keys::carWeAreInId, Range::Whole(-1, anyNumber)},
    {Keys::hasCar, Range::Flag()},
    {Keys::privateCarId, Range::Whole(-1, anyNumber)},
    {Keys::privateCarPosition, Range::Place()},
    {Keys::privateCarRotation, Range::Rotation()},
    {Keys::carSkin, Range::Text(longestId)},

    {Keys::reductionDamageBodyIsAllWeapon, Range::Flag()},
    {Keys::reductionDamageBodyParameters, Range::Text(5000)},
    {Keys::reductionDamageBodyValuePercent, Range::Fraction(-100, 1000)},
    {Keys::reductionDamageHeadIsAllWeapon, Range::Flag()},
    {Keys::reductionDamageHeadParameters, Range::Text(5000)},
    {Keys::reductionDamageHeadValuePercent, Range::Fraction(-100, 1000)},

    {Keys::startFindGame, Range::Whole(0, anyNumber)},
    {Keys::boiler, Range::Whole(0, 1000)},
    {Keys::keyPartyIds, Range::Text(200)},
    {Keys::matesAway, Range::Text(200)},
    {Keys::keyCountBadCreateRoom, Range::Whole(0, anyNumber)},
    {Keys::keyCountBadDistributor, Range::Whole(0, anyNumber)},
};

// Nothing else in this file uses these two objects by name; constructing them at start-up is what
// puts the tables to use. They stand below the tables because those must be filled first, and
// being static like them, they never outlive the arrays.
const PropertyRules forRooms(PropertyRules::Of::Rooms, ofRooms);
// Players have a set of their own, so a line moved from one table to the other applies to a
// different kind of owner.
const PropertyRules forPlayers(PropertyRules::Of::Players, ofPlayers);

}  // namespace
