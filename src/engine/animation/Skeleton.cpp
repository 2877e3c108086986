/*
 * Describes a skeleton's stored fields and checks them once loaded, so that code walking from a
 * hand or foot up its limb finds valid bones. Damaged content throws.
 */
#include "engine/animation/Skeleton.h"

#include "engine/core/content/Archive.h"

DESCRIBE_RECORD(Skeleton::Bone) {
  FIELD(path);
  FIELD(parent);
}
DESCRIBE_RECORD(Skeleton::Foot) {
  FIELD(bone);
  FIELD(place);
}
DESCRIBE(Skeleton, Asset) {
  FIELD(bones);
  FIELD(hands);
  FIELD(feet);
}

void Skeleton::Loaded() {
  // Parents come first, so one pass in order can build on them, and no chain of parents runs in a
  // circle.
  for (int i = 0; i < std::ssize(bones); ++i)
    if (bones[i].parent < -1 || bones[i].parent >= i) throw DamagedContent("a bone stands before its parent");
  const auto hasLimb = [&](int end) {
    // Two steps up must still meet a bone. With parents -1, 0, 1, bone 2 passes and bone 1 fails.
    for (int i = 0; i < 2 && end >= 0 && end < std::ssize(bones); ++i) end = bones[end].parent;
    return end >= 0 && end < std::ssize(bones);
  };
  for (const int hand : hands)
    if (hand != -1 && !hasLimb(hand)) throw DamagedContent("a hand has no arm");
  for (const auto& [foot, place] : feet)
    if (!hasLimb(foot) || place < 0 || place >= std::ssize(bones))
      throw DamagedContent("a foot has no leg or no place");
}
