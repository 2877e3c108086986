#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/network/StateStream.h"
#include "engine/text/Enums.h"

class MapItem;
class MeshRenderer;
class PlayerBehavior;
class PointerPanel;
enum class Team : int;

/// The side of a flag. Draw: both stand at it.
NAMED_ENUM(CapturedTeam, None = 0, Red = 1, Blue = 2, Draw = 3);

CapturedTeam SideOf(Team team);

/// What a flag remembers for one round.
struct FlagRound {
  CapturedTeam capturedFlag = CapturedTeam::None;      // who holds it,
  CapturedTeam lastCapturedFlag = CapturedTeam::None;  // and who did when the others were last told
  int redTeamScore = 0, blueTeamScore = 0;             // how far either side has got; never both above 0
};

/// A flag that a team takes by standing at it alone. The master decides; the others follow his state.
class ZAVFlag : public Component, public Streamed, public FlagRound {
 public:
  /// It has changed hands: with who held it before.
  static thread_local Event<const ZAVFlag&, CapturedTeam> CapturedFlag;

  std::string _nameFlag;
  float radius = 4;
  float timeForPoint = 0.5f;    // between two looks at who stands there,
  int pointsForStanding = 10;   // which bring him so much
  float timeForReturnFlag = 1;  // between two steps of what the flag does by itself,
  int point = 1;                // each of which is so long
  float maxCountForCapture = 100;

  Ref<SceneObject> flag, startPoint, endPoint;  // it is moved from the one to the other
  bool _movingFlag = true;
  Ref<MeshRenderer> flagRenderer;
  std::vector<Ref<MeshRenderer>> areaRenderer;
  Color myTeamColorFlag, enemyTeamColorFlag, neutralTeamColorFlag;

  bool iCapturedFlag = false;  // the player here stands at it

  /// Whose progress there is, and how much.
  CapturedTeam Side() const;
  int Progress() const { return redTeamScore > 0 ? redTeamScore : blueTeamScore; }
  /// As the player here sees that side.
  const Color& ColorOf(CapturedTeam side) const;
  /// Its sign on the screen and on the maps, for which there may be pictures for each side.
  void AddPointOnFlag(const std::string& capturedTeam);
  /// Paints it by who holds it.
  void UpdateInfoForFlag();
  void Reset();

  void Wake() override;
  void Start() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

  /// Players of both teams stand at it: nobody gets on.
  bool IsContested() const { return CaptureFlag() == CapturedTeam::Draw; }

 private:
  Routine UpdateFlag();
  void UpdateCaptureFlag();
  bool IsAt(const PlayerBehavior& player) const;
  CapturedTeam CaptureFlag() const;
  void Advance(CapturedTeam side);
  CapturedTeam Holder() const;
  void MovingFlag();
  Routine IEReturnFlag();
  void ReturnFlag();

  Vector2 centerPoint;  // on the ground
  float distanceForFlag = 0;
  Ref<MapItem> iconMinimap;
  Ref<PointerPanel> pointFlag;
};
