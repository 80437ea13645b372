#include "game/devtools/leveltools/LevelRules.h"

#include <algorithm>
#include <array>
#include <map>
#include <numeric>
#include <set>

#include "engine/app/ContentCheck.h"
#include "engine/files/Assets.h"
#include "engine/json/Json.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"
#include "game/board/blocks/kulfi/ChocoKulfiItem.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/data/LevelFile.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/devtools/leveltools/GoalSupply.h"

namespace {

using Goal = Match3TargetItemEnum;
using Obstacle = ObstacleItemType;
using namespace BoardCandyObstacleItemTypeExtension;

// The minimum number of colours that fall in a level. Most levels have five, and three make a level easy.
constexpr int kFewestColors = 3;
constexpr int kShortestLine = 2;
constexpr int kLongestLine = 15;
constexpr int kMaxFrozen = 5;
constexpr int kMaxBottles = 6;
constexpr int kMaxFlowers = 4;
constexpr int kJamCups = 3;
constexpr int kAnyAmount = GoalSupply::kEndless;

constexpr Goal kUnwinnableGoals[] = {Goal::None, Goal::BlueCartoon, Goal::BigPenguin, Goal::Clock};
// Goals that can't be in the same level. One of the two would take all the items that count for both, and the other
// could never be met. Example: with AnyPowerUp in the level, no bomb counts for Bomb.
constexpr std::pair<Goal, Goal> kRivalGoals[] = {
    {Goal::AnyPowerUp, Goal::Bomb},      {Goal::AnyPowerUp, Goal::Rocket}, {Goal::AnyPowerUp, Goal::MultiColorBooster},
    {Goal::AnyPowerUp, Goal::Propeller}, {Goal::BlueCup, Goal::BlueCup2},  {Goal::IceLayer, Goal::IceLayer2},
};
constexpr Obstacle kUnplaceable[] = {Obstacle::JarRedBug5, Obstacle::SunFlower1, Obstacle::SunFlower2,
                                     Obstacle::ChickenFlyBird2, Obstacle::ItemBlockPlaceholderEnum};
// The directions in which belts move, in the order of the belts in ObstacleItemType.
constexpr SquarePos kBeltSteps[] = {SquarePos::Up, SquarePos::Right, SquarePos::Down, SquarePos::Left};

bool IsLetterBox(Obstacle kind) { return GetTargetTypeForObstacle(kind) == Goal::LetterBox; }

bool NeverLeaves(Obstacle kind) { return ObstacleFamilies::Has(kind, ObstacleFamilies::NeverLeaves); }

bool NeedsExit(DropItemType kind) {
  return IsOneOf(kind, {DropItemType::BlueCup, DropItemType::Penguin, DropItemType::LeafAndTeddy});
}

class Review {
 public:
  explicit Review(const CandyLevelData& level) : level(level) {
    for (const MyBoardItemSquareData& square : level.squaresItem) {
      if (square.squareType == SquareEnum::Base) playable[{square.x, square.y}] = &square;
    }
    CheckDrops();
    CheckGoals();
    CheckAreas();
    for (const auto& [at, square] : playable) CheckSquare(at, *square);
    CheckBlocks();
    CheckLollies();
    CheckBelts();
    CheckWhatStays();
    CheckExits();
    CheckFeeding();
    if (problems.empty()) CheckRoomForMatches();
  }

  std::vector<std::string> problems;

 private:
  template <class... Words>
  void Require(bool holds, const Words&... words) {
    if (!holds) problems.push_back(Concat(words...));
  }

  void RequireRange(int value, int least, int most, std::string_view what, SquarePos at) {
    Require(value >= least && value <= most, what, " at ", at, " is ", value, ", but must be ", least,
            most == kAnyAmount ? " or more" : Concat(" to ", most));
  }

  bool HasGoal(Goal goal) const { return std::ranges::count(level.targetItems, goal, &Match3DropTargetItemData::type); }

  // Returns the first obstacle on the square for which `test` is true, or None.
  Obstacle ObstacleAt(SquarePos at, bool (*test)(Obstacle)) const {
    const auto square = playable.find(at);
    if (square == playable.end()) return Obstacle::None;
    const auto& layers = square->second->obstaclesItemData;
    const auto found = std::ranges::find_if(layers, test, &BoardCandyObstacleItemData::obstacleType);
    return found == layers.end() ? Obstacle::None : found->obstacleType;
  }

  bool Has(SquarePos at, bool (*test)(Obstacle)) const { return ObstacleAt(at, test) != Obstacle::None; }

  void CheckDrops() {
    const auto& [kinds, weights] = level.numberOfDrop;
    Require(kinds.size() == weights.size(), "the kinds that fall and their weights differ in number");
    std::set<DropItemType> colors;
    for (size_t i = 0; i < std::min(kinds.size(), weights.size()); ++i) {
      if (weights[i] > 0 && CandyDropItemTypeExtensions::CheckColorAt(kinds[i])) colors.insert(kinds[i]);
    }
    Require(colors.size() >= kFewestColors, "only ", colors.size(), " colours fall");
    Require(level.totalMoves > 0, "there are no moves");
  }

  void CheckGoals() {
    Require(!level.targetItems.empty(), "there is no goal");
    Require(!HasGoal(Goal::CoinObstacle) || level.targetItems.size() == 1, "the coin goal must stand alone");
    for (const auto& [greedy, other] : kRivalGoals)
      Require(!HasGoal(greedy) || !HasGoal(other), "the goals ", EnumName(greedy), " and ", EnumName(other), " clash");
    std::set<Goal> seen;
    for (const auto& [goal, amount] : level.targetItems) {
      Require(seen.insert(goal).second, "the goal ", EnumName(goal), " is listed twice");
      if (goal == Goal::CoinObstacle) continue;
      const bool canBeWon = !std::ranges::count(kUnwinnableGoals, goal);
      Require(canBeWon, EnumName(goal), " cannot be a goal");
      const int supply = GoalSupply::MaxItemsFor(level, goal);
      Require(amount > 0, "the goal ", EnumName(goal), " asks for nothing");
      Require(!canBeWon || amount <= supply, "the goal ", EnumName(goal), " asks for ", amount, " of ", supply);
    }
  }

  void CheckAreas() {
    // A bonus level ends when its moves are used up, in whatever area that happens.
    if (level.multiBoardBase.size() < 2 || HasGoal(Goal::CoinObstacle)) return;
    for (const MultiBoardBaseData& area : std::span(level.multiBoardBase).first(level.multiBoardBase.size() - 1)) {
      const bool holdsAny = std::ranges::any_of(level.targetItems, [&](const Match3DropTargetItemData& goal) {
        return GoalSupply::AwaitedItemsIn(area, level, goal.type) > 0;
      });
      Require(holdsAny, "area ", area.index, " holds nothing that a goal waits for, so play may never leave it");
    }
    for (const auto& [goal, amount] : level.targetItems) {
      const int supply = GoalSupply::OfAreas(level, goal);
      Require(amount <= supply || amount > GoalSupply::MaxItemsFor(level, goal), "the goal ", EnumName(goal),
              " asks for ", amount, ", but only ", supply, " are sure to come: ",
              goal == Goal::BackCarpet ? "an area without carpet stays bare"
                                       : "an area is left without them, so the last one must give them");
    }
  }

  void CheckSquare(SquarePos at, const MyBoardItemSquareData& square) {
    Require(!square.spawn || !playable.contains(at + SquarePos::Up), "the spawn square ", at, " has no hole above it");
    // Pieces never slide into a spawn square from the side, so it can only be filled from above.
    Require(!square.spawn || !IsClosedAbove(at), "a rope above the spawn square ", at, " keeps it empty for ever");
    if (square.spawnPattern) {
      for (const auto& [drop, kind] : square.spawnPattern->patternItems)
        Require(kind == Obstacle::None || ObstacleFamilies::Has(kind, ObstacleFamilies::Movable), EnumName(kind),
                " is fed into ", at, ", but cannot fall");
    }
    for (const auto& [kind] : square.obstaclesItemData) {
      Require(!std::ranges::count(kUnplaceable, kind), EnumName(kind), " at ", at, " cannot be placed");
      Require(!ObstacleFamilies::Has(kind, ObstacleFamilies::PaysCoins) || HasGoal(Goal::CoinObstacle), EnumName(kind),
              " at ", at, " pays only on a bonus level");
    }
  }

  bool IsClosedAbove(SquarePos at) const {
    return std::ranges::any_of(level.squaresItem, [at](const MyBoardItemSquareData& square) {
      const SquarePos place{square.x, square.y};
      return std::ranges::any_of(square.obstaclesItemData, [&](const BoardCandyObstacleItemData& obstacle) {
        const bool isAbove = IsOneOf(obstacle.obstacleType, {Obstacle::RopeUp, Obstacle::BreakableRopeUp});
        const bool isBelow = IsOneOf(obstacle.obstacleType, {Obstacle::RopeDown, Obstacle::BreakableRopeDown});
        return (isAbove && place == at) || (isBelow && place == at + SquarePos::Up);
      });
    });
  }

  void CheckBlocks() {
    for (const SquareGroupBlockData& block : level.squareGroupBlocks) {
      const SquarePos at{block.x, block.y};
      const auto& more = block.secondaryItemsAmount;
      const int hits = std::accumulate(more.begin(), more.end(), block.itemAmount);
      switch (block.SquareGroupBlockType) {
        using enum SquareGroupBlockType;
        case MilkBottlesBlock: RequireRange(hits, 1, kMaxBottles, "the number of bottles", at); break;
        case FlowerSeedBlock: RequireRange(hits, 1, kMaxFlowers, "the number of flowers", at); break;
        case JamCupsBlock: Require(block.dropTypes.size() == kJamCups, "the jam cups at ", at, " are not three"); break;
        default: break;
      }
    }
    for (const auto& block : level.candyCollectorBlockData)
      RequireRange(block.amount, 1, kAnyAmount, "the collector's amount", {block.primaryX, block.primaryY});
    for (const auto& block : level.WoodCutterBlocks) CheckLine(block.CutterLength, {block.x, block.y});
    for (const auto& block : level.BlueCartoonBlocks) CheckLine(block.BlueCartoonLength, {block.x, block.y});
    for (const auto& block : level.PillerBalloonBlocks) CheckLine(block.PillerLength, {block.x, block.y});
    for (const auto& block : level.IceFreezerBlockData)
      RequireRange(block.itemAmount, 1, kMaxFrozen, "the freezer's amount", {block.x, block.y});
    for (const auto& block : level.ChocoKulfiBuckets) {
      RequireRange(block.itemAmount, 1, kAnyAmount, "the bucket's amount", {block.positionX, block.positionY});
      RequireRange(block.durability, 1, kAnyAmount, "the bucket's durability", {block.positionX, block.positionY});
    }
  }

  void CheckLine(int length, SquarePos at) { RequireRange(length, kShortestLine, kLongestLine, "the length", at); }

  void CheckLollies() {
    for (const ChocoKulfiItemData& lolly : level.ChocoKulfis) {
      const ChocoKulfiPtr item = ChocoKulfiItemFactory::Create({lolly.x, lolly.y}, lolly.ChocoKulfiType);
      for (const SquarePos at : item->templatePositions) {
        Require(playable.contains(at), "a lolly reaches off the board at ", at);
        Require(underLollies.insert(at).second, "two lollies share ", at);
      }
    }
    Require(underLollies.empty() ||
                std::ranges::any_of(underLollies, [&](SquarePos at) { return Has(at, CheckIsIceLayer); }),
            "no lolly lies under ice");
  }

  // Returns the square to which a belt moves what lies on this square, or nullopt if there is no belt.
  std::optional<SquarePos> NextOnBelt(SquarePos at) const {
    const Obstacle belt = ObstacleAt(at, CheckIsTransporterObstacle);
    if (belt == Obstacle::None) return std::nullopt;
    const SquarePos ahead = at + kBeltSteps[int(belt) - int(Obstacle::TransporterObstacleUp)];
    if (Has(ahead, CheckIsTransporterObstacle)) return ahead;
    for (const TransporterObstaclePortalData& in : level.transporterObstaclePortals) {
      for (const TransporterObstaclePortalData& out : level.transporterObstaclePortals) {
        if (SquarePos{in.x, in.y} == at && &out != &in && out.index == in.index) return SquarePos{out.x, out.y};
      }
    }
    return ahead;
  }

  void CheckBelts() {
    std::set<SquarePos> fed;
    for (const auto& [at, square] : playable) {
      const std::optional<SquarePos> next = NextOnBelt(at);
      if (!next) continue;
      Require(Has(*next, CheckIsTransporterObstacle) && fed.insert(*next).second, "the belt at ", at, " is no loop");
      Require(!Has(at, IsLetterBox), "a letter box stands on the belt at ", at);
    }
  }

  void CheckWhatStays() {
    std::set<SquarePos> taken;
    for (const auto& [at, square] : playable) {
      if (Has(at, NeverLeaves)) taken.insert(at);
    }
    for (const SquareGroupBlockData& block : level.squareGroupBlocks) {
      if (block.SquareGroupBlockType != SquareGroupBlockType::BigPenguin) continue;
      for (const SquarePos step : {SquarePos::Self, SquarePos::Right, SquarePos::Down, SquarePos::BottomRight})
        taken.insert(SquarePos{block.x, block.y} + step);
    }
    int iced = 0;
    for (const SquarePos at : taken) {
      iced += Has(at, CheckIsIceLayer);
      Require(!underLollies.contains(at) || !Has(at, CheckIsIceLayer), "the lolly at ", at, " can never be freed");
    }
    for (const auto& [goal, amount] : level.targetItems) {
      const int lost = goal == Goal::BackCarpet ? int(taken.size()) : goal == Goal::IceLayer ? iced : 0;
      Require(lost == 0 || amount <= GoalSupply::MaxItemsFor(level, goal) - lost, "the goal ", EnumName(goal),
              " needs a square of something that never leaves");
    }
  }

  // Whether something can get from this square to an exit by falling, through portals, on belts, or by swaps to the
  // side.
  bool ReachesExit(SquarePos start) const {
    std::set<SquarePos> seen;
    for (std::vector open{start}; !open.empty();) {
      const SquarePos at = open.back();
      open.pop_back();
      if (!playable.contains(at) || Has(at, NeverLeaves) || !seen.insert(at).second) continue;
      if (playable.at(at)->exitPoint) return true;
      for (const SquarePos step :
           {SquarePos::Down, SquarePos::BottomLeft, SquarePos::BottomRight, SquarePos::Left, SquarePos::Right})
        open.push_back(at + step);
      if (const std::optional<SquarePos> next = NextOnBelt(at)) open.push_back(*next);
      for (const MyCandyPortalData& portal : level.candyPortalData) {
        if (SquarePos{portal.inX, portal.inY} == at) open.push_back({portal.outX, portal.outY});
      }
    }
    return false;
  }

  void CheckExits() {
    bool isFedToExit = false;
    for (const auto& [at, square] : playable) {
      const bool traveller = (square->dropItemData && NeedsExit(square->dropItemData->dropType)) ||
                             Has(at, CandyDropItemTypeExtensions::IsLeafAndTeddy);
      Require(!traveller || ReachesExit(at), "no exit can be reached from ", at);
      isFedToExit = isFedToExit || ((traveller || square->spawn) && ReachesExit(at));
    }
    for (const Goal goal : {Goal::BlueCup, Goal::BlueCup2, Goal::Penguin, Goal::LeafAndTeddy})
      Require(!HasGoal(goal) || isFedToExit, "the goal ", EnumName(goal), " has no exit");
  }

  // Checks that falling pieces get to every square. A board that stays empty would never come to rest.
  void CheckFeeding() {
    std::vector<SquarePos> open;
    for (const auto& [at, square] : playable) {
      if (square->spawn) open.push_back(at);
    }
    Require(!open.empty(),
            "nothing enters the board: a sweet falls in below a hole or the top edge, but not at a portal's exit");
    if (open.empty()) return;
    std::set<SquarePos> fed;
    while (!open.empty()) {
      const SquarePos at = open.back();
      open.pop_back();
      if (!playable.contains(at) || !fed.insert(at).second) continue;
      for (const SquarePos step : {SquarePos::Down, SquarePos::BottomLeft, SquarePos::BottomRight})
        open.push_back(at + step);
      if (const std::optional<SquarePos> next = NextOnBelt(at)) open.push_back(*next);
      for (const MyCandyPortalData& portal : level.candyPortalData) {
        if (SquarePos{portal.inX, portal.inY} == at) open.push_back({portal.outX, portal.outY});
      }
    }
    for (const auto& [at, square] : playable) Require(fed.contains(at), "nothing ever falls to ", at);
  }

  // Checks that a match is possible. Otherwise the game would shuffle the board for ever.
  void CheckRoomForMatches() {
    const auto beginsLine = [this](const auto& square) {
      return std::ranges::any_of(std::array{SquarePos::Right, SquarePos::Up}, [&](SquarePos step) {
        return playable.contains(square.first + step) && playable.contains(square.first + step + step);
      });
    };
    Require(std::ranges::any_of(playable, beginsLine), "no three squares lie in a line, so nothing can match");
  }

  const CandyLevelData& level;
  std::map<SquarePos, const MyBoardItemSquareData*> playable;
  std::set<SquarePos> underLollies;
};

}  // namespace

std::vector<std::string> LevelRules::ProblemsOf(const CandyLevelData& level) {
  CandyLevelData loaded = level;
  if (const std::optional<std::string> refusal = LevelFile::Check(loaded)) return {*refusal};
  return Review(level).problems;
}

namespace {

// Skips files that can't be read as a level. CandyLevelData.cpp has its own check, which reports those.
const ContentRule kLevelsCanBeWon([](Reading&) {
  for (const std::string& path : Assets::Paths<std::string>("collections/ScriptableLevels/0-999")) {
    CandyLevelData level;
    if (!Json::ReadInto(level, *Assets::Load<std::string>(path))) continue;
    const std::vector<std::string> name = Strings::Split(path, '_');
    for (const std::string& problem : LevelRules::ProblemsOf(level)) {
      Fault::Report(Concat("content/levels: level ", name.at(1), ": ", problem));
    }
  }
});

}  // namespace
