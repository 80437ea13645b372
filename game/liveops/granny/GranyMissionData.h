#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/shell/payouts/Payouts.h"

struct GranyMissionLevelData {
  static void Describe(Description<GranyMissionLevelData>& type);

  int index = 0;
  DropItemType targetType = DropItemType::None;
  int targetAmount = 0;
  std::vector<ItemAmountPair> reward;
};

struct TargetImagePair {
  static void Describe(Description<TargetImagePair>& description);

  DropItemType type = DropItemType::None;
  SpritePtr image;
  // A term.
  std::string itemName;
};

// The chain of Granny's steps, and where the player stands in it. After the last one it begins again.
struct GranyMissionData {
  // Since when he goes through the chain this time. Each step is paid once in a round, on whichever device.
  static constexpr char kRoundKey[] = "GranyMissionRoundBegan";

  static void Describe(Description<GranyMissionData>& type);
  static int Progress();

  int StepCount() const { return int(m_granyMissionData.size()); }
  int CurrentLevel() const;
  DropItemType GetCurrentTarget() const { return Step().targetType; }
  int TargetAmount() const { return Step().targetAmount; }
  const std::vector<ItemAmountPair>& RewardObject() const { return Step().reward; }
  const std::vector<ItemAmountPair>& JackpotReward() const { return m_jackpotRewards; }
  SpritePtr GetSpriteForGift() const { return GiftSprite; }
  // A term.
  std::string CurrentTargetName() const;
  std::string GetTaskText() const;
  SpritePtr GetTargetImage() const;
  float ProgressShare() const { return float(Progress()) / float(TargetAmount()); }
  bool IsJackpotClaimReady() const { return CurrentLevel() == StepCount() - 1; }
  bool IsAllMissionComplete() const { return CurrentLevel() >= StepCount(); }

  // On another device, as far as this one knows.
  bool IsStepGiven() const;
  // In the step that pays this one, and with the last one the grand prize.
  void NoteClaim() const;
  // On to the next step; what was collected beyond the target is dropped.
  void LevelComplete() const;
  // Tells the level's counter what to count.
  void SetDropType() const;

  std::vector<GranyMissionLevelData> m_granyMissionData;
  std::vector<ItemAmountPair> m_jackpotRewards;
  std::vector<TargetImagePair> m_targetImagePair;
  SpritePtr GiftSprite;

 private:
  std::string GiftOfStep() const;
  Payouts::Round TimeOfRound() const;
  const GranyMissionLevelData& Step() const { return m_granyMissionData[CurrentLevel()]; }
  const TargetImagePair* TargetLook() const;
};
