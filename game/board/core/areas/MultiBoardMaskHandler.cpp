#include "game/board/core/areas/MultiBoardMaskHandler.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Cover.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(MultiBoardMaskHandler);

namespace {

// How far the window reaches beyond the area's outer squares. One unit is a square. The wide margin leaves room for the
// board's rim, the narrow one shows a little of the area next to this one.
constexpr float kWideMargin = 0.4f;
constexpr float kNarrowMargin = 0.1f;
constexpr float kCutOutDelay = 0.1f;

}  // namespace

void MultiBoardMaskHandler::Describe(Description<MultiBoardMaskHandler>& type) {
  type.Field("maskImage", &MultiBoardMaskHandler::maskImage).Field("tweenTime", &MultiBoardMaskHandler::tweenTime);
}

void MultiBoardMaskHandler::InitMasks(bool animate, bool generatorCheck) {
  change.Kill();
  if (!MyBoardManager::Instance->IsMultipleBoard()) {
    DisableMask();
    if (auto* const cutOut = FindRole<I_LevelCutOut>()) cutOut->TurnOnOffMaskCanvas(false);
    return;
  }
  EnableMask();
  const Box from = std::exchange(window, WindowOfActiveArea(generatorCheck));
  const auto show = [this, from](float share) {
    ShowWindow({Lerp(from.min, window.min, share), Lerp(from.max, window.max, share)});
  };
  if (animate) {
    change = Tween::Value(this, 0, 1, tweenTime, show).SetEase(Ease::Linear);
  } else {
    ShowWindow(window);
  }
  Tween::After(this, kCutOutDelay, [] {
    if (auto* const cutOut = FindRole<I_LevelCutOut>()) cutOut->ApplyByCalculation();
  });
}

void MultiBoardMaskHandler::EnableMask() { maskImage->Object().SetActive(true); }

void MultiBoardMaskHandler::DisableMask() { maskImage->Object().SetActive(false); }

Box MultiBoardMaskHandler::WindowOfActiveArea(bool opensBorders) const {
  const MyBoardManager& board = *MyBoardManager::Instance;
  const MultiBoardBaseModel& whole = board.currentLevel->boardBaseAreas.front();
  const MultiBoardBaseModel& area = board.currentLevel->boardBaseAreas.at(board.activeBoardAreaIndex);
  // Returns the two edges of the window that meet at this corner. `outwards` is -1 for the bottom left corner and 1 for
  // the top right one.
  const auto edges = [&](SquarePos corner, SquarePos boardCorner, float outwards) {
    Vec2 shares;
    for (const int axis : {0, 1}) {
      const bool isBorder = corner.ToVector2()[axis] == boardCorner.ToVector2()[axis];
      Vec2 point = board.SquarePositionToRealGlobalPosition(corner);
      point[axis] += outwards * (0.5f + (area.isSeparated || isBorder ? kWideMargin : kNarrowMargin));
      shares[axis] = opensBorders && isBorder ? Clamp01(outwards) : board.match3BoardCamera->WorldToView(point)[axis];
    }
    return shares;
  };
  return {edges(area.startPosition, whole.startPosition, -1), edges(area.endPosition, whole.endPosition, 1)};
}

void MultiBoardMaskHandler::ShowWindow(const Box& shares) {
  BoardAreaGetMaskSize = {shares.min.x, shares.max.y, shares.max.x, shares.min.y};
  const Camera& camera = *MyBoardManager::Instance->match3BoardCamera;
  maskImage->SetHoleInWorld({camera.ViewToWorld(shares.min), camera.ViewToWorld(shares.max)});
}
