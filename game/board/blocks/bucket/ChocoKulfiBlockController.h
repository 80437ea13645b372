#pragma once

#include <memory>
#include <vector>

#include "game/board/blocks/SquareGroupBlockController.h"

class Template;
enum class ObstacleItemType;

// A bucket that tips over with its last hit: it spreads thick ice over the squares around it and hides its lollies
// under that. Those that find no room count for the goal at once.
class ChocoKulfiBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<ChocoKulfiBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void OnUseEnded() override;
  // The block's own squares and those within two steps of them, but for holes and what must not get ice.
  std::vector<SquarePos> GetIcePositions() const;

  // The lollies that stick out of it.
  std::vector<Ref<GameObject>> totalChocoKulfi;
  std::vector<ObstacleItemType> DisallowedObstacles;
  std::vector<SquareGroupBlockType> DisallowedBlockItem;
  std::shared_ptr<const Template> destroyParticale;
  Ref<GameObject> destroyParticaleSpawn;
  int totalCreateAmount = 5;

 private:
  void SetModelView(const ::SquareGroupBlockModel& model);
  // Lays the ice, and gives the squares of the whole field.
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
