#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// Says which maps may be played at present.
class MapDataDownloader : public Component {
 public:
  static thread_local Ref<MapDataDownloader> instance;
  /// mapData was filled.
  static thread_local Event<> MapsDataUpdated;

  std::map<std::string, bool, std::less<>> mapData;  // by the names of their scenes

  /// Takes an object with a number for each map, above 0 where it is there. The first such text counts. An empty one
  /// stands for all maps of this release, and so does one with a value that is no number.
  void ParsJSON(const std::string& json);

  void Wake() override;
  /// Until a text comes, all maps of this release are there.
  void Start() override;

 private:
  bool _isLoaded = false;
};
