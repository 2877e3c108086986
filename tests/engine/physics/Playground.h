/*
 * Builds small physics scenes and records what their colliders report. The placing helpers build
 * on each other, from object to box to trigger, and return references so that a test can go on
 * changing what it placed. The witness turns callbacks into short strings in order of arrival,
 * which tests compare as whole lists.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "support/GameTest.h"

inline SceneObject& PlaceObject(std::string name, Vector3 position, SceneObject* parent = nullptr) {
  SceneObject& o = SceneObject::Create(std::move(name), parent);
  // World space even under a parent: a door placed at z 10 below a car at z 10 stands at 10, not
  // 20.
  o.SetPosition(position);
  return o;
}

inline BoxCollider& PlaceBox(std::string name, Vector3 position, Vector3 size, SceneObject* parent = nullptr) {
  BoxCollider& box = PlaceObject(std::move(name), position, parent).Add<BoxCollider>();
  box.SetSize(size);
  return box;
}

inline BoxCollider& PlaceTrigger(std::string name, Vector3 position, Vector3 size, SceneObject* parent = nullptr) {
  BoxCollider& box = PlaceBox(std::move(name), position, size, parent);
  box.SetTrigger(true);
  return box;
}

inline RigidBody& AddKinematicBody(SceneObject& object) {
  RigidBody& body = object.Add<RigidBody>();
  body.SetKinematic(true);
  return body;
}

/// Writes down whom it meets: "enter wall", "exit wall".
class ContactWitness : public Component {
 public:
  std::vector<std::string> heard;
  // Filled by hits only, so index 0 belongs to the first "hit" in heard, not to its first entry.
  std::vector<Collision> collisions;
  int stays = 0;

  int Count(std::string_view what) const {
    int count = 0;
    for (const std::string& h : heard) count += h == what;
    return count;
  }

  void OnTriggerEnter(Collider& other) override { heard.push_back("enter " + other.object.name); }
  void OnTriggerStay(Collider&) override { ++stays; }
  void OnTriggerExit(Collider& other) override { heard.push_back("exit " + other.object.name); }
  void OnCollisionEnter(const Collision& c) override {
    heard.push_back("hit " + c.collider->object.name);
    collisions.push_back(c);
  }
  void OnCollisionExit(const Collision& c) override { heard.push_back("left " + c.collider->object.name); }
};
