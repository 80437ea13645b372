/*
 * Reads granny's step and piece count from the store, and derives the task, the picture, the
 * rewards and the payment record from them and the configured chain. To finish a step, call
 * NoteClaim before LevelComplete, because the record's name and its rewards depend on the step
 * that is still stored.
 */
#include "game/liveops/granny/GranyMissionData.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/ui/Terms.h"
#include "game/board/core/kinds/BoardUtilities.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/AllEvents.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/shell/payouts/Payouts.h"

void GranyMissionLevelData::Describe(Description<GranyMissionLevelData>& type) {
  using Self = GranyMissionLevelData;
  type.Field("index", &Self::index)
      .Field("targetType", &Self::targetType)
      .Field("targetAmount", &Self::targetAmount)
      .Field("reward", &Self::reward);
}

void TargetImagePair::Describe(Description<TargetImagePair>& description) {
  description.Field("type", &TargetImagePair::type)
      .Field("image", &TargetImagePair::image)
      .Field("itemName", &TargetImagePair::itemName);
}

void GranyMissionData::Describe(Description<GranyMissionData>& type) {
  using Self = GranyMissionData;
  type.Field("m_granyMissionData", &Self::m_granyMissionData)
      .Field("m_jackpotRewards", &Self::m_jackpotRewards)
      .Field("m_targetImagePair", &Self::m_targetImagePair)
      .Field("GiftSprite", &Self::GiftSprite);
}

int GranyMissionData::Progress() { return SPrefs::GetInt(DBKeys::GranyMissionCurrentProgress); }

int GranyMissionData::CurrentLevel() const {
  // A stored step beyond the chain falls back to the last one: with 10 steps, a stored 12 gives 9.
  // The chain must have at least one step, because std::clamp needs an upper bound that isn't
  // below the lower one.
  return std::clamp(SPrefs::GetInt(DBKeys::GranyMissionCurrentLevel), 0, StepCount() - 1);
}

const TargetImagePair* GranyMissionData::TargetLook() const {
  // The first entry of a kind wins. The returned pointer leads into m_targetImagePair, so it holds
  // only while that list is unchanged.
  const auto look = std::ranges::find(m_targetImagePair, GetCurrentTarget(), &TargetImagePair::type);
  return look == m_targetImagePair.end() ? nullptr : &*look;
}

std::string GranyMissionData::CurrentTargetName() const {
  return TargetLook() ? TargetLook()->itemName : GameUtilities::GetNameFromDropType(GetCurrentTarget());
}

std::string GranyMissionData::GetTaskText() const {
  return Terms::Get("granny.task", {FormatValue(TargetAmount()), FormatValue(Terms::Get(CurrentTargetName()))});
}

SpritePtr GranyMissionData::GetTargetImage() const {
  if (TargetLook()) return TargetLook()->image;
  Log::Error("NotFound....", EnumName(GetCurrentTarget()));
  return nullptr;
}

// The step is part of the name, so that each step of a round has its own payment record.
std::string GranyMissionData::GiftOfStep() const { return Concat("GrannysStep ", CurrentLevel()); }

Payouts::Round GranyMissionData::TimeOfRound() const {
  // Without a readable start, the round reaches back to 1970.
  const std::optional<DateTime> began = DateTime::Parse(SPrefs::GetString(kRoundKey));
  return {began.value_or(DateTime::FromUnix(0)), GameUtilities::Now()};
}

bool GranyMissionData::IsStepGiven() const { return Payouts::IsPaid(GiftOfStep(), TimeOfRound()); }

void GranyMissionData::NoteClaim() const {
  std::vector<ItemAmountPair> rewards = RewardObject();
  if (IsJackpotClaimReady()) rewards.insert(rewards.end(), m_jackpotRewards.begin(), m_jackpotRewards.end());
  Payouts::NoteClaimed(GiftOfStep(), TimeOfRound(), rewards);
}

void GranyMissionData::LevelComplete() const {
  // Wraps at the end: with 10 steps, step 9 leads to (9 + 1) % 10 = 0.
  SPrefs::SetInt(DBKeys::GranyMissionCurrentLevel, (CurrentLevel() + 1) % StepCount());
  SPrefs::SetInt(DBKeys::GranyMissionCurrentProgress, 0);
  // CurrentLevel already reads the step stored above, so 0 means that the chain begins again. The
  // new start separates the coming payments from those of the last round, which have the same
  // names.
  if (CurrentLevel() == 0) SPrefs::SetString(kRoundKey, GameUtilities::Now().ToText());
  SetDropType();
}

void GranyMissionData::SetDropType() const {
  if (IsAllMissionComplete()) return;
  // Both values are set before the signal, so that its listeners find the present step.
  GrannyMissions::currentDropType = GetCurrentTarget();
  GrannyMissions::currentTargetAmount = TargetAmount();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Grannys_Mission);
}
