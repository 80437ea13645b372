#include "game/board/core/data/LevelFile.h"

#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "game/board/core/data/CandyLevelMaps.h"
#include "tests/driver/LevelPicture.h"

namespace {

using Level = CandyLevelData;
using testing::HasSubstr;

Level Small() { return LevelPicture("r g b y\n? ? ? ?\n# . . B+IceLayer1").Data(); }

TEST(LevelFile, ReadsBackWhatWasWrittenAndForgetsTheFileBefore) {
  Level written = Small();
  written.rewardStar = 3;
  written.tutorialBaseData = {{.tutorialType = TutorialType::Swap}};
  Level level;
  ASSERT_TRUE(LevelFile::Read(level, Json::Write(written)));
  EXPECT_EQ(Json::Write(level), Json::Write(written));
  EXPECT_EQ(level.GetBlock(2, 1).ToString(), "[1,2] Base GreenColor");

  ASSERT_TRUE(LevelFile::Read(level, R"({"boardWidth": 1, "boardHeight": 1, "unknown": 4, "tutorialBaseData": [{}],
                                         "squaresItem": [{"squareType": 1, "dropItemData": null}]})"));
  EXPECT_EQ(level.rewardStar, 1);
  EXPECT_TRUE(level.targetItems.empty());
  EXPECT_FALSE(level.squaresItem[0].dropItemData);
  EXPECT_EQ(level.tutorialBaseData[0].arrowPosition.x, 1);

  EXPECT_FALSE(LevelFile::Read(level, "<html>"));
  EXPECT_TRUE(level.squaresItem.empty());
}

TEST(LevelFile, RefusesWhatCannotBePlayed) {
  constexpr auto kHen = SquareGroupBlockType::HenBlock;
  const std::pair<const char*, void (*)(Level&)> kCases[] = {
      {"a board of", [](Level& level) { level.boardWidth = -4; }},
      {"a board of", [](Level& level) { level.boardHeight = 1 << 30; }},
      {"off the board", [](Level& level) { level.squaresItem[5].x = 4; }},
      {"twice", [](Level& level) { level.squaresItem[5].x = 0; }},
      {"missing", [](Level& level) { level.squaresItem.pop_back(); }},
      {"unknown", [](Level& level) { level.squaresItem[1].dropItemData = DropCandyItemData{DropItemType(7)}; }},
      {"unknown", [](Level& level) { level.squaresItem[1].obstaclesItemData = {{ObstacleItemType(54)}}; }},
      {"unknown", [](Level& level) { level.targetItems = {{Match3TargetItemEnum(9), 1}}; }},
      {"a block at 4,1", [](Level& level) { level.squareGroupBlocks = {{3, 2, kHen, 1}}; }},
      {"share", [](Level& level) { level.squareGroupBlocks = {{0, 2, kHen, 1}, {1, 1, kHen, 1}}; }},
      {"a block at -1,0", [](Level& level) { level.WoodCutterBlocks = {{1, 0, 3, BlockDirection::Left}}; }},
      {"a block of", [](Level& level) { level.candyCollectorBlockData = {{2, 0, 1, 1}}; }},
      {"a lolly at -1,2", [](Level& level) { level.ChocoKulfis = {{3, 2, ChocoKulfiEnum::ChocoKulfi5x2H}}; }},
      {"a portal", [](Level& level) { level.candyPortalData = {{0, 0, 0, 3}}; }},
      {"an area", [](Level& level) { level.multiBoardBase = {{1, 0, 0, 3, 0}, {2, 0, 1, 3, 9}}; }},
  };
  for (const auto& [reason, spoil] : kCases) {
    Level level = Small();
    spoil(level);
    EXPECT_THAT(LevelFile::Check(level).value_or("accepted"), HasSubstr(reason));
  }
}

TEST(LevelFile, CutsListsToWhatFits) {
  Level level = Small();
  level.numberOfDrop.dropPosibility.resize(3);
  level.multiBoardBase = {{1, 0, 0, 3, 2}};
  EXPECT_EQ(LevelFile::Check(level), std::nullopt);
  EXPECT_EQ(level.numberOfDrop.dropItemTypes.size(), 3u);
  EXPECT_TRUE(level.multiBoardBase.empty());
}

TEST(LevelCatalogue, GivesTheFirstEntryThatIsOpenToTheWholeGroup) {
  const CandyLevelListByGroup list{
      {{.testGroupEnum = TestGroupEnum::Group1}, {.testGroupEnum = TestGroupEnum::Group123}}};
  EXPECT_EQ(list.GetActiveLevelInfoData(TestGroupEnum::Group12), &list.candyLevelInfoList[1]);
  EXPECT_EQ(list.GetActiveLevelInfoData(TestGroupEnum::None), &list.candyLevelInfoList[0]);
  EXPECT_EQ(list.GetActiveLevelInfoData(TestGroupEnum::Group34), nullptr);
}

}  // namespace
