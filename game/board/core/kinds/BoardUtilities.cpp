/*
 * Answers small questions about pieces and squares. The name of a piece and the object that flies
 * in for it come from one constant table, with a fallback row for types that aren't listed. TryAdd
 * builds lists of distinct squares and needs a living MyBoardManager to check them.
 */
#include "game/board/core/kinds/BoardUtilities.h"

#include <algorithm>

#include "engine/objects/Log.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/core/squares/MyBoardManager.h"

namespace {

// A row that leaves out `jump` gets Propeller, which is how the candies and the fallback row come
// by it.
struct PieceFacts {
  DropItemType type;
  std::string_view name;
  JumpObjType jump = JumpObjType::Propeller;
};

constexpr PieceFacts kOtherPiece{DropItemType::None, "-"};
// A type without a row here, such as FourSideRocket, gets the name "-" and the jump type
// Propeller.
constexpr PieceFacts kPieces[] = {{DropItemType::BlueColor, "Blue"},
                                  {DropItemType::GreenColor, "Green"},
                                  {DropItemType::YellowColor, "Yellow"},
                                  {DropItemType::PurpleColor, "Purple"},
                                  {DropItemType::OrangeColor, "Orange"},
                                  {DropItemType::RedColor, "Red"},
                                  {DropItemType::Bomb, "Bomb", JumpObjType::Bomb},
                                  {DropItemType::RocketHorizontal, "Rocket", JumpObjType::RocketHorizontal},
                                  {DropItemType::RocketVertical, "Rocket", JumpObjType::RocketVertical},
                                  {DropItemType::MultiColorBooster, "Magic Ball", JumpObjType::MultiColorBooster},
                                  {DropItemType::Propeller, "Propeller"}};

const PieceFacts& FactsOf(DropItemType type) {
  const auto found = std::ranges::find(kPieces, type, &PieceFacts::type);
  return found == std::end(kPieces) ? kOtherPiece : *found;
}

}  // namespace

void PowerUpSprite::Describe(Description<PowerUpSprite>& type) {
  type.Field("PowerupType", &PowerUpSprite::PowerupType).Field("Sprite", &PowerUpSprite::Sprite);
}

std::string GameUtilities::GetNameFromDropType(DropItemType type) { return std::string(FactsOf(type).name); }

bool GameUtilities::TryAdd(std::vector<SquarePos>& list, SquarePos position) {
  // Duplicates are refused first, so this answer doesn't depend on the manager.
  if (std::ranges::find(list, position) != list.end()) return false;
  if (!MyBoardManager::Instance) {
    Log::Error("Cant Use Try Add MySquarePosition need MyBoardManager instance");
    return false;
  }
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  // A null square isn't refused by the first test; ValidatePosition then decides alone. The
  // square's own type is read only if there is a square.
  if ((square && square->type == SquareEnum::None) || !MyBoardManager::Instance->ValidatePosition(position))
    return false;
  list.push_back(position);
  return true;
}

JumpObjType CustomExtensionMethods::GetJumpType(DropItemType type) { return FactsOf(type).jump; }
