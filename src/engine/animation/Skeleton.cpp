#include "engine/animation/Skeleton.h"

#include "engine/core/Archive.h"

DESCRIBE_RECORD(Skeleton::Bone) {
  field("path", &Skeleton::Bone::path);
  field("parent", &Skeleton::Bone::parent);
}
DESCRIBE(Skeleton, Asset) {
  field("bones", &Skeleton::bones);
  field("hands", &Skeleton::hands);
}

void Skeleton::Loaded() {
  for (int i = 0; i < std::ssize(bones); ++i)
    if (bones[i].parent < -1 || bones[i].parent >= i) throw DamagedContent("a bone stands before its parent");
  for (const int hand : hands) {
    int above = hand;
    for (int i = 0; i < 2 && above >= 0 && above < std::ssize(bones); ++i) above = bones[above].parent;
    if (hand != -1 && (above < 0 || above >= std::ssize(bones))) throw DamagedContent("a hand has no arm");
  }
}
