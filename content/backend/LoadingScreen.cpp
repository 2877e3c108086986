/*
 * Builds the loading screen and the game's title under a given root, and hands back references to
 * the parts that change while the player waits.
 */
#include "content/backend/LoadingScreen.h"

#include "content/backend/Posters.h"

LoadingScreen AddLoadingScreen(SceneObject& root, const Caption& line) {
  std::vector<Ref<SceneObject>> pictures = AddPosters(root);
  // An empty list would skip the loop, so pictures[0] is read only when there is one.
  for (const Ref<SceneObject>& picture : pictures) picture->SetActive(picture == pictures[0]);

  Area room = AtScreen(root, Side::Middle, Side::Low, {860, 92}, 30);
  SceneObject& bottom = *room.parent;
  AddFrame(room.Inset(-10), "panel", Palette::Ink.WithAlpha(0.88f));
  // The track is cut from the foot of the room, and the line of text gets what is left above it.
  const Area track = room.CutBottom(30, 8).Inset(14, 0);
  AddFrame(track, "pill", Palette::Card);
  Sprite& bar = AddFrame(track.Inset(4), "pill", Palette::Yellow);
  bar.filling = Filling::Partly;
  bar.fillAmount = 0;
  Label& text = AddLabel(room.Inset(14, 0), line);
  text.maxLines = 2;
  return {std::move(pictures), bottom, bar, text};
}

void AddGameTitle(SceneObject& root) {
  Label& title = AddLabel(AtScreen(root, Side::Middle, Side::High, {1000, 150}, 44), "TESSERGRAD", TextLook::Title);
  title.fontSize = 118;
  title.letterSpacing = 6;
  title.hasGradient = true;
  title.gradientTop = Palette::White;
  title.gradientBottom = Palette::Yellow;
  title.effect = TextEffect::Outline;
  title.effectColor = Palette::Ink;
}
