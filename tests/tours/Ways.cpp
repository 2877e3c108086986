#include <deque>
#include <map>
#include <ranges>

#include "combatants/movement/ThirdPersonController.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "match/teams/SpawnPointChief.h"
#include "support/Walker.h"
#include "support/WayAround.h"
#include "world/objects/Doors.h"

/// Whoever goes where he sees a way is stopped by nothing that he would not expect: no ledge as low as a kerb, nothing
/// unseen. From where players appear, somebody looks around on the whole map, through open doors and up the stairs, and
/// then goes each of these ways with his own feet: upright, crouching, crawling, and a little way out into the water.
namespace {

/// The walls that end a level are unseen, but stand where its rim is.
constexpr LayerMask seen = GameLayers::CameraMask | GameLayers::Of(GameLayers::Car, GameLayers::DontUseAim,
                                                                   GameLayers::Streetlight, GameLayers::IgnoreRay);

float HeightBelow(Vector3 place) {
  constexpr float deepest = 3;
  const auto below = Physics::CastRayThrough(place + Vector3::Up, -Vector3::Up, deepest, seen | GameLayers::GroundMask);
  const auto ground = std::ranges::find_if(below, [](const RayHit& hit) { return !hit.collider->IsTrigger(); });
  return ground == below.end() ? place.y - deepest : ground->point.y;
}

bool ReachesToHisKnees(Vector3 ground, float girth) {
  const auto around =
      Physics::OverlapBox(ground + Vector3::Up * 0.35f, {girth, 0.1f, girth}, Quaternion::Identity, seen);
  return std::ranges::any_of(around, [](const Ref<Collider>& collider) { return !collider->IsTrigger(); });
}

/// Nothing on it looks higher than a kerb. The flank of a slope does, a little further up.
bool IsEven(Vector3 from, Vector3 to, float girth) {
  constexpr float look = 0.2f, highestKerb = 0.22f, lowestLedge = 0.1f;
  const int looks = RoundedUp(Distance(from, to) / look);
  const Vector3 aside = Cross(Vector3::Up, to - from).Normalized() * 0.7f;
  for (Vector3 last = from; const int i : std::views::iota(1, looks + 1)) {
    const Vector3 ahead = Lerp(from, to, static_cast<float>(i) / static_cast<float>(looks));
    const Vector3 next{ahead.x, HeightBelow({ahead.x, last.y, ahead.z}), ahead.z};
    const auto rise = [&](Vector3 beside) { return HeightBelow(next + beside) - HeightBelow(last + beside); };
    if (next.y > last.y + highestKerb || ReachesToHisKnees(next, girth)) return false;
    if (next.y > last.y + lowestLedge && std::max(rise(aside), rise(-aside)) > highestKerb) return false;
    last = next;
  }
  return true;
}

bool IsDry(Vector3 place) {
  constexpr float high = 50;
  return !Physics::CastRay(place + Vector3::Up * high, -Vector3::Up, high, GameLayers::Of(GameLayers::Water));
}

class Explorer {
 public:
  /// He swims so many ways out from land.
  Explorer(Walker& walker, float stride, std::size_t mostPlaces, int farthestOut)
      : _feet(*walker.player.object.Find<CharacterController>()),
        _stride(stride),
        _mostPlaces(mostPlaces),
        _farthestOut(farthestOut) {
    _feet.SetEnabled(true);
  }

  void LookAround(Vector3 start) {
    std::deque<Spot> open;
    const auto reach = [&](Vector3 place, int waysSwum) {
      const Spot spot{Rounded(place.x / _stride), Rounded(place.y / 2), Rounded(place.z / _stride)};
      if (_places.try_emplace(spot, place, waysSwum).second) open.push_back(spot);
    };
    for (reach(start, 0); !open.empty() && _places.size() < _mostPlaces; open.pop_front())
      for (const Vector3 way : {Vector3::Right, -Vector3::Right, Vector3::Forward, -Vector3::Forward}) {
        const auto [from, waysSwum] = _places.at(open.front());
        const std::optional<Vector3> end = GoStraight(from, from + way * _stride, 0.01f);
        if (!end || !IsEven(from, *end, std::max(_feet.Radius(), 0.3f))) continue;
        const int swum = IsDry(*end) ? 0 : waysSwum + 1;
        if (swum > _farthestOut) continue;
        Go(from, *end);
        reach(*end, swum);
      }
  }

  int Ways() const { return _ways; }

 private:
  using Spot = std::tuple<int, int, int>;

  void Go(Vector3 from, Vector3 to) {
    constexpr float there = 0.45f;
    const float step = std::min(0.12f, _feet.Radius() / 2);
    ++_ways;
    _feet.object.SetPosition(from + Vector3::Up * 0.05f);
    _feet.Move({0, -0.2f, 0});
    if (!_feet.IsGrounded()) return;  // it was the edge of a roof
    for (float walked = 0; walked < 2 * Distance(from, to); walked += step) {
      const Vector3 left = ProjectOnPlane(to - _feet.object.Position(), Vector3::Up);
      if (left.Length() < there) return;
      _feet.Move(left.Normalized() * step - Vector3::Up * (_feet.IsGrounded() ? 0 : step));
    }
    const Vector3 here = _feet.object.Position();
    ADD_FAILURE() << "stopped at " << here.x << " " << here.y << " " << here.z << " on the way to " << to.x << " "
                  << to.y << " " << to.z;
  }

  CharacterController& _feet;
  const float _stride;
  const std::size_t _mostPlaces;
  const int _farthestOut;
  std::map<Spot, std::pair<Vector3, int>> _places;  // with the ways that one has swum there
  int _ways = 0;
};

/// `stride` is the length of a way, in metres: the larger the level, the longer.
void FollowTheWaysOf(const char* level, float stride) {
  OpenLevel(level);
  for (const Ref<DoorUnit>& door : Scenes::FindAll<DoorUnit>()) door->SwitchDoor(true);
  Walker walker(JoinMatch());
  struct Gait {
    PlayerState stance;
    std::size_t mostPlaces;
    int farthestOut = 0;
  };
  // Who swims is as large as who crouches.
  for (const Gait& gait :
       {Gait{PlayerState::Stand, 12'000}, {PlayerState::Crouch, 3000, 3}, {PlayerState::Liedown, 3000}}) {
    walker.motor.ChangeState(gait.stance);
    Explorer explorer(walker, stride, gait.mostPlaces, gait.farthestOut);
    const SpawnPointChief& chief = *SpawnPointChief::instance;
    for (const auto* areas : {&chief.deathMatchSpawnPoints, &chief.redTeamSpawnPoints, &chief.blueTeamSpawnPoints})
      for (const SpawnPointGroup& area : *areas)
        for (const SpawnPoint& point : area.listPoints) explorer.LookAround(point.position);
    EXPECT_GT(explorer.Ways(), 1000);
  }
}

}  // namespace

GAME_TEST(Ways, Level1) { FollowTheWaysOf("Level1", 6); }
GAME_TEST(Ways, Brawlfields1) { FollowTheWaysOf("Brawlfields1", 6); }
GAME_TEST(Ways, ball1_stadium) { FollowTheWaysOf("ball1_stadium", 2); }
GAME_TEST(Ways, cr_1) { FollowTheWaysOf("cr_1", 1.5f); }
GAME_TEST(Ways, cr_2) { FollowTheWaysOf("cr_2", 1.5f); }
GAME_TEST(Ways, critter1_glade) { FollowTheWaysOf("critter1_glade", 1.5f); }
GAME_TEST(Ways, mech1_avenue) { FollowTheWaysOf("mech1_avenue", 2); }
GAME_TEST(Ways, mech2_quarry) { FollowTheWaysOf("mech2_quarry", 2); }
GAME_TEST(Ways, pvp1_island) { FollowTheWaysOf("pvp1_island", 1.6f); }
GAME_TEST(Ways, pvp6_port) { FollowTheWaysOf("pvp6_port", 1.5f); }
GAME_TEST(Ways, pvp8_hospital) { FollowTheWaysOf("pvp8_hospital", 1.5f); }
GAME_TEST(Ways, pvp11_Zombie) { FollowTheWaysOf("pvp11_Zombie", 1.5f); }
GAME_TEST(Ways, race1_valley) { FollowTheWaysOf("race1_valley", 3); }
GAME_TEST(Ways, sky1_islands) { FollowTheWaysOf("sky1_islands", 1.5f); }
GAME_TEST(Ways, tank1_ridge) { FollowTheWaysOf("tank1_ridge", 2); }
