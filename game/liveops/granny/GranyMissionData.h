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
  // A text key.
  std::string itemName;
};

// Granny's mission: a chain of steps, each of which asks for pieces of one kind. Also tells which step the player is
// at. After the last step the chain starts again.
struct GranyMissionData {
  // The store's key for the time at which the player started the chain. One pass through the chain is a round, in which
  // each step is paid once on all devices together.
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
  // Returns a text key.
  std::string CurrentTargetName() const;
  std::string GetTaskText() const;
  SpritePtr GetTargetImage() const;
  float ProgressShare() const { return float(Progress()) / float(TargetAmount()); }
  bool IsJackpotClaimReady() const { return CurrentLevel() == StepCount() - 1; }
  bool IsAllMissionComplete() const { return CurrentLevel() >= StepCount(); }

  // True if another device has already paid the present step, as far as this device knows.
  bool IsStepGiven() const;
  // Notes the present step as paid, and with the last step the grand prize too. Call this in the frame that pays the
  // rewards.
  void NoteClaim() const;
  // Moves on to the next step. Pieces that were collected beyond the target are dropped.
  void LevelComplete() const;
  // Tells GrannyMissions, which counts the pieces in levels, what the present step asks for.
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
