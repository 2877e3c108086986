#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "engine/outside/Analytics.h"
#include "store/adverts/VideoAdWrapper.h"

class Image;
class Texture;
class Widget;

/// The lobby's banner for something else that we offer, as PromoActionManager's file describes it. Following it may pay
/// once. After that there is none until the file brings them up again.
class ReplacePerelivController : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<ReplacePerelivController> instance;
  /// Whether it can be opened again: it was closed, or followed.
  static inline thread_local Event<bool> bannerNeedShow;
  static inline thread_local bool needShowButtonGold = false;

  Ref<SceneObject> Container;  // the window
  Ref<Widget> Bg;              // as wide as the picture gets
  Ref<Image> TextureImage;
  Ref<SceneObject> successPerelivObj;  // says that it was paid

  // --- What others ask for ---
  /// Shows it as soon as the lobby is free. With money it is loaded anew.
  void ShowPromo(bool withMoney);
  /// One that pays is there.
  bool ShowButton() const;
  /// Opens that one, or else the bank.
  void OpenBunnerButton();
  /// What is loaded, unless it was closed just now.
  bool ShowWindows();

  // --- The window's controls ---
  void CloseBanner();
  void OpenUrl();
  void CloseSuccessMessage();
  void AllowAgain() { _readyToShow = true; }
  void FitImage();

  // --- Whom it is for ---
  /// A new generation of the file's list brings them up again.
  void ShowAgainInit();
  void CheckStatusReplace();
  static bool AlreadyShowedPromo();
  bool PromoWithMoney() const;
  /// Drawn once for each visit; -1 for none.
  int GetIndexPromo();
  /// The picture's address for a screen of that height.
  static std::string ForScreen(std::string address, int height);

  void Wake() override { instance = this; }
  void Start() override;

 private:
  bool DataLoaded() const { return _image && !_adUrl.empty(); }
  static bool ShowTotal();
  static ADSLocation GetCurrentInterfaceLocation();
  void LoadPerelivData();
  void DestroyImages();
  void GiveMoney();
  void Report(const std::string& step, Analytics::Parameters more) const;
  Routine ReadSettings();
  Routine Download(int index);
  Routine Watch();

  static inline thread_local int _amountToShow = -1;  // counts for the whole run
  ADSLocation currentWindow = ADSLocation::Start;     // where it was shown last
  int _indexPromo = -1;
  Ref<Texture> _image;
  std::string _adUrl;
  bool _readyToShow = true;
  bool _force = false;  // wherever the player is in the lobby
  bool _showReplace = true;
  RoutineHandle _download, _updateWaite;
};

/// Opens a banner again that was closed.
class ButPromoAction : public Component {
 public:
  Ref<SceneObject> butObj, objImage;

  void ActivateButton(bool val);
  void ShowPromoWindow();

  void OnEnable() override;
  void OnDisable() override;
};
