#pragma once

#include "engine/core/Component.h"

/// Opens the profile.
class butShowHeroRoom : public Component {
 public:
  void OnClick();
};

/// Leads from a web page back to the profile.
class ButBackToHeroRoom : public Component {
 public:
  void OnClick();
};

/// Leaves the profile, and keeps the name that stands there.
class butBackAndSaveProfile : public Component {
 public:
  void OnClick();
};

/// Opens the statistics.
class ShowPlayerProfile : public Component {
 public:
  void OnClick();
};

class butShowSettings : public Component {
 public:
  void OnClick();
};

/// In a match it leads to the pause menu.
class butBackToMainMenu : public Component {
 public:
  void OnClick();
};

class butBackToWindowPVP : public Component {
 public:
  void OnClick();
};

/// Opens the game's page on the social network.
class SocialPageButton : public Component {
 public:
  void OnClick();
};

/// A button that is not offered: it takes itself away.
class MotivationButton : public Component {
 public:
  void Start() override;
};
