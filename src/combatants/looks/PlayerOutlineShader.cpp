#include "combatants/looks/PlayerOutlineShader.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Material.h"
#include "engine/tweens/Tween.h"
#include "foundation/widgets/RAVLOColors.h"
#include "match/GameController.h"

DESCRIBE(PlayerOutlineShader, Component) {}

namespace {

Color ColorOf(TypePlayer typePlayer, const char* part) {
  std::string name = typePlayer == TypePlayer::none ? "my" : ToText(typePlayer);
  name[0] = static_cast<char>(std::toupper(name[0]));
  return RAVLOColors::Get(Join("Player_", name, part));
}

}  // namespace

Color PlayerOutlineShader::GetRimColor(TypePlayer typePlayer) { return ColorOf(typePlayer, "_Rim"); }
Color PlayerOutlineShader::GetWallColor(TypePlayer typePlayer) { return ColorOf(typePlayer, "_Wall"); }

void PlayerOutlineShader::Start() {
  SetColors(GameController::IsPlaying(TypeGame::Brawlfields) ? TypePlayer::enemyInRAVLO : TypePlayer::enemy, false);
}

void PlayerOutlineShader::SetColors(TypePlayer typePlayer, bool isForced) {
  const PlayerBehavior& player = *object.Find<PlayerBehavior>();
  if (player.isMine()) return;
  currentTypePlayer = typePlayer;
  Tweens::KillAllOf(*this);
  if (const Ref<Material>& body = player.mainMaterial) {
    body->switches.insert("RIMLIGHT_ON");
    const auto change = [&](const std::string& name, const Color& color) {
      if (isForced) body->colors[name] = color;
      else
        Tweens::Value(
            body, [=] { return body->colors[name]; }, [=](const Color& now) { body->colors[name] = now; }, color, 1)
            .Target(*this);
    };
    change("_RimColor", GetRimColor(typePlayer));
    change("_ThroughWallsColor", GetWallColor(typePlayer));
  }
  onChangeColor();
}
