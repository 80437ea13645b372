#include "tests/driver/LevelPicture.h"

#include <iterator>
#include <sstream>
#include <stdexcept>

#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "tools/driver/BoardSight.h"

namespace {

constexpr int kUsualMoves = 20;
constexpr Match3DropTargetItemData kGoalOutOfReach{Match3TargetItemEnum::OrangeColor, 999};

constexpr std::pair<std::string_view, bool MyBoardItemSquareData::*> kFlags[] = {
    {"spawn", &MyBoardItemSquareData::spawn},
    {"exit", &MyBoardItemSquareData::exitPoint},
    {"balloon", &MyBoardItemSquareData::balloonSpawnPoint},
    {"noShuffle", &MyBoardItemSquareData::disableShuffle},
    {"noJelly", &MyBoardItemSquareData::disableYellowJellySpread},
    {"noCream", &MyBoardItemSquareData::disableCreamMachine},
    {"noLadybug", &MyBoardItemSquareData::disableLadybug},
};

DropCandyItemSet EvenSet(const std::vector<DropItemType>& kinds) {
  return {kinds, std::vector<float>(kinds.size(), 100)};
}

// Returns the words of each row, beginning with the bottom row.
std::vector<std::vector<std::string>> RowsOf(const std::string& picture) {
  std::vector<std::vector<std::string>> rows;
  std::istringstream lines(picture);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::vector<std::string> row{std::istream_iterator<std::string>(words), {}};
    if (!row.empty()) rows.insert(rows.begin(), std::move(row));
  }
  return rows;
}

// Puts one part of a word on the square, for example "r", "spawn" or "HenBlock:3". The number is an amount.
void PlacePart(const std::string& part, MyBoardItemSquareData& square, CandyLevelData& level) {
  const size_t colon = part.find(':');
  const std::string name = part.substr(0, colon);
  const int amount = colon == std::string::npos ? 1 : std::stoi(part.substr(colon + 1));
  const auto flag = std::ranges::find_if(kFlags, [&](const auto& row) { return row.first == name; });
  if (flag != std::end(kFlags)) {
    square.*(flag->second) = true;
  } else if (name == "#") {
    square.squareType = SquareEnum::None;
  } else if (name == "turn") {
    square.rotationValue = amount;
  } else if (const auto piece = BoardSight::PieceOf(name)) {
    square.dropItemData = DropCandyItemData{*piece};
  } else if (const auto obstacle = ParseEnum<ObstacleItemType>(name)) {
    square.obstaclesItemData.push_back({*obstacle});
  } else if (const auto block = ParseEnum<SquareGroupBlockType>(name)) {
    level.squareGroupBlocks.push_back({square.x, square.y, *block, amount});
  } else if (name != ".") {
    throw std::invalid_argument("a level picture has no word \"" + part + "\"");
  }
}

}  // namespace

LevelPicture& LevelPicture::Legend(std::string word, std::string meaning) {
  legend[std::move(word)] = std::move(meaning);
  return *this;
}

LevelPicture& LevelPicture::Moves(int moves) {
  return With([moves](CandyLevelData& level) { level.totalMoves = moves; });
}

LevelPicture& LevelPicture::Goal(Match3TargetItemEnum type, int amount) {
  return With([=](CandyLevelData& level) { level.targetItems.push_back({type, amount}); });
}

LevelPicture& LevelPicture::Colors(std::vector<DropItemType> kinds) {
  return With([kinds = std::move(kinds)](CandyLevelData& level) { level.numberOfDrop = EvenSet(kinds); });
}

LevelPicture& LevelPicture::Refilled() {
  return With([](CandyLevelData& level) {
    for (int col = 0; col < level.boardWidth; ++col) {
      int row = level.boardHeight - 1;
      while (row >= 0 && level.GetBlock(row, col).squareType == SquareEnum::None) --row;
      if (row >= 0) level.GetBlock(row, col).spawn = true;
    }
  });
}

LevelPicture& LevelPicture::With(std::function<void(CandyLevelData&)> change) {
  changes.push_back(std::move(change));
  return *this;
}

CandyLevelData LevelPicture::Data() const {
  using enum DropItemType;
  const auto rows = RowsOf(picture);
  CandyLevelData level{.name = "Picture",
                       .boardWidth = int(rows.at(0).size()),
                       .boardHeight = int(rows.size()),
                       .numberOfDrop = EvenSet({BlueColor, GreenColor, YellowColor, PurpleColor, RedColor}),
                       .totalMoves = kUsualMoves};
  for (int row = 0; row < level.boardHeight; ++row) {
    if (int(rows[row].size()) != level.boardWidth)
      throw std::invalid_argument("the rows of a level picture differ in length");
    for (int col = 0; col < level.boardWidth; ++col) {
      MyBoardItemSquareData square{col, row, SquareEnum::Base};
      Place(rows[row][col], square, level);
      level.squaresItem.push_back(std::move(square));
    }
  }
  for (const auto& change : changes) change(level);
  if (level.targetItems.empty()) level.targetItems = {kGoalOutOfReach};
  return level;
}

void LevelPicture::Place(const std::string& word, MyBoardItemSquareData& square, CandyLevelData& level) const {
  std::istringstream parts(word);
  for (std::string part; std::getline(parts, part, '+');) {
    const auto meaning = legend.find(part);
    if (meaning == legend.end()) {
      PlacePart(part, square, level);
    } else {
      Place(meaning->second, square, level);
    }
  }
}
