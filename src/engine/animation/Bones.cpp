/*
 * Ties a skeleton's bones to scene objects and poses them. Find resolves the paths and notes each
 * object's rest; Write then lays a pose over that rest and not over the last frame's result, so
 * poses do not pile up. Find has to come first, since Write looks bones up by position.
 */
#include "engine/animation/Bones.h"

namespace {

Ref<SceneObject> Follow(SceneObject& root, std::string_view path) {
  Ref<SceneObject> found = root;
  while (found && !path.empty()) {
    const std::size_t end = std::min(path.find('/'), path.size());
    found = found->Child(path.substr(0, end));
    path.remove_prefix(std::min(end + 1, path.size()));
  }
  return found;
}

}  // namespace

DESCRIBE_RECORD(Bones::Bone) {
  FIELD(object);
  FIELD(position);
  FIELD(rotation);
}
DESCRIBE_RECORD(Bones) { FIELD(all); }

void Bones::Find(SceneObject& figure, const Skeleton& skeleton) {
  const std::vector<Bone> known = std::exchange(all, {});
  const auto has = [](const std::vector<Bone>& list, const Ref<SceneObject>& object) {
    return std::ranges::find(list, object, &Bone::object);
  };
  for (const Skeleton::Bone& wanted : skeleton.bones) {
    const Ref<SceneObject> found = Follow(figure, wanted.path);
    if (!found) Log::Warning("\"", figure.name, "\" has no bone ", wanted.path);
    const auto old = has(known, found);
    // A known object keeps its noted rest: a clip may have moved it by now, and its present stance
    // would pass for rest.
    if (found && old != known.end()) all.push_back(*old);
    else if (found) all.push_back({found, found->LocalPosition(), found->LocalRotation()});
    else all.emplace_back();
  }
  // Bones that this skeleton lacks go to the back with their rest, for a later Find that wants
  // them again.
  for (const Bone& bone : known)
    if (bone.object && has(all, bone.object) == all.end()) all.push_back(bone);
}

void Bones::Write(const std::vector<BonePose>& pose) const {
  for (std::size_t i = 0; i < pose.size(); ++i) {
    const auto& [object, position, rotation] = all[i];
    if (!object) continue;
    object->SetLocalPosition(position + pose[i].shift);
    object->SetLocalRotation(rotation * pose[i].turn);
  }
}
