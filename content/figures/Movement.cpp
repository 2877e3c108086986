/*
 * Builds functions of time that answer with a posture, and samples them into animation clips. One
 * kind blends between keyed postures, one works out steps from a gait, and one wraps another
 * movement so that its legs turn with the hips. They keep nothing between calls, so seconds can be
 * asked for in any order, even backwards. For a clip, each picture's posture is solved into bone
 * turns, checked against sudden jumps and stored in the tracks of the chosen bones.
 */
#include "content/figures/Movement.h"

#include <bit>
#include <cmath>

#include "engine/maths/Maths.h"

namespace {

using Numbers = std::array<float, sizeof(Posture) / sizeof(float)>;

/// From one value to another, leaving and arriving at these speeds; `t` goes from 0 to 1.
float Blend(float from, float to, float fromSpeed, float toSpeed, float t) {
  const float t2 = t * t, t3 = t2 * t;
  return from * (2 * t3 - 3 * t2 + 1) + to * (3 * t2 - 2 * t3) + fromSpeed * (t3 - 2 * t2 + t) + toSpeed * (t3 - t2);
}

}  // namespace

Movement Through(std::vector<Key> keys) {
  // A posture is handled as a plain row of floats, so a new float member is blended without a
  // change here; a member of another type would break that.
  const auto numbers = [](const Key& key) { return std::bit_cast<Numbers>(key.posture); };
  // The speed at a key is that between its neighbours; at both ends the figure rests.
  std::vector<Numbers> speeds(keys.size(), Numbers{});
  // The division takes the time between both neighbours, so times have to rise from key to key.
  // Two equal keys in a row need not stand still, as their speeds come from their outer
  // neighbours.
  for (std::size_t k = 1; k + 1 < keys.size(); ++k) {
    const Numbers before = numbers(keys[k - 1]), after = numbers(keys[k + 1]);
    for (std::size_t n = 0; n < before.size(); ++n)
      speeds[k][n] = (after[n] - before[n]) / (keys[k + 1].time - keys[k - 1].time);
  }
  return [=, keys = std::move(keys)](float seconds) {
    // `k` is the later key of the pair around `seconds`. A time exactly on a key belongs to the
    // next pair with t = 0; past the last key t is held at 1, so the last posture stays.
    std::size_t k = 1;
    while (k + 1 < keys.size() && keys[k].time <= seconds) ++k;
    const float span = keys[k].time - keys[k - 1].time;
    const float t = Clamp01((seconds - keys[k - 1].time) / span);
    const Numbers from = numbers(keys[k - 1]), to = numbers(keys[k]);
    Numbers now;
    // Speeds are per second but Blend wants them per stretch, hence the factor `span`.
    for (std::size_t n = 0; n < now.size(); ++n)
      now[n] = Blend(from[n], to[n], speeds[k - 1][n] * span, speeds[k][n] * span, t);
    return std::bit_cast<Posture>(now);
  };
}

Movement Afloat(Movement movement) {
  return [movement = std::move(movement)](float seconds) {
    Posture p = movement(seconds);
    const Quaternion turn = Quaternion::Euler(p.hipsTurn);
    for (const auto& [leg, upper] : {std::pair(&p.leftLeg, human::LeftUpperLeg), {&p.rightLeg, human::RightUpperLeg}}) {
      // The ankle as seen from the hips when standing. Solve() counts `foot` from that standing
      // place, whatever the hips do, so their shift and turn are worked in here: without a turn,
      // the foot simply moves by `p.hips`.
      const Vector3 ankle = human::parts[upper].place + human::parts[upper + 1].place + human::parts[upper + 2].place;
      leg->foot = p.hips + turn * (ankle + leg->foot) - ankle;
      leg->knee = turn * leg->knee;
      leg->isFree = 1;
    }
    return p;
  };
}

namespace {

/// Where a foot is in its round, which begins as it comes down in front.
void Step(Posture::Leg& leg, const Gait& gait, float phase) {
  const float stride = gait.pace * gait.cycle * gait.onGround;  // that a standing foot falls behind
  float along, up = 0, pitch = 0;
  if (phase < gait.onGround) {
    const float t = phase / gait.onGround;
    // Backwards at exactly the pace: with the defaults 0.6 m in 0.6 s, so the foot stays put under
    // a body that moves at 1 m/s.
    along = stride * (0.5f - t);
    pitch = gait.heel * std::pow(Clamp01((t - 0.6f) / 0.4f), 2.0f);  // the heel leaves before the toes
  } else {
    const float t = (phase - gait.onGround) / (1 - gait.onGround);
    const float ground = -gait.pace * gait.cycle * (1 - gait.onGround);  // whose speed it leaves and meets
    along = Blend(-stride / 2, stride / 2, ground, ground, t);
    up = gait.lift * std::sin(Pi * std::pow(t, 0.8f));
    // Starts at `heel`, where the standing part ended, and is back at 0 for the next touch; the
    // sine lifts the toes in between.
    pitch = gait.heel * (1 - t) * (1 - t) - 12 * std::sin(Pi * t * t);
  }
  up += 0.17f * std::sin(Radians(std::max(pitch, 0.0f)));  // a raised heel turns the foot about its toes
  leg.foot += Vector3{gait.direction.x * along, up, gait.direction.y * along};
  leg.turn.x += gait.direction.y >= 0 ? pitch : -pitch * 0.5f;
}

void MoveBody(Posture& p, const Gait& gait, float phase) {
  // Walkers are highest over the standing foot, runners in flight.
  const float middle = gait.onGround / 2;
  const float rise = std::cos(4 * Pi * (phase - middle));
  p.hips.y += gait.bob * (gait.onGround >= 0.5f ? rise : -rise);

  const float side = std::cos(2 * Pi * (phase - middle));  // 1 while the right foot bears the weight
  p.hips.x += gait.sway * side;
  p.hipsTurn.z += gait.twist * 0.3f * side;
  p.waist.z -= gait.twist * 0.4f * side;

  const float ahead = std::cos(2 * Pi * phase) * gait.direction.y;  // 1 with the right leg in front
  p.hipsTurn.y -= gait.twist * ahead;
  // Hips -1, chest +1.7 and neck -0.7 add up to nothing, so the head keeps looking ahead: a twist
  // of 6 gives -6, 10.2 and -4.2 degrees.
  p.waist.y += gait.twist * 1.7f * ahead;
  p.neck.y -= gait.twist * 0.7f * ahead;
  p.right.hand += Vector3{0, gait.arms * 0.18f * (1 - ahead), -gait.arms * ahead};
  p.left.hand += Vector3{0, gait.arms * 0.18f * (1 + ahead), gait.arms * ahead};
}

}  // namespace

Movement Going(const Gait& gait) {
  return [gait](float seconds) {
    const float phase = seconds / gait.cycle;
    Posture p = gait.posture;
    Step(p.rightLeg, gait, Repeat(phase, 1));
    Step(p.leftLeg, gait, Repeat(phase + 0.5f, 1));
    MoveBody(p, gait, phase);
    return p;
  };
}

namespace {

void Add(ContentBuilder& content, const std::string& name, float length, bool isLooping, const Movement& movement,
         Moves moves) {
  content.AddAsset<AnimationClip>("Figures/Human/" + name, [=](AnimationClip& clip) {
    constexpr float picturesPerSecond = 30;
    clip.skeleton = Resources::Load<Skeleton>("Figures/Human/Skeleton");
    clip.length = length;
    clip.isLooping = isLooping;
    // A clip of 0.4 s has 12 steps and 13 pictures, as both ends are taken. At least one step
    // keeps the division by `count` possible.
    const int count = std::max(Rounded(length * picturesPerSecond), 1);
    for (int bone = 0; bone < human::NodeCount; ++bone) {
      const bool isRightArm = bone >= human::RightUpperArm && bone <= human::RightHand;
      const bool isArm =
          isRightArm || (bone >= human::LeftUpperArm && bone <= human::LeftHand) || bone == human::Weapon;
      if (moves == Moves::Everything || (moves == Moves::Arms && isArm) || (moves == Moves::RightArm && isRightArm))
        clip.tracks.push_back({bone});
    }
    for (int i = 0; i <= count; ++i) {
      const float seconds = length * static_cast<float>(i) / static_cast<float>(count);
      const auto pose = movement(seconds).Solve();
      for (AnimationClip::Track& track : clip.tracks) {
        // Mostly a knee or an elbow that was told to bend along its own limb.
        if (i > 0 && Angle(track.turns.back(), pose[track.bone].turn) > 60)
          throw std::runtime_error(
              Join("the ", human::parts[track.bone].name, " of \"", name, "\" jumps at second ", seconds));
        track.turns.push_back(pose[track.bone].turn);
        // Only these bones leave their places in the skeleton; the others just turn.
        if (track.bone == human::Hips || track.bone >= human::Weapon) track.shifts.push_back(pose[track.bone].shift);
      }
    }
  });
}

}  // namespace

void AddClip(ContentBuilder& content, const std::string& name, float length, const Movement& movement, Moves moves) {
  Add(content, name, length, false, movement, moves);
}
void AddLoop(ContentBuilder& content, const std::string& name, float length, const Movement& movement, Moves moves) {
  Add(content, name, length, true, movement, moves);
}
