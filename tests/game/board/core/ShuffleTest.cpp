#include <gtest/gtest.h>

#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/ports/AnalyticsPort.h"
#include "tests/driver/BoardPlay.h"

namespace {

bool HasReadyMatch() {
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (Match3BoardTemplatesManager::Instance->CheckInitialBoardMatches(square.pos)) return true;
  }
  return false;
}

bool HasMove() {
  for (MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    for (const SquarePos step : {SquarePos::Up, SquarePos::Right}) {
      MyBoardItemSquareModel& other = *(square.pos + step).squareItemModel();
      if (!square.IsSwapableItem() || !other.IsSwapableItem()) continue;
      std::swap(square.container, other.container);
      const bool matches = HasReadyMatch();
      std::swap(square.container, other.container);
      if (matches) return true;
    }
  }
  return false;
}

void Shuffle(Board& board) {
  MyBoardRearrangeController::Instance->ShuffleItem(false);
  board.Settle();
}

TEST(Shuffle, OnlyFreePlainPiecesAreDrawnAnew) {
  PlayBoard(LevelPicture("r g+noShuffle B o\nb y p r\ng+CrossRope1 r b y"), [](Board& board) {
    const auto idAt = [&](SquarePos square) { return board.At(square).DropItem()->guid; };
    const std::vector<SquarePos> staying = {{0, 0}, {1, 2}, {2, 2}, {3, 2}};
    std::map<SquarePos, int> before;
    for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) before[square.pos] = idAt(square.pos);
    Shuffle(board);
    for (const auto& [square, id] : before)
      EXPECT_EQ(idAt(square) == id, std::ranges::count(staying, square) > 0) << square;
  });
}

TEST(Shuffle, ItLeavesAMoveButNoMatchAndTheSixthIsReported) {
  struct Issues : Tracked, AnalyticsPort {
    void LevelIssueEvent(const std::vector<std::pair<std::string, std::string>>& parameters) override {
      reasons.push_back(parameters.at(1).first + "=" + parameters.at(1).second);
    }
    std::vector<std::string> reasons;
  };
  PlayBoard(LevelPicture("r g b y\nb y p r\ng r b y\np b g r"), [](Board& board) {
    Issues issues;
    AnalyticsPort::StandIn(&issues);
    for (int call = 1; call <= 6; ++call) {
      EXPECT_TRUE(issues.reasons.empty());
      Shuffle(board);
      EXPECT_FALSE(HasReadyMatch());
      EXPECT_TRUE(HasMove());
      EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 0);
    }
    EXPECT_EQ(issues.reasons, std::vector<std::string>{"StuckReason=MultiShuffle"});
  });
}

}  // namespace
