#pragma once

#include <memory>
#include <vector>

#include "game/board/blocks/SquareGroupBlockController.h"

class Template;
enum class ObstacleItemType;

// A bucket of lollies. With its last hit it tips over, covers the squares around it with thick ice, and hides its
// lollies under this ice. Lollies that find no room count for the goal at once.
class ChocoKulfiBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<ChocoKulfiBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void OnUseEnded() override;
  // Returns the block's own squares and those up to two steps away. Leaves out holes, and squares with an obstacle or
  // block that must not get ice.
  std::vector<SquarePos> GetIcePositions() const;

  // The parts of the picture that show the lollies in the bucket. Only the first `totalCreateAmount` of them are
  // visible.
  std::vector<Ref<GameObject>> totalChocoKulfi;
  std::vector<ObstacleItemType> DisallowedObstacles;
  std::vector<SquareGroupBlockType> DisallowedBlockItem;
  std::shared_ptr<const Template> destroyParticale;
  Ref<GameObject> destroyParticaleSpawn;
  int totalCreateAmount = 5;

 private:
  void SetModelView(const ::SquareGroupBlockModel& model);
  // Lays the ice. Returns all squares of GetIcePositions, also those where it could not lay any.
  std::vector<SquarePos> CreateObstacles() const;
  void CreateIceFromAnimation();
  void CreateChocoKulfiFromAnimation();
  void CreateChocoKulfi(const std::vector<SquarePos>& positions) const;
  void PlayDestroyParticale();
  void FallCallBack();
  void CompleteCallBack();

  bool calledCreateice = false;
  bool calledCreateGnom = false;
  std::vector<SquarePos> createdIceBlocks;
};
