#pragma once

#include "engine/core/Component.h"

/// What the lobby offers by itself: one thing at a time, none before the player's first match, and what he has closed
/// not again on that day. Whoever has something to offer asks here, with what stands on the screen for it; its name is
/// kept.
namespace LobbyOffers {

/// The lessons of the start are none.
bool HasPlayedMatch();
void NoteMatch();

bool MayShow(const SceneObject& offer);
/// It stands there until it is switched off. What stood there makes way: only news that come once take the place of
/// others.
void Show(SceneObject& offer);
void CloseForToday(SceneObject& offer);

}  // namespace LobbyOffers

/// Off before the player's first match: a way to spend or to earn something beside playing.
class ForWhoHasPlayed : public Component {
 public:
  void Wake() override;
};
