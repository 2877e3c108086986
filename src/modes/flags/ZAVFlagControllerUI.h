#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

class FlagGridUI;

/// The flags that both sides hold, as the player here sees them.
class ZAVFlagControllerUI : public Component {
 public:
  Ref<SceneObject> frame;  // around them, while there are any
  Ref<FlagGridUI> _myTeam, _enemyTeam;
  Color _ourColor, _enemyColor;  // behind creatures

  void UpdateFlag(const std::vector<std::string>& nameMyTeam, const std::vector<std::string>& nameEnemyTeam);

  void Update() override;

 private:
  std::vector<std::string> _mine, _enemies;  // as shown
};
