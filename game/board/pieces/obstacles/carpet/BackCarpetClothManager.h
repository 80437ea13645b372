#pragma once

#include <memory>
#include <span>
#include <unordered_map>
#include <unordered_set>

#include "game/board/core/level/BoardRoles.h"

class BackCarpetClothBordersController;
class Template;

// The carpet that matches and power-ups spread under the pieces. It takes no hits and never leaves a square; each
// square that gets it during play counts for the goal.
class BackCarpetClothManager final : public BoardManager<BackCarpetClothManager>, public I_BackCarpet {
 public:
  using Positions = std::span<const SquarePos>;

  static void Describe(Description<BackCarpetClothManager>& type);

  void InitLevel(CandyLevelModelData& levelModel) override;
  void Clear() override;
  // Records it without showing it or counting it for the goal.
  void CreateBackCarpetModel(MyBoardItemSquareModel& square, ObstacleItemType obstacleType) override;

  bool HasBackCarpet(SquarePos position) const { return BackCarpets.contains(position); }
  bool HasAnyBackCarpet(Positions positions) const;
  // Carpeted, and no obstacle holds it down; of a list, any one.
  bool CanSpreadBackCarpet(SquarePos position) const;
  bool CanSpreadBackCarpet(Positions positions) const;
  // Whether a carpet can spread from the square, and the square lies in the active area.
  bool CanCarryBackCarpet(SquarePos position) const;
  // Whether no block covers the square.
  bool CheckSquare(SquarePos position) const;

  // Only on a playable square of the active area where no block or obstacle forbids it.
  void CreateBackCarpetAt(SquarePos position);
  void CreateBackCarpetsAt(Positions positions);
  // Whatever lies there.
  void CrateBackCarpetImmediate(SquarePos position);
  // Over all of them if it can spread from one; from one square to another.
  void TryCreateBackCarpets(Positions positions);
  void TryCreateBackCarpet(SquarePos sourcePosition, SquarePos position);
  void CreateBackCarpetObject(SquarePos position);

  // A patch on every square, in place of one cloth with an outline.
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

// A carpeted square has no state of its own.
class BackCarpetClothModel {};
