/*
 * Decides who holds a flag and shows it. Two routines drive it: UpdateFlag looks at who stands
 * there, and IEReturnFlag lets the scores drift by themselves. Only the master turns standing
 * players into score and score into a holder; the others receive both through ReadState. Each
 * machine then compares the holder with the last one it announced, so events and rewards arise
 * locally. The scores, of which one at most is above 0, also set the height of the flag.
 */
#include "modes/flags/ZAVFlag.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/map/MapItem.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/scores/KillStreak.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/flags/ZAVFlagController.h"

DESCRIBE(ZAVFlag, Component) {
  FIELD(_nameFlag).Required();
  FIELD(radius);
  FIELD(timeForPoint);
  FIELD(pointsForStanding);
  FIELD(timeForReturnFlag);
  FIELD(point);
  FIELD(maxCountForCapture);
  FIELD(flag).Required();
  FIELD(startPoint).Required();
  FIELD(endPoint).Required();
  FIELD(_movingFlag);
  FIELD(flagRenderer);
  FIELD(areaRenderer);
  FIELD(myTeamColorFlag);
  FIELD(enemyTeamColorFlag);
  FIELD(neutralTeamColorFlag);
}

thread_local Event<const ZAVFlag&, CapturedTeam> ZAVFlag::CapturedFlag;

// Rests on the numbers of ColourOf matching those of CapturedTeam.
CapturedTeam SideOf(Team team) { return static_cast<CapturedTeam>(TeamExtensions::ColourOf(team)); }

void ZAVFlag::Wake() {
  // Leaves before anything is registered or started, in modes without flags.
  if (GameController::instance && !GameController::instance->IsFlagGameType()) return Destroy(object);
  if (const Ref<NetView> view = object.Find<NetView>()) view->streamed.push_back(this);
  iconMinimap = object.Add<MapItem>();
  iconMinimap->isKeptInView = true;
  // Taken once, so the area stays where the flag stood when it woke.
  centerPoint = {object.Position().x, object.Position().z};
  if (_movingFlag) distanceForFlag = endPoint->Position().y - startPoint->Position().y;
  StartRoutine(UpdateFlag());
  StartRoutine(IEReturnFlag());
}

void ZAVFlag::Start() {
  AddPointOnFlag("");
  if (ZAVFlagController::instance) ZAVFlagController::instance->AddFlag(*this);
}

// Assigns the FlagRound part alone, so settings and icons survive. The last announced holder is
// cleared as well, and so the reset is not taken for a change of hands.
void ZAVFlag::Reset() { static_cast<FlagRound&>(*this) = {}; }

// --- Who gets it ---

Routine ZAVFlag::UpdateFlag() {
  for (;;) {
    co_await Seconds(timeForPoint);
    UpdateCaptureFlag();
    MovingFlag();
  }
}

void ZAVFlag::UpdateCaptureFlag() {
  iCapturedFlag = false;
  if (!PVPManager::instance) return;
  const bool isRoundRunning = RoomTimer::IsRoundRunning();
  if (Room::IsMaster() && isRoundRunning) {
    // The score has to move first, because Holder judges by the new one.
    Advance(CaptureFlag());
    capturedFlag = Holder();
  }
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  iCapturedFlag = isRoundRunning && me && IsAt(*me);
  // Runs on the master and the others alike; a holder that came in through ReadState is noticed
  // here. Losing a flag to nobody counts as a change too.
  const CapturedTeam before = std::exchange(lastCapturedFlag, capturedFlag);
  if (before == capturedFlag) return;
  CapturedFlag(*this, before);
  if (ZAVFlagController::instance) ZAVFlagController::instance->FlagCaptured();
  // Only for a local player who stands there and whose own side has just taken it.
  if (iCapturedFlag && capturedFlag == SideOf(me->localTeam()) && KillStreaksManager::instance)
    KillStreaksManager::instance->GiveUnitaryKillStreak("Capture");
}

/// Also above it, but not where the players of the next round wait.
bool ZAVFlag::IsAt(const PlayerBehavior& player) const {
  constexpr float ceiling = 100;
  const Vector3 place = player.object.Position();
  return !player.isDead() && !player.IsAway() && place.y < ceiling &&
         Distance(Vector2{place.x, place.z}, centerPoint) <= radius;
}

/// Whose players stand at it.
CapturedTeam ZAVFlag::CaptureFlag() const {
  CapturedTeam side = CapturedTeam::None;
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    const CapturedTeam his = SideOf(player->localTeam());
    // The cheap tests come first; another player of a side already found changes nothing.
    if (his == CapturedTeam::None || his == side || !IsAt(*player)) continue;
    // One player from each side is enough, so the rest need no look.
    if (side != CapturedTeam::None) return CapturedTeam::Draw;
    side = his;
  }
  return side;
}

/// What the others have reached has to go first.
void ZAVFlag::Advance(CapturedTeam side) {
  // Nobody there, or both sides, leaves the scores alone.
  if (side != CapturedTeam::Red && side != CapturedTeam::Blue) return;
  const bool isRed = side == CapturedTeam::Red;
  int& own = isRed ? redTeamScore : blueTeamScore;
  int& others = isRed ? blueTeamScore : redTeamScore;
  // With 10 a step, Red facing a Blue score of 15 brings it to 5, then to 0, and only the next
  // step gives Red 10. This keeps both from being above 0 at once.
  if (others > 0) others = std::max(0, others - pointsForStanding);
  else own = std::min(own + pointsForStanding, static_cast<int>(maxCountForCapture));
}

CapturedTeam ZAVFlag::Holder() const {
  using enum CapturedTeam;
  // Scores are whole numbers, so with 100 to reach, more than 99 means 100.
  const float enough = maxCountForCapture - 1;
  if (static_cast<float>(redTeamScore) > enough && capturedFlag != Red) return Red;
  if (static_cast<float>(blueTeamScore) > enough && capturedFlag != Blue) return Blue;
  const bool isHeld = capturedFlag == Red || capturedFlag == Blue;
  // A holder keeps the flag while any score is left, even at 1. At 0 it belongs to nobody, and the
  // other side has to fill its own score before it gets it.
  return isHeld && redTeamScore == 0 && blueTeamScore == 0 ? None : capturedFlag;
}

// --- What it does by itself ---

Routine ZAVFlag::IEReturnFlag() {
  for (;;) {
    co_await Seconds(timeForReturnFlag);
    ReturnFlag();
  }
}

/// Up to the top for who holds it, and down for who has not got it yet.
void ZAVFlag::ReturnFlag() {
  using enum CapturedTeam;
  // Runs on every machine, so the scores also move between two messages from the master, whose
  // next state replaces them.
  if (capturedFlag == None) {
    if (blueTeamScore > 0) blueTeamScore -= point;
    if (redTeamScore >= 1) redTeamScore -= point;
  }
  // A held flag recovers: Red at 60 is back at 100 after 40 steps of 1. Larger steps may pass the
  // maximum, which ReadState allows for.
  if (capturedFlag == Red && maxCountForCapture > static_cast<float>(redTeamScore)) redTeamScore += point;
  if (capturedFlag == Blue && maxCountForCapture > static_cast<float>(blueTeamScore)) blueTeamScore += point;
}

// --- What is seen of it ---

CapturedTeam ZAVFlag::Side() const {
  return redTeamScore > 0 ? CapturedTeam::Red : blueTeamScore > 0 ? CapturedTeam::Blue : CapturedTeam::None;
}

void ZAVFlag::MovingFlag() {
  if (!_movingFlag) return;
  // Measured from the start each time, so no error adds up: 40 of 100 on a pole of 5 metres gives
  // 2 metres.
  const float height = distanceForFlag / maxCountForCapture * static_cast<float>(Progress());
  flag->SetPosition(startPoint->Position() + Vector3::Up * height);
}

const Color& ZAVFlag::ColorOf(CapturedTeam side) const {
  if (side != CapturedTeam::Red && side != CapturedTeam::Blue) return neutralTeamColorFlag;
  // Depends on who is looking: the same flag has the one colour for its holders and the other for
  // their opponents.
  return side == SideOf(TDMManager::MyTeam()) ? myTeamColorFlag : enemyTeamColorFlag;
}

void ZAVFlag::UpdateInfoForFlag() {
  const Color& color = ColorOf(capturedFlag);
  if (flagRenderer) flagRenderer->tint = color;
  // Only the hue changes; each part keeps its own transparency.
  for (const Ref<MeshRenderer>& part : areaRenderer) part->tint = color.WithAlpha(part->tint.a);
  // There is no pointer if no PointerController existed when the sign was made.
  if (pointFlag) pointFlag->iconSprite->color = color;
  iconMinimap->color = color;
  iconMinimap->hasCustomColor = true;
}

void ZAVFlag::AddPointOnFlag(const std::string& capturedTeam) {
  const std::string name = capturedTeam.empty() ? _nameFlag : Join(_nameFlag, "_", capturedTeam);
  iconMinimap->SetType("Flag" + name);
  if (const Ref<PointerController> pointers = PointerController::instance) {
    // The old pointer goes first, or the flag would have two.
    pointers->RemovePointer(pointFlag);
    pointFlag = pointers->AddPointer(object, {.iconSpriteName = "Flaf_" + name, .drawArrow = false});
  }
  // The new pointer has not been given the holder's colour yet.
  UpdateInfoForFlag();
}

// --- For the others ---

void ZAVFlag::WriteState(StateWriter& state) {
  // ReadState has to take these in the same order.
  state.Write(static_cast<int>(capturedFlag), redTeamScore, blueTeamScore);
}

void ZAVFlag::ReadState(StateReader& state) {
  const int holder = state.Read<int>(), red = state.Read<int>(), blue = state.Read<int>();
  // One step of ReturnFlag can carry a score past the maximum, by less than point.
  const int most = static_cast<int>(maxCountForCapture) + point;
  // A state with any value out of range is dropped whole, and the previous one stays.
  // lastCapturedFlag is left alone so that UpdateCaptureFlag can see the difference.
  if (holder < 0 || holder > static_cast<int>(CapturedTeam::Draw) || std::min(red, blue) < 0 ||
      std::max(red, blue) > most)
    return;
  capturedFlag = static_cast<CapturedTeam>(holder);
  redTeamScore = red;
  blueTeamScore = blue;
}
