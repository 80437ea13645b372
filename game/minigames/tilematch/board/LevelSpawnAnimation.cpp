/*
 * Plays the appearance of a new board as a routine that starts tweens. Play ends an earlier run
 * first, and the subclass's routine puts its tweens into tweenCases so that Clear can kill them.
 * The routine gets a plain pointer to the board, which must therefore stay alive until the
 * animation has ended or been cleared.
 */
#include "game/minigames/tilematch/board/LevelSpawnAnimation.h"

#include <memory>
#include <utility>

#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/tilematch/board/LevelRepresentation.h"
#include "game/minigames/tilematch/board/OptimisedTilesTweenCases.h"

namespace tilematch {

void LevelSpawnAnimation::Play(LevelRepresentation& levelRepresentation, SimpleCallback onAnimationCompleted) {
  Clear();
  animationRoutine = Tween::InvokeCoroutine(SpawnLevelRoutine(&levelRepresentation, std::move(onAnimationCompleted)));
}

void LevelSpawnAnimation::Clear() {
  // The routine stops first, so that it can't add another tween after the list has been emptied.
  Tween::StopCustomCoroutine(animationRoutine);
  KillActive(std::exchange(tweenCases, {}));
}

// The tiles grow one after the other, the bottom layer first.
class SimpleSpawnAnimation final : public LevelSpawnAnimation {
 public:
  static void Describe(Description<SimpleSpawnAnimation>& type) {
    using Self = SimpleSpawnAnimation;
    type.Field("scaleTime", &Self::scaleTime)
        .Field("scaleEasing", &Self::scaleEasing)
        .Field("elementDelay", &Self::elementDelay)
        .Field("layerDelay", &Self::layerDelay);
  }

 private:
  Routine SpawnLevelRoutine(LevelRepresentation* board, SimpleCallback onAnimationCompleted) override {
    const TweenPtr growth =
        std::make_shared<OptimisedTilesSimpleScaleTweenCase>(*board, scaleTime, elementDelay, layerDelay);
    // The tween has worked out its own duration from the delays and the number of filled columns,
    // so it is started with StartTween, which leaves that duration alone.
    tweenCases.push_back(growth->SetEasing(scaleEasing)->OnComplete(onAnimationCompleted)->StartTween());
    co_return;
  }

  float scaleTime = 0.4f;
  Ease::Type scaleEasing = Ease::Type::BackOut;
  float elementDelay = 0.07f;
  float layerDelay = 0.2f;
};
REGISTER(SimpleSpawnAnimation);

}  // namespace tilematch
