/*
 * Checks that the sign for a key shows what the player's keyboard prints there, and follows a
 * change of layout.
 */
#include "engine/device/Keyboard.h"
#include "engine/widgets/Label.h"
#include "hud/windows/KeySigns.h"
#include "support/GameTest.h"

GAME_TEST(KeyLetter, NamesAKeyAsThePlayersKeyboardDoes) {
  SceneObject& object = SceneObject::Create("name");
  object.SetActive(false);
  const Label& label = object.Add<Label>();
  object.Add<KeyLetter>().key = "W";
  // The letters stand in the order A to Z, so the 23rd, Z, is printed on W.
  Keyboard::FeedLayout("QBCDEFGHIJKL,NOPARSTUVZXYW");
  object.SetActive(true);
  EXPECT_EQ(label.text, "Z");
  Keyboard::FeedLayout(Keyboard::usualLayout);
  EXPECT_EQ(label.text, "W") << "he has changed the layout";
  EXPECT_EQ(Keyboard::Printed("5"), "5");
}
