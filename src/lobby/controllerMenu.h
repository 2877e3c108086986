#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class AudioSource;
class Label;
class Panel;
class RotationObject;
class WearableGraphicManager;

enum class TypeGame : int;

/// The lobby; there is none outside of its scene. It shows one of its panels at a time, makes those that are not
/// needed at once when they are first opened, and tells the services when it comes and goes.
class controllerMenu : public Component {
 public:
  static thread_local Ref<controllerMenu> thisScript;

  static thread_local Event<> onLobbyAwake, onLobbyStart, onLobbyDestroy;
  /// The connection came or went. It is looked at every five seconds.
  static thread_local Event<bool> connectChange;

  Ref<Panel> panelMainMenu;
  Ref<Panel> panelMessage;
  Ref<Label> lbMessage;
  Ref<Panel> blockPanel;  // covers all while something is under way
  Ref<SceneObject> panelInfoAfterTutorial;
  Ref<SceneObject> indicatorExp;
  Ref<SceneObject> parentLobbyUI;     // screens that are opened stand below it
  Ref<SceneObject> panelAchievement;  // where achievements are announced
  Ref<RotationObject> rotatePlayer;
  Ref<SceneObject> wvo;  // a web page that is open
  bool clickOnButton = false;

  // --- Panels ---

  void showMainMenu();
  void hideAllPanelMenu();
  void SetActiveIndictorExp(bool val);
  void ShowProfile();
  void saveProfile();
  void showSettings();
  /// Makes the editor of the controls ready, and opens it.
  void LoadControllSettings();
  void ShowControllSettings();
  void ShowInfoAfterTutorial();
  void CloseInfoAfterTutorial();
  /// Off while a screen covers the character. Outside of the lobby it does nothing.
  static void AllowTurning(bool isAllowed);

  // --- Making room for the screens of online play ---

  void showWindowPVP();
  void ShowWindowRoomsPVP();
  void ShowWindowRoomsSandbox() { ShowWindowRoomsPVP(); }
  void ShowChooseCustomMode() { ShowWindowRoomsPVP(); }
  void showCreateRoomPVP();
  void showCreateRoomSandbox() { showCreateRoomPVP(); }
  /// The caller joins the room.
  void startRandomGame();
  void startRandomGame_PVP() { startRandomGame(); }
  void startRandomGame_All() { startRandomGame(); }
  void StartRandomSandbox() { startRandomGame(); }

  // --- Notices ---

  void showIndicator(bool showDisconnect);
  void hideIndicator();
  /// For three seconds.
  void showMessage(const std::string& msg);
  void hideMessage();
  /// A screen that needs the connection opens or closes.
  void ActivateNoConnect(bool isActive);

  // --- Playing offline ---

  /// In the city.
  void playOfflineMode();
  /// On that map, or on any of that type.
  void LoadAllOffline(TypeGame type, const std::string& scene = {});

  // --- The rest ---

  /// Dresses the character anew.
  void InitLobbyWearableGraphicManager();
  /// Tells the analytics what a player does first after the tutorial; later calls do nothing.
  static void ReportActionAfterTutorial(const std::string& action);
  static void ShowRateUs();
  void StartCheckNetwork();
  void createKeyboard();
  void closeKeyboard();

  void Wake() override;
  void Start() override;
  void Update() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

 private:
  void LoadingPlayer();
  Routine CheckNetworkStatus();
  static void CheckDaysTimer();
  void AdsInProgressEventHandler(bool isAdsInProgress);
  Panel& AddPanel(const SceneObject& screen);
  Routine LoadPanel(Ref<Panel> controllerMenu::* panel, std::string path);
  Routine showHeroRoom();
  static void LoadBigWorld(const std::string& scene, TypeGame type);

  Ref<Panel> panelHeroRoom, panelSettings, panelControlsSettings;
  Ref<AudioSource> mainMusic;
  Ref<WearableGraphicManager> wearableGraphicManager;
  bool _hasKeyboard = false;
  RoutineHandle cns, _showHeroRoom, _loadControllSettings;
};
