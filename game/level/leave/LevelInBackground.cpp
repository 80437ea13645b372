#include "game/level/leave/LevelInBackground.h"

#include "engine/objects/Description.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/shell/helpers/ClosedByPhone.h"
#include "game/shell/helpers/UnusedPayment.h"

REGISTER(LevelInBackground);

void LevelInBackground::Describe(Description<LevelInBackground>& /*type*/) {}

void LevelInBackground::OnPause(bool paused) {
  const auto& level = *Match3GameplayStateManager::Instance;
  const bool isOver = level.IsLeft() || level.IsComplete() || (level.HasEnded() && !UnusedPayment::IsNoted());
  if (!paused || !isOver) ClosedByPhone::OnPause(paused);
}

void LevelInBackground::OnQuit() { ClosedByPhone::OnQuit(); }
