#include "game/level/course/BoardEntrance.h"

#include <algorithm>
#include <map>

#include "engine/audio/Audio.h"
#include "engine/draw/SpriteView.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Ease.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/MyBoardBorderView.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

REGISTER(BoardEntrance);

namespace {

constexpr float kRimFlash = 0.8f;
constexpr float kRimSeconds = 0.25f;
constexpr float kFirstStart = 0.1f;
constexpr float kDelayPerColumn = 0.03f;
constexpr float kDelayPerRow = 0.02f;
constexpr float kFallSeconds = 0.22f;
constexpr float kSettleSeconds = 0.12f;
constexpr Vec2 kSquash{1.06f, 0.9f};
constexpr float kLandingVolume = 0.5f;

}  // namespace

void BoardEntrance::Prepare() {
  Finish();
  const MyBoardManager& board = *MyBoardManager::Instance;
  std::map<int, int> topRows;
  for (const MyBoardItemSquareModel& square : board) {
    if (square.IsPlayable())
      topRows[square.pos.SquareCol] = std::max(topRows[square.pos.SquareCol], square.pos.SquareRow);
  }
  const MultiBoardBaseModel& area = board.currentLevel->boardBaseAreas[size_t(board.activeBoardAreaIndex)];
  height = float(area.endPosition.SquareRow - area.startPosition.SquareRow + 1);
  for (const MyBoardItemSquareModel& square : board) {
    DropCandyItemController* const drop = DropCandyItemContainerController::Instance->GetDropController(square.pos);
    if (!drop || square.HasObstacleItem()) continue;
    const SquarePos from = square.pos - area.startPosition;
    candies.push_back(
        {.picture = &drop->Object(),
         .headroom = float(topRows[square.pos.SquareCol] - square.pos.SquareRow + 1),
         .start = kFirstStart + kDelayPerColumn * float(from.SquareCol) + kDelayPerRow * float(from.SquareRow)});
    Place(candies.back());
  }
}

void BoardEntrance::Play() {
  isPlaying = true;
  LightRim(1);
}

void BoardEntrance::Finish() {
  for (const Candy& candy : candies) {
    if (!candy.picture) continue;
    candy.picture->SetLocalPosition({});
    candy.picture->SetLocalScale(1);
  }
  candies.clear();
  if (std::exchange(isPlaying, false)) LightRim(0);
  elapsed = 0;
}

void BoardEntrance::OnUpdate() {
  if (!isPlaying) return;
  if (Input::TouchBegan()) return Finish();
  const float before = std::exchange(elapsed, elapsed + Clock::Delta());
  LightRim(1 - Eased(Ease::OutQuad, elapsed / kRimSeconds));
  bool areAllThere = elapsed > kRimSeconds;
  for (const Candy& candy : candies) {
    if (!candy.picture) continue;
    const float landing = candy.start + kFallSeconds;
    // `minGap` limits the sound to about one for each column. Otherwise every candy would play it.
    if (before < landing && elapsed >= landing)
      Audio::Play("board/land", {.volume = kLandingVolume, .minGap = kDelayPerColumn});
    if (before < landing + kSettleSeconds) Place(candy);
    if (elapsed < landing + kSettleSeconds) areAllThere = false;
  }
  if (areAllThere) Finish();
}

void BoardEntrance::Place(const Candy& candy) const {
  const float time = elapsed - candy.start;
  if (time >= kFallSeconds) {
    const float settled = Eased(Ease::OutBack, (time - kFallSeconds) / kSettleSeconds);
    candy.picture->SetLocalPosition({});
    return candy.picture->SetLocalScale(kSquash + (Vec2(1, 1) - kSquash) * settled);
  }
  // The candy comes out from behind the board's upper rim. Squeeze it to the part that is already below the rim.
  const float above = height * (1 - Eased(Ease::InQuad, time / kFallSeconds));
  const float shown = std::clamp(candy.headroom - above, 0.f, 1.f);
  candy.picture->SetLocalPosition({0, above - (1 - shown) / 2, 0});
  candy.picture->SetLocalScale({1, shown, 1});
}

void BoardEntrance::LightRim(float share) const {
  for (SpriteView* const piece : MyBoardManager::Instance->boardBordersHandler->Object().GetBelow<SpriteView>()) {
    piece->SetFlash(kRimFlash * share);
  }
}
