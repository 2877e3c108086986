#pragma once

/// Points to the button that calls a mech; twice for each reason, on this device.
class TitanTutor {
 public:
  static void ShowArrowAndTextByStartMechdrop();
  static void ShowArrowByFullBar();
};
