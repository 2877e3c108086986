#pragma once

#include <gtest/gtest.h>

#include "engine/Client.h"
#include "engine/Frame.h"
#include "engine/core/Failures.h"

/// A test that runs inside a fresh game, on its thread:
///
///   GAME_TEST(Door, OpensForWhoeverTapsIt) {
///     Door& door = SceneObject::Create("door").Add<Door>();
///     Steps(1);
///     …
///   }
///
/// It fails on every contained failure that it did not announce with Failures::Announce.
#define GAME_TEST(Suite, Name)                               \
  static void Suite##_##Name##_Body();                       \
  TEST(Suite, Name) { RunGameTest(&Suite##_##Name##_Body); } \
  static void Suite##_##Name##_Body()

void RunGameTest(void (*body)());

/// Frames of 1/60 s, or of another length.
void Steps(int count, float seconds = 1 / 60.0f);
/// Game time, in frames of that length.
void Pass(float seconds, float frame = 1 / 50.0f);

/// The game's baked content, for tests of what it says.
void MountContent();
