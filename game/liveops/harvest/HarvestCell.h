#pragma once

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/harvest/HarvestDataFile.h"

class Image;

// A market stall on the track, which shows the rewards of one cell: one or two side by side, three or four stacked,
// more as a chest.
// The grand prize is a cell without a stall. One picture stands for all its rewards.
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
  // Returns the toast that tells the player to buy the track first. Returns null if the player may see what the cell
  // holds.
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
