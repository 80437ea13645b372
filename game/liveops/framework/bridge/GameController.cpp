#include "game/liveops/framework/bridge/GameController.h"

#include "engine/objects/Description.h"
#include "engine/time/Clock.h"
#include "game/core/store/MyDB.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/analytics/events/ByteBrewEvents.h"

REGISTER(GameController);

void GameController::OnCreated() {
  instance = this;
  CheckEventActivateDeActivate::IsActivePlayAreaOnce = true;
}

void GameController::OnUpdate() {
  const Ref<Match3GameplayStateManager> state = Match3GameplayStateManager::Instance;
  if (state && state->BoardState() == BoardStateEnum::Unlocked) gameTime += Clock::UnscaledDelta();
}

void GameController::FireEvent() {
  if (wrongSwipCount < kSwipesOfStuckPlayer) return;
  ResetWrongSwipeCount();
  ByteBrewEvents::LevelIssueEvent(
      {{"Level", Concat(MyDB::GetIntData(DBKeys::Level))}, {"StuckReason", EnumName(StuckReason)}});
}
