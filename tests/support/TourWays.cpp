// All that the tours' support knows of the game's screens and of its store. When those change, it changes here.

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "support/Tour.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

namespace {

void StoreVeteran(const std::string& name) {
  ZAVStorage::Set<bool>("KEY_FOR_SHOW_PRIVACY_POLICY", true, true);
  ZAVStorage::Set<std::string>(settings::keyCryptoName, name, true);
  ZAVStorage::Set<bool>(settings::keyNewSaveNickName, true, true);
  ZAVStorage::Set<int>(settings::keyKolCoins, 1'000'000, true);
  ZAVStorage::Set<int>(settings::keyMonetBCount, 10'000, true);
  ZAVStorage::Set<bool>("HasPlayedMatch", true, true);
}

}  // namespace

void StoreTutorialAsDone() {
  ZAVStorage::Set<bool>("CleanedCach2", true, true);  // else the first start decides anew who needs it
  GamePlayTutorialManager::SetIsComplete(true);
  for (const char* course : {"new_lobby_tutorial", "new_tutorial", "new_tutorial_gotcha", "new_mission_Tutorial"})
    ZAVStorage::Set<std::string>(course, "Ended", true);
  ZAVStorage::Set<int>("FirstSteps_NumCurrentStep", 3, true);
}

Player Tour::Graduate(TourStart start) {
  start.stored = [more = start.stored](const std::string& name) {
    StoreTutorialAsDone();
    if (more) more(name);
  };
  return Newcomer(std::move(start));
}

Player Tour::Veteran(TourStart start) {
  start.stored = [more = start.stored](const std::string& name) {
    StoreVeteran(name);
    if (more) more(name);
  };
  return Graduate(std::move(start));
}

void Player::GoToLobby() {
  const OnScreen play = "Start/Play";
  const std::vector<OnScreen> inTheWay{"Start/Accept", OnScreen("Lobby/Ok").In("question"),
                                       OnScreen("Profile/Done").In("name entry"), "Profile/Great",
                                       OnScreen("Lobby/Ok").In("after the tutorial"),
                                       // The day before has earned it, or a spin was cut short.
                                       "Hud/Take", OnScreen("close").In("chests")};
  Act("goes to the lobby", [&] {
    Until("the lobby is open", [&] {
      for (const OnScreen& button : inTheWay)
        if (button.Point()) Tap(button);
      return Scenes::Active() == "Lobby" && play.Point();
    });
  });
}

void Player::ChooseMode(TypeGame mode) {
  WaitUntil("he is connected", Network::IsReady);
  Tap("Start/Play");
  const OnScreen join = OnScreen("join").In(ToText(mode));
  ScrollTo(join);
  Tap(join);
}

void Player::GoIntoMatch() {
  Tap("Lobby/Training");
  Tap("PVP_map_info/pvp1_island");
  Tap("Lobby/Start");
  WaitForSpawn();
}

void Player::WaitForSpawn() {
  constexpr int restingFrames = 15;  // on the edge of a car's roof he has no ground below him, and yet does not fall
  Vector3 last;
  int frames = 0;
  WaitUntil("the character stands in the match", [&] {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    if (!me || me->isDead()) return false;
    if (me->inCar || TutorialManagerOld::TuturialWorking()) return true;  // seated at once, or still without controls
    const Vector3 before = std::exchange(last, me->object.Position());
    frames = Distance(before, last) < 0.01f ? frames + 1 : 0;
    return (me->isGrounded() || frames > restingFrames) && OnScreen("joystick").Point();
  });
}

void Player::Dive(Vector3 towards) {
  const Vector3 here = Place(), way = ProjectOnPlane(towards - here, Vector3::Up);
  const Vector3 ahead = way.Normalized() * std::min(way.Length(), std::max(here.y, 20.0f)) + Vector3::Up * -here.y;
  TurnTo([=] { return PlayerBehavior::MyPlayer()->object.Position() + ahead; });  // he falls meanwhile
  KeyDown("W");
}

void Player::Land(Vector3 towards) {
  Dive(towards);
  WaitForSpawn();
  KeyUp("W");
}
