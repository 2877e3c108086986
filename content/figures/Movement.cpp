#include "content/figures/Movement.h"

#include <bit>
#include <cmath>

#include "engine/maths/Maths.h"

using Numbers = std::array<float, sizeof(Posture) / sizeof(float)>;

Movement Through(std::vector<Key> keys, bool isLooping) {
  return [keys = std::move(keys), isLooping](float seconds) {
    const int last = static_cast<int>(keys.size()) - 1;
    int i = 0;
    while (i < last - 1 && keys[i + 1].time <= seconds) ++i;
    const Key &from = keys[i], &to = keys[std::min(i + 1, last)];
    const float span = to.time - from.time;
    const float t = span > 0 ? Clamp01((seconds - from.time) / span) : 1;

    // The speed at a key is that between its neighbours; at both ends of a clip that goes no further, it rests.
    const auto before = [&](int k) { return k > 0 ? k - 1 : isLooping ? last - 1 : k; };
    const auto after = [&](int k) { return k < last ? k + 1 : isLooping ? 1 : k; };
    const auto spanAround = [&](int k) {
      float around = 0;
      if (k > 0 || isLooping) around += k > 0 ? keys[k].time - keys[k - 1].time : keys[last].time - keys[last - 1].time;
      if (k < last || isLooping) around += k < last ? keys[k + 1].time - keys[k].time : keys[1].time - keys[0].time;
      return around;
    };
    const auto speed = [&](int k, std::size_t n) {
      if (!isLooping && (k == 0 || k == last)) return 0.0f;
      return (std::bit_cast<Numbers>(keys[after(k)].posture)[n] - std::bit_cast<Numbers>(keys[before(k)].posture)[n]) /
             spanAround(k);
    };
    const Numbers a = std::bit_cast<Numbers>(from.posture), b = std::bit_cast<Numbers>(to.posture);
    Numbers now;
    for (std::size_t n = 0; n < now.size(); ++n) {
      const float t2 = t * t, t3 = t2 * t;
      now[n] = a[n] * (2 * t3 - 3 * t2 + 1) + b[n] * (3 * t2 - 2 * t3) +
               span * (speed(i, n) * (t3 - 2 * t2 + t) + speed(std::min(i + 1, last), n) * (t3 - t2));
    }
    return std::bit_cast<Posture>(now);
  };
}

Movement Afloat(Movement movement) {
  return [movement = std::move(movement)](float seconds) {
    Posture p = movement(seconds);
    const Quaternion turn = Quaternion::Euler(p.hipsTurn);
    for (const auto& [leg, upper] : {std::pair(&p.leftLeg, human::LeftUpperLeg), {&p.rightLeg, human::RightUpperLeg}}) {
      const Vector3 ankle = human::parts[upper].place + human::parts[upper + 1].place + human::parts[upper + 2].place;
      leg->foot = p.hips + turn * (ankle + leg->foot) - ankle;
      leg->knee = turn * leg->knee;
      leg->isFree = 1;
    }
    return p;
  };
}

Movement Going(const Gait& gait) {
  return [gait](float seconds) {
    const float phase = seconds / gait.cycle;
    Posture p = gait.posture;
    const float stride = gait.pace * gait.cycle * gait.onGround;  // that a standing foot falls behind

    const auto step = [&](Posture::Leg& leg, float shift) {
      const float own = Repeat(phase + shift, 1);
      float along, up = 0, pitch = 0;
      if (own < gait.onGround) {
        const float t = own / gait.onGround;
        along = stride * (0.5f - t);
        // The heel comes up before the toes leave.
        pitch = gait.heel * std::pow(Clamp01((t - 0.6f) / 0.4f), 2.0f);
      } else {
        const float t = (own - gait.onGround) / (1 - gait.onGround);
        // Leaves and meets the ground at the ground's own speed.
        const float speed = -gait.pace * gait.cycle * (1 - gait.onGround);
        const float t2 = t * t, t3 = t2 * t;
        along = -stride / 2 * (2 * t3 - 3 * t2 + 1) + stride / 2 * (3 * t2 - 2 * t3) + speed * (2 * t3 - 3 * t2 + t);
        up = gait.lift * std::sin(Pi * std::pow(t, 0.8f));
        pitch = gait.heel * (1 - t) * (1 - t) - 12 * std::sin(Pi * t * t);
      }
      // A foot that is raised by its heel turns about its toes.
      up += 0.17f * std::sin(Radians(std::max(pitch, 0.0f)));
      leg.foot += Vector3{gait.direction.x * along, up, gait.direction.y * along};
      leg.turn.x += gait.direction.y >= 0 ? pitch : -pitch * 0.5f;
    };
    step(p.rightLeg, 0);
    step(p.leftLeg, 0.5f);

    // At phase 0 the right foot comes down in front. Walkers are highest over the standing foot, runners in flight.
    const float middle = gait.onGround / 2;
    const float rise = std::cos(4 * Pi * (phase - middle));
    p.hips.y += gait.bob * (gait.onGround >= 0.5f ? rise : -rise);
    const float side = std::cos(2 * Pi * (phase - middle));  // 1 while the right foot bears the weight
    p.hips.x += gait.sway * side;
    p.hipsTurn.z += gait.twist * 0.3f * side;
    p.waist.z -= gait.twist * 0.4f * side;
    const float ahead = std::cos(2 * Pi * phase) * gait.direction.y;  // 1 with the right leg in front
    p.hipsTurn.y -= gait.twist * ahead;
    p.waist.y += gait.twist * 1.7f * ahead;
    p.neck.y -= gait.twist * 0.7f * ahead;

    p.right.hand.z -= gait.arms * ahead;
    p.left.hand.z += gait.arms * ahead;
    p.right.hand.y += std::abs(gait.arms) * 0.35f * (1 - ahead) / 2;
    p.left.hand.y += std::abs(gait.arms) * 0.35f * (1 + ahead) / 2;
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
    const int count = std::max(Rounded(length * picturesPerSecond), 1);
    for (int bone = 0; bone < human::NodeCount; ++bone) {
      const bool isArm = (bone >= human::LeftUpperArm && bone <= human::RightHand) || bone == human::Weapon;
      if (moves == Moves::Everything || (moves == Moves::Arms && isArm)) clip.tracks.push_back({bone});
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
        if (track.bone == human::Hips || track.bone == human::Weapon) track.shifts.push_back(pose[track.bone].shift);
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
