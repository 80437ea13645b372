/*
 * Brings the tiles of a level into view in one of three ways, each written as a routine that runs
 * over several frames. A routine sets the scale and state of the tiles through the board. The
 * instant and layer versions call onAnimationCompleted themselves, while the shuffle version hands
 * it to its tween. Tweens that are started here are also kept in tweenCases.
 */
#include <memory>

#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/board/LevelRepresentation.h"
#include "game/minigames/tilematch/board/LevelSpawnAnimation.h"
#include "game/minigames/tilematch/board/OptimisedTilesTweenCases.h"
#include "game/minigames/tilematch/board/TileBehavior.h"

namespace tilematch {

// Shows all tiles at once.
class InstantSpawnAnimation final : public LevelSpawnAnimation {
  Routine SpawnLevelRoutine(LevelRepresentation* board, SimpleCallback onAnimationCompleted) override {
    for (TileBehavior* const tile : board->Tiles()) tile->Object().SetLocalScale(1);
    board->UpdateStates(true);
    // The callback comes one frame after the tiles are shown, not in the same step.
    co_await NextFrame();
    onAnimationCompleted();
  }
};
REGISTER(InstantSpawnAnimation);

// Slides in one layer after the other, each from the next of the four sides.
class LayerSpawnAnimation final : public LevelSpawnAnimation {
 public:
  static void Describe(Description<LayerSpawnAnimation>& type) {
    using Self = LayerSpawnAnimation;
    type.Field("offsetMultiplier", &Self::offsetMultiplier)
        .Field("moveTime", &Self::moveTime)
        .Field("moveEasing", &Self::moveEasing)
        .Field("layerDelay", &Self::layerDelay);
  }

 private:
  static constexpr Vec3 OFFSET[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};

  Routine SpawnLevelRoutine(LevelRepresentation* board, SimpleCallback onAnimationCompleted) override {
    for (TileBehavior* const tile : board->Tiles()) {
      tile->Object().SetLocalScale(1);
      tile->SetState(false, false);
    }
    // The highest index is the bottom layer. The cast comes before the subtraction, so an empty
    // board gives -1 and skips both loops.
    const int bottom = int(board->Layers().size()) - 1;
    // Moves all layers away before the first wait, so none is seen in its final place too early.
    // With 6 layers, layer 5 gets OFFSET[0], layer 2 gets OFFSET[3], and layer 1 starts again at
    // OFFSET[0].
    for (int layer = bottom; layer >= 0; --layer) {
      board->Layers()[layer].LayerObject().SetLocalPosition(OFFSET[(bottom - layer) % 4] * offsetMultiplier);
    }
    for (int layer = bottom; layer >= 0; --layer) {
      tweenCases.push_back(DOLocalMove(board->Layers()[layer].LayerObject(), {}, moveTime)->SetEasing(moveEasing));
      board->UpdateLayerStates(layer);
      // Also waits after the last layer. With the default values the wait is as long as the slide,
      // so the callback comes about when the last layer arrives.
      co_await Seconds(layerDelay);
    }
    onAnimationCompleted();
  }

  float offsetMultiplier = 5;
  float moveTime = 0.4f;
  Ease::Type moveEasing = Ease::Type::BackOut;
  float layerDelay = 0.4f;
};
REGISTER(LayerSpawnAnimation);

// Makes the tiles pop up in a random order.
class ShuffleSpawnAnimation final : public LevelSpawnAnimation {
 public:
  static void Describe(Description<ShuffleSpawnAnimation>& type) {
    using Self = ShuffleSpawnAnimation;
    type.Field("scaleTime", &Self::scaleTime)
        .Field("scaleEasing", &Self::scaleEasing)
        .Field("minDelay", &Self::minDelay)
        .Field("maxDelay", &Self::maxDelay);
  }

 private:
  Routine SpawnLevelRoutine(LevelRepresentation* board, SimpleCallback onAnimationCompleted) override {
    // A list of its own, because the loop below goes on over many frames.
    const LevelRepresentation::TileList tiles = board->GetSortedTiles();
    const TweenPtr growth = std::make_shared<OptimisedTilesScaleTweenCase>(tiles, scaleTime, minDelay, maxDelay);
    growth->SetEasing(scaleEasing)->OnComplete(onAnimationCompleted)->StartTween()->Invoke(0);
    tweenCases.push_back(growth);
    for (const Ref<TileBehavior>& tile : tiles) {
      // Sets the state of one tile per frame, so 60 tiles take 60 frames, and stops as soon as the
      // tween is no longer active.
      if (!growth->IsActive) break;
      tile->SetState(board->IsTileUnconcealed(tile->GetElementPosition()));
      co_await NextFrame();
    }
  }

  float scaleTime = 0.5f;
  Ease::Type scaleEasing = Ease::Type::BackOut;
  float minDelay = 0.05f;
  float maxDelay = 0.4f;
};
REGISTER(ShuffleSpawnAnimation);

}  // namespace tilematch
