#pragma once

#include "engine/text/Enums.h"

/// What a buff changes. No product, zone or weapon carries these yet: the two reductions of damage, SpreadFromRunning,
/// SpreadFromJumping, Blind, Stun, DistanceBasedDamage, ExplosionRadius, HealingEffectiveness, HealthInc,
/// HealthChangeMultiplier and RunningSpeedChangeNegative.
NAMED_ENUM(BuffType, None = 0, HealthChange = 1, IncomingBodyDamageReduction = 2, IncomingHeadDamageReduction = 3,
           SpreadFromRunning = 4, SpreadFromJumping = 5, SpreadFromShooting = 6, CashChange = 7, ReloadSpeed = 8,
           JumpHight = 9, DamageFromFalling = 10, RunningSpeedChange = 11, Blind = 12, Stun = 13, Bleeding = 14,
           Regeneration = 15, DistanceBasedDamage = 16, ExplosionRadius = 17, HealingEffectiveness = 18, HealthInc = 19,
           DamageChange = 20, HealthChangeMultiplier = 21, RunningSpeedChangeNegative = 22);
