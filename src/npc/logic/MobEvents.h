#pragma once

#include "engine/text/Enums.h"

/// What a state tells the parts of its enemy to do.
NAMED_ENUM(mobLogicEvent, Enable = 0, Disable = 1, PlaceMob = 2, StopWalk = 3, StartWalk = 4, StartIdle = 5,
           StartRun = 6, ShowGun = 7, GoToNearestWalkPoint = 8, GoToTarget = 9, CalculateNewPath = 10,
           GoToNextWalkPoint = 11, WarpToRandomSpawnPoint = 12, GoToRandomPoint = 13, FindNewPath = 14,
           ObstaclePlayer = 15, ObstacleMob = 16, ObstacleCar = 17, TryfindNewPathForCurentPoint = 18,
           SendEnableObstacle = 19);

/// What they report to it. `Inited` carries place, rotation and whether the tutorial runs; `TargetInShootRande` and
/// `Chase` carry the target and the enemy.
NAMED_ENUM(mobAssignerEvent, Inited = 0, ImOnMobWayPoint = 1, PathIsOver = 2, CanNotFindPathToAnyPoint = 3,
           CanNotFindPathToNearestPoint = 4, CanNotFindPathToRandomPoint = 5, ImStuck = 6, ObstaclePlayer = 7,
           ObstacleMob = 8, ObstacleCar = 9, ObstacleWall = 10, GoToPool = 11, ShowGun = 12, TargetInShootRande = 13,
           TargetOutShootRande = 14, GetDamege = 15, Chase = 16, Death = 17, TargetClear = 18, Respawn = 19);
