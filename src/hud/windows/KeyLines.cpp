/*
 * Chooses, at each enabling, the lines of key help that hold for the current game type, and packs
 * them into the columns so that hidden lines leave no gaps.
 */
#include "hud/windows/KeyLines.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Widget.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"

DESCRIBE_RECORD(KeyLines::Line) {
  FIELD(object).Required();
  FIELD(games);
  FIELD(needsOthers);
}

DESCRIBE(KeyLines, Component) {
  FIELD(lines);
  FIELD(columns);
  FIELD(height);
}

void KeyLines::OnEnable() {
  constexpr float widestPitch = 28, frameMargin = 16;
  const Ref<GameController>& match = GameController::instance;
  const TypeGame here = match ? match->curTypeGame : TypeGame::normal | GameTypes::Royale;
  const bool isAlone = match && settings::offlineMode();
  std::vector<Ref<SceneObject>> shown;
  for (const Line& line : lines) {
    const bool holds = Any(line.games & here) && !(line.needsOthers && isAlone);
    line.object->SetActive(holds);
    if (holds) shown.push_back(line.object);
  }
  // Rounds up: 7 lines in 2 columns make (7 + 1) / 2 = 4, thus 4 and 3. There must be a column.
  // With no line shown this is 0, but then the loop that divides by it does not run.
  const std::size_t perColumn = (shown.size() + columns.size() - 1) / columns.size();
  const float rows = static_cast<float>(perColumn), pitch = std::min(widestPitch, height / std::max(rows, 1.0f));
  for (std::size_t i = 0; i < shown.size(); ++i) {
    const float row = static_cast<float>(i % perColumn) + 0.5f;
    // Centres the rows: with 4 at a pitch of 28, the first stands 28 * (2 - 0.5) = 42 above the
    // middle.
    shown[i]->SetLocalPosition(columns[i / perColumn]->LocalPosition() + Vector3::Up * (pitch * (rows / 2 - row)));
  }
  for (const Ref<SceneObject>& column : columns)
    if (const Ref<Widget> frame = column->Find<Widget>()) frame->height = Rounded(pitch * rows + 2 * frameMargin);
}
