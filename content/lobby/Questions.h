#pragma once

#include "content/ui/Ui.h"

class BtnTypeControlCar;
class WindowMessageNickName;

// What the lobby asks a player, for scenes that ask the same.

/// The window on its `windowNickName`.
void FillNameProposal(WindowMessageNickName& names);
/// How he steers a car.
BtnTypeControlCar& AddDrivingChoice(const Area& line);
