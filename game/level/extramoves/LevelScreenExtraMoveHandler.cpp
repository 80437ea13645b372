/*
 * Links the ad offers of the level scene with the move counter and the panel. At level start it
 * picks a tool to offer. When the player gives up, it remembers the level number, and
 * canShowExtraMovePopup compares that number with the level now being played. Moves earned by an
 * ad go to Match3LimitsDataManager.
 */
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/extramoves/LevelStartExtraMovePopup.h"
#include "game/level/progress/MyMockScoreManager.h"

REGISTER(LevelScreenExtraMoveHandler);

void LevelScreenExtraMoveHandler::Describe(Description<LevelScreenExtraMoveHandler>& type) {
  type.Field("match3BoosterTypes", &LevelScreenExtraMoveHandler::match3BoosterTypes);
}

void LevelScreenExtraMoveHandler::OnCreated() {
  // At a retry the old level scene may still exist for a moment. Then the handler in the new scene replaces the old
  // one.
  if (Instance && Instance->Object().GetScene() == Object().GetScene()) return Object().Destroy();
  Instance = this;
}

void LevelScreenExtraMoveHandler::OnEnabled() {
  GameDelegates::onLevelStart.AddWhileEnabled(this, &LevelScreenExtraMoveHandler::PickAdBooster);
}

void LevelScreenExtraMoveHandler::PickAdBooster() {
  std::vector<Match3BoosterType> lacking = match3BoosterTypes;
  // Only tools that the player has run out of stay in the list. With amounts 2, 0 and 0, the pick
  // is between the last two. It isn't repeated when amounts change during the level.
  std::erase_if(lacking, [](Match3BoosterType type) { return DataStoreManager::GetAmount(type) >= 1; });
  offeredBooster = lacking.empty() ? Match3BoosterType::None : Random::Pick(lacking);
}

void LevelScreenExtraMoveHandler::EnableExtraMovePopupInSameLevel() {
  // The number is static, so it outlives this handler and is still there for the one in the next
  // scene.
  levelGivenUp = MyMockScoreManager::Instance->GetLevel();
}

bool LevelScreenExtraMoveHandler::canShowExtraMovePopup() const {
  // Match3SceneWatchAdButton also asks this when it starts, and stays hidden if the panel is due.
  return levelGivenUp == MyMockScoreManager::Instance->GetLevel() && GameUtilities::HasAdProvider();
}

void LevelScreenExtraMoveHandler::ShowExtraMovePanel(Callback<> closeAction) {
  // Clearing the number makes the offer good for one showing. The player must give up again to get
  // another.
  levelGivenUp = 0;
  Object().GetFirstBelow<LevelStartExtraMovePopup>(true)->Show(std::move(closeAction));
}

void LevelScreenExtraMoveHandler::AddExtraMove(Callback<> action) {
  isAdWatched = false;
  Match3LimitsDataManager::Instance->AddMoveWithAction(GlobalVariable::LevelEnterPopupExtraMove, std::move(action),
                                                       false);
}

void LevelScreenExtraMoveHandler::AddExtraMoveFromSceneButton(int count) {
  if (!Match3LimitsDataManager::Instance) return;
  Match3LimitsDataManager::Instance->AddMove(count, false);
  // The last move may have ended while the ad was shown, so that the level has failed. Let the player go on.
  PlayState()->ContinueLevel();
}
