/*
 * Adds a clip's share to a pose that several clips make up together, and finds the operations that
 * fall due as it plays. Loaded checks the bone numbers once, so AddTo can index the pose without a
 * test, provided that it has an entry for each bone of the skeleton.
 */
#include "engine/animation/AnimationClip.h"

#include <cmath>

#include "engine/core/content/Archive.h"

DESCRIBE_RECORD(AnimationClip::Track) {
  FIELD(bone);
  FIELD(turns);
  FIELD(shifts);
}
DESCRIBE_RECORD(AnimationClip::Call) {
  FIELD(time);
  FIELD(operation);
}
DESCRIBE(AnimationClip, Asset) {
  FIELD(skeleton);
  FIELD(length);
  FIELD(isLooping);
  FIELD(tracks);
  FIELD(calls);
}

void AnimationClip::Loaded() {
  const auto boneCount = skeleton ? std::ssize(skeleton->bones) : 0;
  for (const Track& track : tracks)
    if (track.bone < 0 || track.bone >= boneCount)
      throw DamagedContent("a clip moves a bone that its skeleton has not");
  // Written this way round it refuses NaN as well. AddCalls divides by the length.
  if (!(length > 0)) throw DamagedContent("a clip has no length");
}

namespace {

struct Between {
  std::size_t picture;
  float next;  // part of the picture behind it
};

// Finds the picture before a moment and the way to the next. Of 5 pictures, moment 0.6 is place
// 2.4: picture 2 and 0.4 of picture 3. Moment 1 gives picture 3 with a next of 1, so picture + 1
// stays within the list.
Between Find(std::size_t count, float moment) {
  if (count < 2) return {0, 0};
  const float place = Clamp01(moment) * static_cast<float>(count - 1);
  const auto picture = std::min(static_cast<std::size_t>(place), count - 2);
  return {picture, place - static_cast<float>(picture)};
}

void Add(Quaternion& sum, const Quaternion& q, float part) {
  // Opposite quaternions are the same turn: take the near one.
  if (sum.x * q.x + sum.y * q.y + sum.z * q.z + sum.w * q.w < 0) part = -part;
  sum = {sum.x + q.x * part, sum.y + q.y * part, sum.z + q.z * part, sum.w + q.w * part};
}

}  // namespace

void AnimationClip::AddTo(std::vector<BonePose>& pose, float moment, float part) const {
  for (const Track& track : tracks) {
    BonePose& bone = pose[track.bone];
    if (track.turns.empty()) {
      // The share must be added even without turns, or the parts would no longer make 1 together.
      Add(bone.turn, Quaternion::Identity, part);
    } else {
      const auto [picture, next] = Find(track.turns.size(), moment);
      Add(bone.turn, track.turns[picture], part * (1 - next));
      if (next > 0) Add(bone.turn, track.turns[picture + 1], part * next);
    }
    if (!track.shifts.empty()) {
      const auto [picture, next] = Find(track.shifts.size(), moment);
      bone.shift += track.shifts[picture] * (part * (1 - next));
      if (next > 0) bone.shift += track.shifts[picture + 1] * (part * next);
    }
  }
}

void AnimationClip::AddCalls(std::vector<std::string>& due, float from, float to) const {
  for (const Call& call : calls) {
    const float moment = call.time / length;
    // Looping moments go on beyond 1. For a call at 0.5, going from 0.9 to 1.6 takes the floor
    // from 0 to 1, so it is due. A call on the border of two frames falls to just one of them.
    const bool isDue = isLooping ? std::floor(to - moment) > std::floor(from - moment) : from <= moment && moment < to;
    if (isDue) due.push_back(call.operation);
  }
}
