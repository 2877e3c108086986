/*
 * Offers a row of districts after a match and animates the reputation that was won. The row drops
 * districts that cannot be offered, ranks the rest by how urgent or how nearly won they are, and
 * fills one button for each that is chosen, using existing buttons again. The progress bar works
 * apart from it: it is given its starting values first and then counts up in a routine that calls
 * back at the end.
 */
#include "hud/results/EndPVPMapSelect.h"

#include <algorithm>

#include "backend/config/MapDataDownloader.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "net/maps/ManagerPVPLevels.h"
#include "progression/reputation/ReputationMapInfo.h"

DESCRIBE(EndPvpMapBtn, Component) {
  FIELD(topWidget).Required();
  FIELD(texture).Required();
  FIELD(name).Required();
  FIELD(reputationBar).Required();
  FIELD(reputationCapturedBar).Required();
  FIELD(reputationCapturedEliteBar).Required();
  OPERATION(OnClick);
}

DESCRIBE(EndPVPMapSelect, Component) {
  FIELD(elementCount);
  FIELD(lowPercent);
  FIELD(highPercent);
  FIELD(souceBtn).Required();
  FIELD(gridScript).Required();
}

DESCRIBE(EndPVPReputationProgress, Component) {
  FIELD(progresBar).Required();
  FIELD(progreslabel);
}

// --- A district ---

void EndPvpMapBtn::OnEnable() { topWidget->color.a = 0; }

// Fades the button in from the alpha of 0 that OnEnable gave it. A district that was captured but
// has been lost gets the ordinary bar.
void EndPvpMapBtn::SetMap(const LevelsInfo& info, const ReputationMapInfo& reputationInfo, bool needSkipreputationBar) {
  ShowLevel(info);
  const bool isHeld = reputationInfo.state == DistrictState::Captured && !reputationInfo.wasLosted;
  if (!needSkipreputationBar) ShowBar(isHeld, reputationInfo.elite).SetFillAmount(reputationInfo.reputationPercent());
  Tweens::Alpha(*topWidget, 1, 0.5f);
}

// Hands the bar to the caller, who fills it. A locked district returns before the fade, so its
// button keeps the alpha it had; an open one is shown at half strength, a captured one in full.
Sprite& EndPvpMapBtn::ChooseProgressBar(const LevelsInfo& info, const ReputationMapInfo& reputationInfo) {
  ShowLevel(info);
  if (reputationInfo.state == DistrictState::Locked) return *reputationBar;
  const bool isCaptured = reputationInfo.state == DistrictState::Captured;
  Tweens::Alpha(*topWidget, isCaptured ? 1 : 0.5f, isCaptured ? 0.5f : 1);
  return ShowBar(isCaptured, reputationInfo.elite);
}

void EndPvpMapBtn::ShowLevel(const LevelsInfo& info) {
  texture->texture = Resources::Load<Texture>("ReputationMap/Icons/" + info.nameScene);
  name->text = info.localizedName();
}

// Leaves exactly one of the three bars active. The elite look counts only for captured districts.
Sprite& EndPvpMapBtn::ShowBar(bool isCaptured, bool isElite) {
  const Ref<Sprite> chosen = !isCaptured ? reputationBar : isElite ? reputationCapturedEliteBar : reputationCapturedBar;
  for (const Ref<Sprite>& bar : {reputationBar, reputationCapturedBar, reputationCapturedEliteBar})
    bar->object.SetActive(bar == chosen);
  return *chosen;
}

void EndPvpMapBtn::LoadLevel() { MessageWindow::instance->ToggleBlockPanel(true); }

// --- The row ---

void EndPVPMapSelect::Show() { Show({}); }

void EndPVPMapSelect::Show(std::vector<ReputationMapInfo> districts) {
  const auto levelOf = [](const ReputationMapInfo& district) {
    return ManagerPVPLevels::instance->GetLevelInfo(district.sceneName);
  };
  // Districts without level info go first, since the info is dereferenced for each button below.
  std::erase_if(districts, std::not_fn(levelOf));
  districts = Choose(std::move(districts));
  SetButtonCount(districts.size());
  for (std::size_t i = 0; i < districts.size(); ++i) _selectMapBtn[i]->SetMap(*levelOf(districts[i]), districts[i]);
}

bool EndPVPMapSelect::IsLow(const ReputationMapInfo& district) const {
  return district.state == DistrictState::Captured && district.reputationPercent() < lowPercent;
}

std::vector<ReputationMapInfo> EndPVPMapSelect::Choose(std::vector<ReputationMapInfo> candidates) const {
  std::erase_if(candidates, [](const ReputationMapInfo& district) {
    const Ref<MapDataDownloader> maps = MapDataDownloader::instance;
    // A map counts as away only if the downloader lists it as not there. Without a downloader, or
    // without an entry, it can be chosen.
    const bool isAway = maps && maps->mapData.contains(district.sceneName) && !maps->mapData.at(district.sceneName);
    return district.state == DistrictState::Locked || isAway || district.sceneName == Scenes::Active();
  });
  // Smaller pairs come first. Rank 0 is captured and low, 1 open and above highPercent, 2 captured
  // otherwise, 3 open otherwise. Captured ones start with the lowest share, open ones with the
  // highest, hence the minus. With limits of 0.3 and 0.7, captured 0.2 comes before open 0.8, then
  // captured 0.9, then open 0.5.
  std::ranges::stable_sort(candidates, {}, [&](const ReputationMapInfo& district) {
    const float share = district.reputationPercent();
    if (district.state == DistrictState::Captured) return std::pair(IsLow(district) ? 0 : 2, share);
    return std::pair(share > highPercent ? 1 : 3, -share);
  });
  if (std::ssize(candidates) <= elementCount) return candidates;

  // One of the newly open ones that are left over takes the last place.
  const auto rest = candidates.begin() + elementCount;
  // Low elite districts move to the front of those left over, with the order otherwise kept. This
  // affects only which newly open one is found first.
  std::stable_partition(rest, candidates.end(),
                        [&](const auto& district) { return IsLow(district) && district.elite; });
  const auto newlyOpen = std::ranges::find(rest, candidates.end(), true, &ReputationMapInfo::wasUnlocked);
  // With an elementCount of 3 and a newly open district at index 4, that one replaces the one at
  // index 2. The check of elementCount keeps rest[-1] from lying before the first element.
  if (newlyOpen != candidates.end() && elementCount > 0) rest[-1] = *newlyOpen;
  // Cut only now, because the district for the last place is copied from the part that goes.
  candidates.resize(elementCount);
  return candidates;
}

// Adds or removes only the difference, so buttons from an earlier call remain and are filled
// again. The grid is laid out after the number is right.
void EndPVPMapSelect::SetButtonCount(std::size_t count) {
  while (_selectMapBtn.size() < count) _selectMapBtn.emplace_back(CopyBelow(*souceBtn, gridScript->object));
  for (; _selectMapBtn.size() > count; _selectMapBtn.pop_back()) Destroy(_selectMapBtn.back()->object);
  gridScript->LayOut();
}

// --- Reputation ---

void EndPVPReputationProgress::Init(int myRespect, int maxReputationFromThisMap) {
  _maxReputationFromThisMap = maxReputationFromThisMap;
  _scale = progresBar->object.LocalScale();
  ShowRespect(myRespect);
}

void EndPVPReputationProgress::ShowRespect(int respect) {
  _myRespect = respect;
  const float share = Share(respect, _maxReputationFromThisMap);
  progresBar->SetFillAmount(share);
  // The percentage is cut, not rounded: a share of 0.456 reads 45%, and 100% appears only when the
  // limit is reached.
  if (progreslabel) progreslabel->text = Join(Truncated(share * 100), "%");
}

void EndPVPReputationProgress::AddFillAmount(int addReputation, std::function<void()> onComplete) {
  StartRoutine(AddFillScale(addReputation, std::move(onComplete)));
}

// Waits, swells the bar, counts up and shrinks it again. onComplete comes after 2 + 0.5 + 1.5 +
// 0.2 = 4.2 seconds.
Routine EndPVPReputationProgress::AddFillScale(int addReputation, std::function<void()> onComplete) {
  co_await Seconds(2);
  // With nothing to add, the callback still comes, after the first 2 seconds.
  if (addReputation == 0) co_return onComplete();
  Tweens::Scale(progresBar->object, _scale * 1.1f, 0.5f);
  co_await Seconds(0.5);

  // Runs at each step of the count. The label grows by 0.015 a step until it reaches about 1.5, so
  // its growth depends on the number of steps.
  const auto count = [this](int respect) {
    ShowRespect(respect);
    if (progreslabel && progreslabel->object.LocalScale().x < 1.5f)
      progreslabel->object.SetLocalScale(progreslabel->object.LocalScale() + Vector3::One * 0.015f);
  };
  // The count stops at the limit of the map: 90 and 20 more with a limit of 100 end at 100.
  const int target = std::min(_myRespect + addReputation, _maxReputationFromThisMap);
  // The tween reads its start from _myRespect, and ShowRespect writes each step back there, so a
  // later call goes on from the value reached.
  Tweens::Value(
      this, [this] { return _myRespect; }, count, target, 1.5f)
      .Ease(Ease::InOutSine)
      .OnComplete(this, [=, this] {
        if (progreslabel) Tweens::Scale(progreslabel->object, Vector3::One, 0.2f);
        // The callback hangs on this last tween, so the caller goes on only when the bar is back
        // at its resting size.
        Tweens::Scale(progresBar->object, _scale, 0.2f).OnComplete(this, onComplete);
      });
}
