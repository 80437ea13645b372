/*
 * Plans lollies by repeated greedy attempts. Plan shuffles the squares and drops the occupied
 * ones, then Attempt fills them in that order and the fullest result wins. The order of `kinds`
 * carries over from one attempt to the next.
 */
#include "game/board/blocks/bucket/KulfiPlacement.h"

#include <algorithm>
#include <set>

#include "engine/time/Random.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"

using enum ChocoKulfiEnum;

namespace {

constexpr int kAttempts = 11;
constexpr size_t kRoomForLongOnes = 13;

KulfiPlacement::Blueprint Attempt(const std::vector<SquarePos>& squares, std::vector<ChocoKulfiEnum>& kinds,
                                  int amount) {
  KulfiPlacement::Blueprint placed;
  std::set<SquarePos> free(squares.begin(), squares.end());
  for (const SquarePos square : squares) {
    if (std::ssize(placed) >= amount) break;
    const auto fits = [&](ChocoKulfiEnum kind) {
      // CanCreate is asked first, so Create runs only for a shape that is allowed on this square.
      return ChocoKulfiItemFactory::CanCreate(square, kind) &&
             std::ranges::all_of(ChocoKulfiItemFactory::Create(square, kind)->templatePositions,
                                 [&](SquarePos cell) { return free.contains(cell); });
    };
    const auto kind = std::ranges::find_if(kinds, fits);
    if (kind == kinds.end()) continue;
    placed.emplace_back(square, *kind);
    const ChocoKulfiPtr lolly = ChocoKulfiItemFactory::Create(square, *kind);
    for (const SquarePos cell : lolly->templatePositions) free.erase(cell);
    // This comes last because `kind` points into `kinds`, and after the shuffle it could point to
    // another shape.
    Random::Shuffle(kinds);
  }
  return placed;
}

}  // namespace

KulfiPlacement::Blueprint KulfiPlacement::Plan(std::vector<SquarePos> positions, int amount) {
  Random::Shuffle(positions);
  std::erase_if(positions, [](SquarePos square) { return MyChocoKulfiManager::Instance->ContainsChocoKulfi(square); });
  std::vector kinds{ChocoKulfi2x1H, ChocoKulfi2x1V};
  // The long shapes go in front, so the first lolly tries them first. Occupied squares no longer
  // count here: 14 squares with 2 occupied leave 12, too few for long ones.
  if (positions.size() >= kRoomForLongOnes) kinds.insert(kinds.begin(), {ChocoKulfi3x1H, ChocoKulfi3x1V});

  Blueprint best;
  for (int attempt = 0; attempt < kAttempts && std::ssize(best) < amount; ++attempt) {
    Blueprint placed = Attempt(positions, kinds, amount);
    if (placed.size() > best.size()) best = std::move(placed);
  }
  return best;
}
