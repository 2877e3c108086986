/*
 * Measures when a character's step sound starts and who can hear it. The first test calls
 * StepPlayer by hand in a single world and times the gap between two starts of audioStep. The
 * second runs two games, moves the second player about and asks the first game whether his copy
 * there is sounding. Both need SwitchSoundOn first, in the game where the source is listened to.
 */
#include "combatants/looks/PlayerSounds.h"
#include "engine/sound/AudioSource.h"
#include "foundation/storage/VolumeController.h"
#include "support/Walker.h"

static void SwitchSoundOn() {
  VolumeController::SoundOn = true;
  VolumeController::SetVolumeSound(1);
}

GAME_TEST(PlayerSounds, StepsFollowPaceAndStance) {
  struct Case {
    PlayerState stance;
    float pace, interval;
  };
  Walker walker;
  SwitchSoundOn();
  PlayerSounds& sounds = *walker.player.soundsManager;
  for (const Case& c : {Case{PlayerState::Stand, 2, 0.35f}, Case{PlayerState::Stand, 0.2f, 0.5f},
                        Case{PlayerState::Crouch, 0.2f, 0.9f}, Case{PlayerState::Swimming, 1, 0.45f}}) {
    const auto secondsToNextStep = [&] {
      // Cuts off the step still sounding, so that the loop ends at the next start and not at once.
      sounds.audioStep->Stop();
      float seconds = 0;
      // The limit of 2 seconds ends the wait if no step comes, and the comparison below then
      // fails.
      for (; seconds < 2 && !sounds.audioStep->IsPlaying(); seconds += 0.02f) {
        Steps(1, 0.02f);
        sounds.StepPlayer(1, c.pace, c.stance);
      }
      return seconds;
    };
    // This result is dropped: it only runs up to the start of a step, so that the next call
    // measures a whole interval without a remainder from the case before.
    secondsToNextStep();
    EXPECT_NEAR(secondsToNextStep(), c.interval, 0.03f) << ToText(c.stance);
  }
}

TEST(PlayerSounds, AreHeardOnlyFromNear) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, SwitchSoundOn);
  const auto hearsStepsFrom = [&](float distance) {
    const auto put = [&](int game, Vector3 place) {
      match.In(game, [&] { match.Player(game).object.SetPosition(place); });
    };
    put(0, Vector3::Zero);
    put(1, {distance, 0, 0});
    match.Seconds(2);
    bool isHeard = false;
    for (int frame = 0; frame < 30; ++frame) {
      // A tenth of a metre in a thirtieth of a second makes 3 metres a second, so he is seen
      // walking while his distance hardly changes.
      put(1, {distance, 0, static_cast<float>(frame) / 10});
      match.Step(1, 1 / 30.0);
      isHeard |= match.Ask(0, [&] { return match.Player(1).soundsManager->audioStep->IsPlaying(); });
    }
    return isHeard;
  };
  EXPECT_TRUE(hearsStepsFrom(5));
  EXPECT_FALSE(hearsStepsFrom(35));
  match.In(0, [&] { GameController::instance->SetTargetedPlayer(match.Player(1)); });
  EXPECT_TRUE(hearsStepsFrom(35)) << "whoever watches somebody hears what is near him";
}
