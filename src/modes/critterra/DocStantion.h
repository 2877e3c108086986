#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/network/NetPlayer.h"

class AudioSource;
class MapItem;

/// One of the two is shown.
struct DocLight {
  Ref<SceneObject> onLight, offLight;
};

/// The dock of a team, with the creatures that it has caught on display. Its trigger is where they are handed in.
class DocStantion : public Component {
 public:
  /// The player here stands at the dock of his own team.
  static thread_local Event<NetTeam> OnStantionCollision;

  NetTeam _team = NetTeam::none;
  std::vector<Ref<SceneObject>> _points;  // the places of the creatures, each shown while it is taken
  std::vector<DocLight> _docLight;        // by place
  Ref<SceneObject> colours;               // what takes the colour of the own side or the other
  Ref<SceneObject> pointerOnDocStantio;
  Ref<AudioSource> _dropCritterra;
  Ref<MapItem> iconMiniMap;

  /// On the next place. A full dock takes no more.
  void SpawnCaughtCritterra(const Ref<SceneObject>& model);
  void ClearCritterra();
  void SwitchLight(bool isOn, int index);
  void SetColor(const Color& color);

  void Wake() override;
  void OnTriggerStay(Collider& other) override;

 private:
  int _currentPoint = 0;
  std::vector<Ref<SceneObject>> _listCritterrasMini;
};
