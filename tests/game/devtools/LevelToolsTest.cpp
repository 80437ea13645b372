#include <gmock/gmock.h>

#include <set>

#include "engine/objects/Log.h"
#include "game/board/core/data/LevelFile.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"
#include "game/devtools/leveltools/CandyTestLevelGenerator.h"
#include "game/devtools/leveltools/LevelFinder.h"
#include "game/devtools/leveltools/LevelRules.h"
#include "game/devtools/leveltools/LevelScanners.h"
#include "tests/driver/Developer.h"
#include "tests/driver/LevelPicture.h"
#include "tests/driver/Play.h"

namespace {

using Goal = Match3TargetItemEnum;
using testing::ElementsAre;
using testing::HasSubstr;

LevelPicture Plain(std::string picture) { return LevelPicture(std::move(picture)).Refilled().Goal(Goal::RedColor, 5); }

void TwoLollies(CandyLevelData& level) {
  level.ChocoKulfis = {{1, 0, ChocoKulfiEnum::ChocoKulfi2x1H}, {2, 0, ChocoKulfiEnum::ChocoKulfi2x1H}};
}

void OneLolly(CandyLevelData& level) { level.ChocoKulfis = {{1, 0, ChocoKulfiEnum::ChocoKulfi2x1H}}; }

void FeedFirst(CandyLevelData& level, const CandySpawnPatternItem& item) {
  level.squaresItem[0].spawnPattern = CandySpawnPatternTypeData{.patternItems = {item}, .isGenerator = true};
}

void FeedBoxes(CandyLevelData& level) { FeedFirst(level, {.obstacleItemType = ObstacleItemType::SimpleBox1}); }

TEST(LevelRules, NameWhatWouldSpoilALevel) {
  const std::pair<LevelPicture, const char*> cases[] = {
      {Plain("?\n?+spawn"), "no hole above"},
      {Plain("?+RopeUp ?"), "keeps it empty"},
      {Plain("?").Colors({DropItemType::RedColor, DropItemType::BlueColor}), "only 2 colours"},
      {Plain("?").Goal(Goal::RedColor, 1), "twice"},
      {Plain("?").Goal(Goal::OrangeColor, 1), "asks for 1 of 0"},
      {Plain("?").Goal(Goal::AnyPowerUp, 1).Goal(Goal::Bomb, 1), "clash"},
      {Plain("?").Goal(Goal::Clock, 1), "cannot be a goal"},
      {Plain("?").Goal(Goal::CoinObstacle, 1), "alone"},
      {Plain("SimpleBox3 SimpleBox1").Goal(Goal::SimpleBox, 3), "asks for 3 of 2"},
      {Plain("?+BackCarpet ? ?").Goal(Goal::BackCarpet, 3), "asks for 3 of 2"},
      {Plain("?+BackCarpet ? Clock1").Goal(Goal::BackCarpet, 2), "never leaves"},
      {Plain("?+BackCarpet ? SunFlower3").Goal(Goal::BackCarpet, 2), "never leaves"},
      {Plain("SunFlower3+IceLayer1 ? ?").Goal(Goal::IceLayer, 1), "never leaves"},
      {Plain("?+IceLayer1 SunFlower3+IceLayer1 ?").With(OneLolly), "can never be freed"},
      {Plain("?+IceLayer1 ?+IceLayer1 ?").Goal(Goal::IceLayer, 1).Goal(Goal::IceLayer2, 1), "clash"},
      {Plain("JarRedBug2 ? ?").Goal(Goal::JarRedBug, 3), "asks for 3 of 2"},
      {Plain("? ? ?").With(FeedBoxes), "cannot fall"},
      {Plain("MoneyBankObstacle"), "bonus level"},
      {Plain("SunFlower2"), "cannot be placed"},
      {Plain("MilkBottlesBlock:7 .\n. ."), "must be 1 to 6"},
      {Plain("BlueCup # ?+exit"), "no exit"},
      {Plain("?+TransporterObstacleRight ?"), "no loop"},
      {Plain("?+IceLayer1 ? ?").With(TwoLollies), "two lollies"},
      {Plain("HenBlock:3 ."), "off the board"},
      {LevelPicture("? ?").Goal(Goal::RedColor, 5), "nothing enters the board"},
      {LevelPicture("?+spawn # ?").Goal(Goal::RedColor, 5), "nothing ever falls to"},
      {Plain("? ?\n? ?"), "no three squares lie in a line"},
  };
  for (const auto& [level, problem] : cases)
    EXPECT_THAT(LevelRules::ProblemsOf(level.Data()), ElementsAre(HasSubstr(problem)));
}

// A level with two areas of three columns each, and a hole between them.
LevelPicture Areas(const char* first, const char* last) {
  return Plain(Concat(first, " # ", last)).Goal(Goal::SimpleBox, 1).With([](CandyLevelData& level) {
    level.multiBoardBase = {{1, 0, 0, 2, 0, true}, {2, 4, 0, 6, 0, true}};
  });
}

TEST(LevelRules, NameWhatAnAreaWouldKeepFromItsGoals) {
  const auto feedCups = [](CandyLevelData& level) { FeedFirst(level, {.dropItemType = DropItemType::BlueCup}); };
  const std::pair<LevelPicture, const char*> cases[] = {
      {Areas("FlyBalloon1 SimpleBox1 ?", "? ? ?").Goal(Goal::Balloon, 1), "the last one must give"},
      {Areas("Boomerang1 SimpleBox1 ?", "Boomerang1 ? ?").Goal(Goal::Boomerang, 2), "only 1 are sure"},
      {Areas("SunFlower3 SimpleBox1 ?", "? ? ?").Goal(Goal::SunFlower, 4), "the last one must give"},
      {Areas("?+exit SimpleBox1 ?", "? ? ?").Goal(Goal::BlueCup, 4).With(feedCups), "only 0 are sure"},
      {Areas("?+BackCarpet SimpleBox1 ?", "? ? ?").Goal(Goal::BackCarpet, 4), "stays bare"},
      {Areas("? ? ?", "SimpleBox1 ? ?"), "area 1 holds nothing"},
  };
  for (const auto& [level, problem] : cases)
    EXPECT_THAT(LevelRules::ProblemsOf(level.Data()), ElementsAre(HasSubstr(problem)));
  const LevelPicture sound[] = {
      Areas("SimpleBox1 ? ?", "SunFlower3 ? ?").Goal(Goal::SunFlower, 4),
      Areas("JarRedBug2 ? ?", "JarRedBug1 SimpleBox1 ?").Goal(Goal::JarRedBug, 3),
      Areas("?+BackCarpet ? ?", "?+BackCarpet SimpleBox1 ?").Goal(Goal::BackCarpet, 4),
  };
  for (const LevelPicture& level : sound) EXPECT_THAT(LevelRules::ProblemsOf(level.Data()), testing::IsEmpty());
}

TEST(LevelRules, HoldForEveryBuiltInLevel) {
  Play({}, [](Game&) {
    for (const CandyLevelInfo& info : LoadLevelFromScriptable::GetLevelInfoCollection()->candyLevelInfos) {
      const auto level = LoadLevelFromScriptable::GetLevel(info.levelNo);
      ASSERT_TRUE(level) << info.levelNo;
      EXPECT_THAT(LevelRules::ProblemsOf(*level), testing::IsEmpty()) << info.levelNo;
    }
  });
}

TEST(LevelGenerator, MakesSymmetricalBoardsThatLoad) {
  for (const int width : {0, 1, 8, 9}) {
    CandyLevelData level = CandyTestLevelGenerator::GenerateRandomLevelData(width, 20);
    EXPECT_TRUE(width == 0 ? level.boardHeight >= 7 && level.boardHeight <= 11 : level.boardWidth == width);
    EXPECT_EQ(LevelFile::Check(level), std::nullopt);
    std::set<std::pair<int, int>> holes;
    for (const MyBoardItemSquareData& square : level.squaresItem) {
      const bool isHole = square.squareType == SquareEnum::None;
      if (isHole) holes.emplace(square.x, square.y);
      EXPECT_EQ(square.dropItemData.has_value(), !isHole);
      EXPECT_EQ(square.spawn, !isHole && square.y == level.boardHeight - 1);
    }
    for (const auto& [x, y] : holes) EXPECT_TRUE(holes.contains({level.boardWidth - 1 - x, y}));
  }
  const CandyLevelData test = CandyTestLevelGenerator::GenerateTestLevelData();
  EXPECT_EQ(std::ranges::count(test.squaresItem, SquareEnum::Base, &MyBoardItemSquareData::squareType), 100);
}

TEST(LevelGenerator, DrawsGoalsAndScattersWhatIsThere) {
  for (int round = 0; round < 50; ++round) {
    CandyLevelData level = CandyTestLevelGenerator::GenerateRandomLevelData(7, 7);
    CandyTestLevelGenerator::GenerateTargetData(level);
    EXPECT_THAT(level.targetItems.size(), testing::AnyOf(1u, 2u));
    for (const auto& [goal, amount] : level.targetItems) EXPECT_TRUE(amount >= 10 && amount <= 30) << amount;
  }
  CandyTestLevelGenerator::Squares squares(
      100, {.squareType = SquareEnum::Base, .obstaclesItemData = {{ObstacleItemType::SimpleBox1}}});
  squares.push_back({.squareType = SquareEnum::None});
  for (const MyBoardItemSquareData& square : CandyTestLevelGenerator::GenerateObstacleData(squares))
    EXPECT_EQ(square.obstaclesItemData.size(), square.squareType == SquareEnum::Base ? 2u : 0u);
}

TEST(LevelCheckPlayButton, EntersThePlayersLevel) {
  Play(Developer::Desk(), [](Game& game) {
    game.Advance(3);
    game.Tap("play");
    game.Advance(1);
    game.Tap("LevelEnterPopup/play");
    game.UntilScene("Match3Scene");
  });
}

std::shared_ptr<CandyLevelData> DataOf(const char* picture) {
  return std::make_shared<CandyLevelData>(LevelPicture(picture).Data());
}

TEST(LevelScanners, FindDebutsConvertKindsAndNoticeUnfedSquares) {
  Play(Developer::Desk(), [](Game& game) {
    game.Advance(3);
    Log::SetPrinted(LogKind::Fault);
    std::vector<std::string> log;
    const Ref<LevelFinder> finder = game.Get<LevelFinder>();
    Log::OnLine.Add(finder, [&](LogKind, const std::string& line) { log.push_back(line); });
    finder->loaded = {{1, DataOf("?")}, {2, DataOf("SimpleBox1 SimpleBox1")}, {3, DataOf("SimpleBox1")}};
    finder->endAtLevel = 3;
    finder->convertObstacleTypeFrom = 101;
    finder->convertObstacleTypeTo = 99;
    for (const char* button : {"FindLevels", "ExportJson", "FindObstacleTypes"}) game.TapText(button);
    finder->startFromLevel = 3;
    for (const char* button : {"Convert ObstacleTypes", "FindNullObstacleTypes"}) game.TapText(button);
    EXPECT_THAT(
        log,
        ElementsAre("Fin",
                    R"({"obstacleItemLevelMap":[{"obstacleItemType":"SimpleBox1","level":2}],"blockItemLevelMap":[]})",
                    "Found In Level : 2", "Found In Level : 3", "Fin", "Change in LEvel : 3", "Fin",
                    "Found In Level : 3 - 99", "Fin"));

    const auto level = DataOf("?+spawn ? SimpleBox1 # ?\n? ? ? ? ?");
    level->candyPortalData = {{0, 0, 4, 1}};
    const auto faulted = CheckForMissingSpawn::GetFaultedData(level);
    EXPECT_THAT(faulted->FaultedSquares, ElementsAre(testing::Field(&MyBoardItemSquareData::x, 1)));

    game.TapText("Print Missing Keys");
    EXPECT_THAT(game.Get<LevelTutorialFinder>()->keyNotFound, testing::IsEmpty());
    log.clear();
    game.TapText("Check goals");
    EXPECT_THAT(log, testing::Not(testing::Contains(testing::StartsWith("Goal Problem"))));
    game.TapText("Log");
    game.UntilShows("Editor End Find!");
  });
}

}  // namespace
