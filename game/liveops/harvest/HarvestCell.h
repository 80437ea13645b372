#pragma once

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/harvest/HarvestDataFile.h"

class Image;

// A stall of the track with the rewards of one cell: up to two in a row, up to four stacked, more in a chest.
// The grand prize is a cell without a stall, whose picture stands for all that it holds.
class HarvestCell final : public Component {
 public:
  enum class CellType { RewardBox, DirectReward };
  enum class CellState { Locked, Unlocked };

  static void Describe(Description<HarvestCell>& type);

  void InitThisCell(const HarvestDataFile::HarvestData& Celldata, bool IsCellRewardCollected,
                    BoosterHarvestType harvestType, bool isCurrent);
  void SetStall(const SpritePtr& picture);
  void Flip(float delay);
  Tween PlayUnlockCell();
  void ShowRewardsDetails();

  CellType Cell_Type = CellType::DirectReward;
  CellState Cell_State = CellState::Locked;

 private:
  void InitCellUI();
  // The toast for a track that has not been bought; none where the cell may tell what it holds.
  const char* Refusal() const;

  BoosterHarvestType track{};
  HarvestDataFile::Rewards activeRewardData;

  Ref<Image> CellImage;
  Ref<Image> LockImage;
  Ref<GameObject> CenterImage;
  Ref<GameObject> rewardCanvasGroup;
  Ref<GameObject> horizontalLayoutHolder;
  Ref<GameObject> horizontalReward_Plus;
  Ref<GameObject> verticaleLayoutHolder;
  Ref<GameObject> chest;
  Ref<GameObject> GrandPrizeText;
};
