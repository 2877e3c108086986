#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class BasicSprite;
class Label;

struct RatingGroupInfo {
  int ratingForNextGroup = 100;
};

/// A ladder of groups that the player climbs by points; what is left over goes along.
class RatingManager : public Component {
 public:
  static constexpr std::string_view currentRatingGroupKey = "CurrentRatingGroup";
  static constexpr std::string_view currentRatingKey = "CurrentRating";

  /// A copy of the template "Prefabs/RatingManager" at the first call.
  static RatingManager& instance();
  static thread_local Event<> onRatingGroupUp, onRatingChanged;

  std::vector<RatingGroupInfo> ratingGroupList;  // by group; the first entry is not read

  /// From 1 on.
  int CurrentRatingGroup();
  /// Not beyond the last.
  void SetCurrentRatingGroup(int group);
  RatingGroupInfo CurrentRatingGroupInfo() { return ratingGroupList.at(CurrentRatingGroup()); }
  void RatingGroupUp();
  int CurrentRating() const;
  void SetCurrentRating(int rating);

  void Wake() override;

 private:
  int LastGroup() const { return static_cast<int>(ratingGroupList.size()) - 1; }
};

/// Shows the group, and how far the next one is.
class RatingUI : public Component {
 public:
  Ref<Label> ratingGroupLabel;
  Ref<Label> ratingLabel;
  Ref<BasicSprite> ratingBar;

  void OnEnable() override;
  void OnDisable() override;
  void UpdateUI();
};
