#pragma once

#include <vector>

#include "engine/core/Component.h"

class Button;
class Label;
class Sprite;

/// The film that stands for an advertisement, over whatever the game shows: some pictures of the game itself, one after
/// the other. It says that it is none, and can be closed at any time. It is there for the whole run.
class AdvertSheet : public Component {
 public:
  Ref<SceneObject> window;
  std::vector<Ref<SceneObject>> pictures;
  Ref<Sprite> progress;
  Ref<Label> hint;  // what closing early costs
  float secondsEach = 3;

  void CloseEarly();

  void Update() override;

 private:
  /// Of real time: games stand still meanwhile.
  float _seen = 0;
};
