/*
 * Plays the destruction of one jelly square and ties it to the outline and to the planned spread.
 * Animate wraps the caller's nearEnd, so that the spread is cancelled and the outline redrawn
 * before the caller goes on. It also shortens the time for which the hit keeps the board busy,
 * using a key that OnDisabled gives back if it is still stored.
 */
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyObstacleController.h"

#include "engine/objects/Template.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyBordersController.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyManager.h"

REGISTER(YellowJellyObstacleView);
REGISTER(YellowJellyObstacleController);

namespace {

constexpr float kBusyTime = 0.2f;
constexpr float kLongestBusyTime = 0.3f;

}  // namespace

void YellowJellyObstacleView::Describe(Description<YellowJellyObstacleView>& type) {
  type.Base<BoardCandyObstacleItemView>().Call("PlayDestroyAudio", &YellowJellyObstacleView::PlayDestroyAudio);
}

void YellowJellyObstacleView::PlayDestroyAudio() const {
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::YellowJellyCupsDestroy);
}

void YellowJellyObstacleController::Describe(Description<YellowJellyObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>().Field("yellowJellyParticleTemplate",
                                                      &YellowJellyObstacleController::yellowJellyParticleTemplate);
}

void YellowJellyObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  const auto recede = [this, nearEnd] {
    // The manager's routine waits until no animation plays, so a hit that gets here during that
    // wait stops the spread for this move.
    YellowJellyManager::Instance->PreventAction();
    BoardCandyObstacleItemHandler::Instance->yellowJellyBordersController->UpdateBordersAt(obstacleItemModel->position);
    nearEnd();
  };
  // The key is released after 0.2 seconds, however long the clip is. The limit of 0.3 seconds
  // passed below is longer, so it matters only if that release does not come.
  const auto track = [this](const std::string& key) {
    TrackerKey = key;
    ReleaseKeyAfter(kBusyTime, key);
  };
  BoardCandyObstacleItemController::Animate({this, recede}, startFall, onComplete,
                                            {.TrackerKey = {this, track}, .AutoUnregister = kLongestBusyTime});
  PlayParticle(yellowJellyParticleTemplate);
}

void YellowJellyObstacleController::OnDisabled() {
  const auto master = BoardAnimationTrackMaster::Instance;
  // The key is emptied as it is given back, so disabling the object again does not release it
  // twice.
  if (master && !TrackerKey.empty()) master->UnAssignAnimation(std::exchange(TrackerKey, {}));
}
