/*
 * Shows one rung's number and picks its theme by comparing it with SecretHatData's LevelCounter.
 */
#include "game/liveops/secrethat/LevelCounter.h"

#include "engine/objects/GameObject.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "game/shell/localisation/ThemeChanger.h"

REGISTER(LevelCounter);

void LevelCounter::Describe(Description<LevelCounter>& type) {
  type.Field("LevelCountText", &LevelCounter::LevelCountText).Field("ThemeChanger", &LevelCounter::ThemeChanger);
}

void LevelCounter::SetCounter(int n) {
  enum Look { kNormal, kSafe, kPlayed, kPassed };
  const int played = SecretHatData::Instance().LevelCounter;
  const Look ahead = SecretHatRewardGenerator::IsSafe(n) ? kSafe : kNormal;
  // IsSafe matters only for rungs ahead. With 5 played, rung 5 is kPlayed and rung 4 is kPassed,
  // even if they are safe.
  ThemeChanger->SetTheme(n == played ? kPlayed : n < played ? kPassed : ahead);
  LevelCountText->SetText(Concat(n));
}
