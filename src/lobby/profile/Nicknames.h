#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Button;
class InputField;
class Label;

/// Proposes a random name, which the player keeps, draws anew or replaces by one of his own. Only the tutorial asks:
/// elsewhere a player without a usable name simply gets one.
class WindowMessageNickName : public Component {
 public:
  static thread_local Ref<WindowMessageNickName> inst;
  /// The player has settled his name during the tutorial.
  static thread_local Event<> buttonNoChange;

  Ref<SceneObject> windowNickName;
  Ref<SceneObject> proposalView, typingView;
  Ref<Label> nicknameLabel;  // the proposal
  Ref<InputField> myNickName;
  Ref<Button> buttonRdy;
  Ref<SceneObject> labelError;

  static std::string GetRandomNickName();
  /// Two words that are shorter than `maxLength` together; after seven draws the first of each list.
  static std::string CreateName(int maxLength, const std::vector<std::string>& firstNames,
                                const std::vector<std::string>& lastNames);

  void Init();
  void ClickButtonNotChange();
  void buttonRandom();
  void ClickButtonCreateNewNick();
  void OpenKeyboard();
  void ClickRdy();
  void ClickBack();

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  void Apply(const std::string& name);

  std::string curNickName;
};

/// Asks a newcomer for his name. He has a random one in his language from the moment it is shown.
class PlayerNameUI : public Component {
 public:
  Ref<InputField> uiInput;
  std::vector<std::string> firstNamesRUS, LastNamesRUS, firstNamesEN, LastNamesEN;
  int naxNameLenght = 19;

  void GenerateRandomName();
  void SaveName();
  void Exit();

  void Wake() override;

 private:
  std::string CombineName(const std::string& firstName, std::vector<std::string> lastNames) const;
};
