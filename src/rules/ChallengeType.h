#pragma once
// What the challenge screen was opened for, its parameter "challengeType".

#include "Prelude.h"

enum class ChallengeType { None, NormalChallenge, EliteChallenge, BossChallenge };
ENUM_NAMES(ChallengeType, None, NormalChallenge, EliteChallenge, BossChallenge)
