#include "game/minigames/tilematch/powerups/PUBehavior.h"

#include <memory>
#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/Tracked.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/tilematch/board/LevelRepresentation.h"
#include "game/minigames/tilematch/board/LevelScaler.h"
#include "game/minigames/tilematch/board/OptimisedTilesTweenCases.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/flow/RaycastController.h"
#include "game/minigames/tilematch/levels/ElementPosition.h"

namespace tilematch {

// Base class of the power-ups that move tiles. While one of them works, no other can start.
class PUBoardBehavior : public PUBehavior {
 public:
  void ResetBehavior() override {
    KillActive(running);
    PUBehavior::ResetBehavior();
  }

 protected:
  void Begin(bool stopsInput) {
    SetBusy(true);
    LevelController::SetBusyState(true);
    hasStoppedInput = stopsInput;
    if (stopsInput) RaycastController::Disable();
  }
  void End() {
    SetBusy(false);
    LevelController::SetBusyState(false);
    if (hasStoppedInput) RaycastController::Enable();
  }
  SimpleCallback Ending() { return {this, &PUBoardBehavior::End}; }

  TweenPtr running;

 private:
  bool hasStoppedInput = false;
};

class PUUndoBehavior final : public PUBoardBehavior {
  bool Activate() override {
    if (LevelController::IsBusy()) return false;
    Begin(true);
    return LevelController::ReturnTiles(dynamic_cast<PUUndoSettings&>(Settings()).revertElementsCount, Ending());
  }
};
REGISTER(PUUndoBehavior);

class PUShuffleBehavior final : public PUBoardBehavior {
  bool Activate() override {
    if (LevelController::IsBusy()) return false;
    LevelController::Tiles movable = LevelController::GetActiveTiles();
    std::erase_if(movable, [](const TileBehavior* tile) { return !tile->IsShuffleAllowed(); });
    if (movable.size() < 2) return false;

    Begin(true);
    SwapPlaces(movable);
    LevelRepresentation& board = LevelController::GetLevelRepresentation();
    board.RelinkTiles();
    LevelController::RefreshBoard();
    const auto& own = dynamic_cast<PUShuffleSettings&>(Settings());
    running = std::make_shared<OptimisedTilesScaleTweenCase>(board.Tiles(), own.scaleTime, own.scaleMinDelay,
                                                             own.scaleMaxDelay);
    running->SetEasing(own.scaleEasingType)->OnComplete(Ending())->StartTween()->Invoke(0);
    return true;
  }

  static void SwapPlaces(const LevelController::Tiles& tiles) {
    std::vector<ElementPosition> positions;
    for (const TileBehavior* const tile : tiles) positions.push_back(tile->GetElementPosition());
    CoreExtensions::Shuffle(positions);
    for (size_t i = 0; i < tiles.size(); ++i) {
      tiles[i]->Object().SetLocalPosition(LevelScaler::GetPosition(positions[i]));
      tiles[i]->SetPosition(positions[i]);
    }
  }
};
REGISTER(PUShuffleBehavior);

// Completes a match for the kind that the dock has most of. Takes the missing tiles from the board, even if they are
// covered. If the dock has no tiles, it takes three tiles of a random kind.
class PUHintBehavior final : public PUBoardBehavior {
  static constexpr float kBusySeconds = 1;

  bool Activate() override {
    if (LevelController::IsBusy()) return false;
    const LevelController::Tiles tiles = MissingTiles();
    if (tiles.empty()) return false;

    Begin(false);
    for (TileBehavior* const tile : tiles) {
      tile->MarkAsSubmitted();
      tile->DisableEffect();
      tile->SetState(true, false);
    }
    LevelController::SubmitElements(tiles);
    running = Tween::DelayedCall(kBusySeconds, Ending());
    return true;
  }

  static LevelController::Tiles MissingTiles() {
    const LevelController::Tiles inDock = DockBehavior::GetHintSlots();
    const LevelController::Tiles choice = inDock.empty() ? LevelController::GetActiveTiles(true) : inDock;
    const int count = 3 - int(inDock.size());
    if (choice.empty() || DockBehavior::GetSlotsAvailable() < count) return {};
    return LevelController::GetTilesByType(CoreExtensions::GetRandomItem(choice)->GetTileData(), count);
  }
};
REGISTER(PUHintBehavior);

// Stays busy until the end of the level, so it can be used only once in each.
class PUExtraSlotBehavior final : public PUBehavior {
  bool Activate() override {
    if (!GameController::IsGameActive() || LevelController::IsAboutToBeWon()) return false;
    SetBusy(true);
    LevelController::Dock().AddExtraSlot();
    return true;
  }
};
REGISTER(PUExtraSlotBehavior);

}  // namespace tilematch
