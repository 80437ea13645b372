#pragma once

#include <memory>
#include <span>
#include <unordered_map>
#include <unordered_set>

#include "game/board/core/level/BoardRoles.h"

class BackCarpetClothBordersController;
class Template;

// The carpet under the pieces. Matches and power-ups spread it to other squares. Hits do not affect it, and it never
// disappears. Each square that it covers during the level counts for the goal.
class BackCarpetClothManager final : public BoardManager<BackCarpetClothManager>, public I_BackCarpet {
 public:
  using Positions = std::span<const SquarePos>;

  static void Describe(Description<BackCarpetClothManager>& type);

  void InitLevel(CandyLevelModelData& levelModel) override;
  void Clear() override;
  // Only notes that the square has carpet. Does not show it or count it for the goal.
  void CreateBackCarpetModel(MyBoardItemSquareModel& square, ObstacleItemType obstacleType) override;

  bool HasBackCarpet(SquarePos position) const { return BackCarpets.contains(position); }
  bool HasAnyBackCarpet(Positions positions) const;
  // True if the square has carpet, and no obstacle there keeps it from spreading. The second function is true if this
  // holds for any of its squares.
  bool CanSpreadBackCarpet(SquarePos position) const;
  bool CanSpreadBackCarpet(Positions positions) const;
  // Like CanSpreadBackCarpet, but also requires that the square is in the active area.
  bool CanCarryBackCarpet(SquarePos position) const;
  // True if no block covers the square.
  bool CheckSquare(SquarePos position) const;

  // These two cover squares with carpet. They leave out squares that are not playable or not in the active area, and
  // those where a block or an obstacle prevents it.
  void CreateBackCarpetAt(SquarePos position);
  void CreateBackCarpetsAt(Positions positions);
  // Covers the square with carpet, whatever lies there.
  void CrateBackCarpetImmediate(SquarePos position);
  // The first covers all these squares if the carpet can spread from any of them. The second covers `position` if the
  // carpet can spread from `sourcePosition`.
  void TryCreateBackCarpets(Positions positions);
  void TryCreateBackCarpet(SquarePos sourcePosition, SquarePos position);
  void CreateBackCarpetObject(SquarePos position);

  // If true, every square has its own patch of carpet. If false, the carpet is one cloth with an outline.
  bool itemMode = true;
  Ref<BackCarpetClothBordersController> backCarpetBordersController;
  std::shared_ptr<const Template> BackCarpetItemTemplate;
  std::shared_ptr<const Template> BackCarpetAnimationTemplate;
  Ref<GameObject> BackCarpetRoot;

 private:
  GameObject* SpawnAt(const std::shared_ptr<const Template>& source, SquarePos position) const;
  void AnimateSpread(SquarePos position);

  std::unordered_set<SquarePos> BackCarpets;
  std::unordered_map<SquarePos, Ref<GameObject>> BackCarpetObjects;
};

// Empty, because a square with carpet has no state of its own.
class BackCarpetClothModel {};
