#include <cstdlib>

#include "engine/time/Random.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "tests/game/board/core/Flow.h"
#include "tools/driver/BoardSight.h"

namespace {

// Something that a board may hold: its words in a LevelPicture, and the goal that counts it.
struct Kind {
  std::vector<std::string> words;
  Goal goal = Goal::None;
  // The width and height of a block, in squares. Its word is on the top left one.
  int span = 1;
  // Adds the block's own record to the level, if it needs one. x and y are its top left square.
  void (*record)(CandyLevelData& level, int x, int y) = nullptr;
};

constexpr DropItemType kRed = DropItemType::RedColor;

// Lays a belt in a ring over two by two squares.
void LayBelt(CandyLevelData& level, int x, int y) {
  const auto lay = [&](int col, int row, ObstacleItemType way) {
    level.GetBlock(row, col).obstaclesItemData.push_back({way});
  };
  lay(x, y, ObstacleItemType::TransporterObstacleRight);
  lay(x + 1, y, ObstacleItemType::TransporterObstacleDown);
  lay(x + 1, y - 1, ObstacleItemType::TransporterObstacleLeft);
  lay(x, y - 1, ObstacleItemType::TransporterObstacleUp);
}

const Kind kKinds[] = {
    {{"#"}},
    {{"H", "V", "B", "P", "M"}, Goal::AnyPowerUp},
    {{"BlueCup"}, Goal::BlueCup},
    {{"Penguin"}, Goal::Penguin},
    {{"Boomerang1", "Boomerang6"}, Goal::Boomerang},
    {{"FlyBalloon2", "?+balloon"}, Goal::Balloon},
    {{"SimpleBox1", "SimpleBox3", "SimpleBox5"}, Goal::SimpleBox},
    {{"WoodenBox1", "WoodenBox4"}, Goal::WoodenBox},
    {{"?+IceLayer1", "?+IceLayer3"}, Goal::IceLayer},
    {{"?+CrossRope1", "?+CrossRope2"}, Goal::CrossRope},
    {{"WaterMelon1", "WaterMelon3"}, Goal::WaterMelon},
    {{"HoneyBee1", "HoneyBee2"}, Goal::HoneyBee},
    {{"?+IceObstacleLayer1", "?+IceObstacleLayer2"}, Goal::IceCubeLayer},
    {{"SunFlower3"}, Goal::SunFlower},
    {{"PinkJelly2", "PinkFruit+PinkJelly1", "PinkJelly6"}, Goal::PinkFruit},
    {{"WhiteCream1", "WhiteCream2"}, Goal::WhiteCream},
    {{"YellowCream1", "YellowCream2"}, Goal::YellowCream},
    {{"YellowJelly1"}, Goal::YellowJelly},
    {{"?+BackCarpet"}, Goal::BackCarpet},
    {{"Ribbon1", "Ribbon4"}},
    {{"DiamondRing2"}, Goal::DiamondRing},
    {{"Tshirt1", "Tshirt2"}, Goal::Tshirt},
    {{"MoneyBankObstacle", "ChestObstacle1", "CoinObstacle"}, Goal::CoinObstacle},
    {{"?+RopeLeft", "?+RopeUp"}},
    {{"?+BreakableRopeRight", "?+BreakableRopeDown"}},
    {{"LetterBoxCandy1"}, Goal::LetterBox},
    {{"ChickenFlyBird1"}},
    {{"JarRedBug1", "JarRedBug4"}, Goal::JarRedBug},
    {{"PurpleChocolate1"}, Goal::PurpleChocolate},
    {{"Clock1"}},
    {{"Akhrot1", "Akhrot2"}, Goal::Akhrot},
    {{"LeafAndTeddy+LeafAndTeddy2"}, Goal::LeafAndTeddy},
    {{"MilkBottlesBlock:3"}, Goal::MilkBottle, 2},
    {{"HenBlock:3"}, Goal::HenBlock, 2},
    {{"StraberryPieBlock:2"}, Goal::StraberryPie, 2},
    {{"FlowerSeedBlock:3"}, Goal::FlowerSeed, 2},
    {{"BigPenguin:3"}, Goal::None, 2},
    {{"."},
     Goal::JamCups,
     3,
     [](auto& level, int x, int y) {
       level.squareGroupBlocks.push_back(
           {x, y, SquareGroupBlockType::JamCupsBlock, 3, {}, {kRed, kRed, DropItemType::BlueColor}});
     }},
    {{"."},
     Goal::WhiteCream,
     2,
     [](auto& level, int x, int y) {
       level.squareGroupBlocks.push_back({x, y, SquareGroupBlockType::WhiteYellowCreamMachine, 4, {2}});
     }},
    {{"."},
     Goal::PurpleChocolate,
     2,
     [](auto& level, int x, int y) { level.chocolateBlockItem.push_back({x, y, ChocolateType::Horizontal}); }},
    {{"."}, Goal::ChocoKulfi, 2, [](auto& level, int x, int y) { level.ChocoKulfiBuckets.push_back({x, y, 2, 1}); }},
    {{"."},
     Goal::None,
     2,
     [](auto& level, int x, int y) {
       level.candyCollectorBlockData.push_back({x, y, x + 1, y - 1, Goal::GreenColor, 3});
     }},
    {{"."}, Goal::IceCubeLayer, 2, [](auto& level, int x, int y) { level.IceFreezerBlockData.push_back({x, y, 2}); }},
    {{"."},
     Goal::None,
     3,
     [](auto& level, int x, int y) { level.WoodCutterBlocks.push_back({x, y, 2, BlockDirection::Right}); }},
    {{"."},
     Goal::None,
     3,
     [](auto& level, int x, int y) { level.BlueCartoonBlocks.push_back({x, y, 2, BlockDirection::Down}); }},
    {{"."},
     Goal::None,
     3,
     [](auto& level, int x, int y) { level.PillerBalloonBlocks.push_back({x, y, 2, BlockDirection::Right}); }},
    {{"."}, Goal::None, 2, [](auto& level, int x, int y) { level.candyPortalData.push_back({x, y, x + 1, y - 1}); }},
    {{"."}, Goal::None, 2, LayBelt},
};

constexpr int kUsualGames = int(std::size(kKinds));
constexpr int kGamesInOneRun = 50;
constexpr int kTries = 24;

using Grid = std::vector<std::vector<std::string>>;
using Records = std::vector<std::function<void(CandyLevelData&)>>;

// Puts a kind on some random squares. Leaves the top row to the spawners, and the bottom row to the exits.
void Scatter(const Kind& kind, Grid& grid, Records& records, Random& dice) {
  const int side = int(grid.size());
  for (int left = kind.span > 1 ? 1 : dice.Next(2, 6); left > 0; --left) {
    const int top = dice.Next(1, side - kind.span);
    const int first = dice.Next(0, side - kind.span + 1);
    std::vector<std::string*> squares;
    for (int at = 0; at < kind.span * kind.span; ++at)
      squares.push_back(&grid[top + at / kind.span][first + at % kind.span]);
    if (std::ranges::any_of(squares, [](const std::string* word) { return *word != "?"; })) continue;
    for (std::string* const word : squares) *word = ".";
    *squares[0] = kind.words[dice.Next(0, int(kind.words.size()))];
    if (kind.record) records.emplace_back([=](CandyLevelData& level) { kind.record(level, first, side - 1 - top); });
  }
}

// Creates the random level of a game. Game 0 holds the first of kKinds, game 1 the second, and so on. Two more kinds
// are added by chance.
LevelPicture RandomLevel(int game, Random& dice, std::string& picture) {
  const int count = int(std::size(kKinds));
  const Kind& main = kKinds[game % count];
  const int side = dice.Next(6, 9);
  Grid grid(side, std::vector<std::string>(side, "?"));
  Records records;
  grid.back().assign(side, "?+exit");
  for (const Kind* kind : {&main, &kKinds[dice.Next(0, count)], &kKinds[dice.Next(0, count)]})
    Scatter(*kind, grid, records, dice);
  for (const auto& row : grid) {
    for (const std::string& word : row) picture += word + " ";
    picture += "\n";
  }
  LevelPicture level(picture);
  for (const auto& record : records) level.With(record);
  return level.Refilled()
      .Moves(dice.Next(3, 9))
      .Goal(main.goal == Goal::None ? Goal::RedColor : main.goal, dice.Next(1, 7));
}

// Half of the swaps make a match, if there is one. The others are blind.
void SwapAtRandom(Random& dice) {
  Match3UserControls& controls = *Match3UserControls::Instance;
  const std::vector<FittedHintTemplate> fits = Hints().CheckAllSwapHints();
  if (!fits.empty() && dice.NextChance(0.5f)) {
    const FittedHintTemplate& fit = fits[dice.Next(0, int(fits.size()))];
    controls.OnSwap(fit.primaryPos, fit.mainPos - fit.primaryPos);
    return;
  }
  const int side = MyBoardManager::Instance->currentLevel->boardWidth;
  const SquarePos square{dice.Next(0, side), dice.Next(0, side)};
  const SquarePos powerUp = Hints().SearchPowerUpAvailableHint();
  if (powerUp != GameplayCandyHintsManager::kNowhere && dice.NextChance(0.3f)) return controls.OnDoubleClick(powerUp);
  controls.OnSwap(square, SquarePos::FourNeighbours[dice.Next(0, 4)]);
}

void PlayOne(Board& board, int game) {
  Random dice(game);
  std::string picture;
  const LevelPicture level = RandomLevel(game, dice, picture);
  SCOPED_TRACE(Concat("game ", game, "\n", picture));
  board.Load(level);
  Hints().Initilized();
  for (int tries = 0; tries < kTries && !State().HasEnded(); ++tries) {
    SwapAtRandom(dice);
    // Often the pieces are still falling when the next swap comes.
    board.game.Advance(dice.Next(0.05f, 0.9f));
  }
  const auto isOver = [settled = BoardSight::Settled()]() mutable {
    const bool takesAMove = !State().IsUserInterActionLocked() && Moves().CanMoveItem();
    return settled() && (State().HasEnded() || takesAMove);
  };
  EXPECT_NO_THROW(board.game.Until("it is won, lost or open", isOver, 60)) << BoardSight::Describe();
}

TEST(RandomGames, MeetEveryKindOfObstacle) {
  std::string met;
  for (const Kind& kind : kKinds) {
    for (const std::string& word : kind.words) met += word + " ";
  }
  for (const ObstacleFamily& family : ObstacleFamilies::All()) {
    if (family.goal == Goal::None || family.look.empty()) continue;
    const auto isMet = [&](const ObstacleLayer& layer) { return met.find(EnumName(layer.type)) != std::string::npos; };
    EXPECT_TRUE(std::ranges::any_of(ObstacleFamilies::LayersOf(family), isMet))
        << "kKinds lacks " << EnumName(family.layers[0].type);
  }
}

// MANOR_RANDOM_GAMES=1000 plays a thousand games.
TEST(RandomGames, EndWonLostOrReadyForAMove) {
  const char* const wanted = std::getenv("MANOR_RANDOM_GAMES");
  const int games = wanted ? std::atoi(wanted) : kUsualGames;
  for (int first = 0; first < games; first += kGamesInOneRun) {
    PlayBoard(TwoMatches(), [&](Board& board) {
      for (int game = first; game < std::min(first + kGamesInOneRun, games); ++game) PlayOne(board, game);
      board.Load(TwoMatches());
    });
  }
}

}  // namespace
