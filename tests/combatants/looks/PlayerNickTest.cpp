/*
 * Views a named enemy through a camera in the second game and checks whether his nickname is
 * shown, at several distances and with a wall in between.
 */
#include "combatants/looks/PlayerNick.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/WorldText.h"
#include "support/TestMatch.h"

TEST(PlayerNick, OfAnEnemyIsReadOnlyWhileHeIsNearAndInSight) {
  struct Case {
    float distance;
    bool hasWall, isRead;
  };
  TestMatch match(2);
  match.SpawnAll();
  // 70 m is still readable and 100 m is not, so the limit lies between them.
  for (const Case row : {Case{10, false, true}, {10, true, false}, {70, false, true}, {100, false, false}}) {
    Ref<SceneObject> wall;
    match.In(1, [&] {
      const Vector3 head = match.Player(0).headTransform->Position();
      match.Player(0).playerNickLableScript->SetNickname("Ada");
      if (!Camera::Main()) SceneObject::Create("camera").Add<Camera>().isMain = true;
      // The camera looks along z, so standing back on that axis puts the head in the middle of the
      // view.
      Camera::Main()->object.SetPose(head - Vector3::Forward * row.distance, Quaternion::Identity);
      if (!row.hasWall) return;
      wall = SceneObject::Create("wall");
      wall->SetPosition(head - Vector3::Forward * 3);
      wall->Add<BoxCollider>().SetSize({5, 5, 1});
    });
    match.Seconds(0.5);
    match.In(1, [&] {
      EXPECT_EQ(match.Player(0).playerNickLableScript->textField->text, row.isRead ? "Ada" : "") << row.distance;
      // Switched off, or it would also hide the name in the next rows.
      if (wall) wall->SetActive(false);
    });
  }
}
