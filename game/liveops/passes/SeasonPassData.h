#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/hud/rewards/data/RewardDataScriptable.h"
#include "game/liveops/eventdata/EventKinds.h"

NAMED_ENUM(SeasonPassType, Cafe, Coin, Other);
inline constexpr SeasonPassType kSeasonPassTypes[] = {SeasonPassType::Cafe, SeasonPassType::Coin,
                                                      SeasonPassType::Other};

struct SeasonPassGiftboxDetails {
  static void Describe(Description<SeasonPassGiftboxDetails>& type);

  SpritePtr giftboxImageSprite;
};

// What a reward's view is handed.
struct ISeasonPassRewardCollection {
  virtual ~ISeasonPassRewardCollection() = default;
};

struct CommonSeasonPassRewardsCollection final : ISeasonPassRewardCollection {
  explicit CommonSeasonPassRewardsCollection(const RewardDataScriptable& reward) : rewardDataScriptable(reward) {}

  RewardDataScriptable rewardDataScriptable;
};

struct GiftboxSeasonPassRewardsCollection final : ISeasonPassRewardCollection {
  GiftboxSeasonPassRewardsCollection(const RewardDataScriptable& reward, const SeasonPassGiftboxDetails& details)
      : rewardDataScriptable(reward), seasonPassGiftboxDetails(details) {}

  RewardDataScriptable rewardDataScriptable;
  SeasonPassGiftboxDetails seasonPassGiftboxDetails;
};

// A step's reward on one track. The operations take the pass's panel and the step's id, which find it in the sheet.
struct SeasonPassRewardData {
  static void Describe(Description<SeasonPassRewardData>& type);

  // The served sheet's items replace the built-in ones for the rest of the run.
  const RewardDataScriptable& _reward(SidePanels panel, int passRewardId) const;
  std::string GetRewardName(SidePanels sidePanels, int Index) const;
  std::unique_ptr<ISeasonPassRewardCollection> GetRewardCollection(SidePanels sidePanels, int Index) const;

  SeasonPassState seasonPassState = SeasonPassState::NORMAL;
  SeasonPassRewardType seasonPassRewardType = SeasonPassRewardType::SINGLE;
  mutable RewardDataScriptable reward;
  SeasonPassGiftboxDetails seasonPassGiftboxDetails;
};

// One step.
struct SeasonPassRewardTargetData {
  static void Describe(Description<SeasonPassRewardTargetData>& type);

  // The keys that it costs on top of the earlier steps, by the served sheet where that has it.
  int _passRewardTarget(SidePanels panel) const;
  const SeasonPassRewardData* GetRewardData(SeasonPassState seasonPassState) const;

  int passRewardId = 0;
  int passRewardTarget = 0;
  std::vector<SeasonPassRewardData> seasonPassRewardDatas;
};

// One pass: a file of content/collections/passes/. All its ids hold the start of the period that it is set to.
struct SeasonPassData {
  static constexpr char kTimeForm[] = "MM/dd/yyyy HH:mm:ss";

  static void Describe(Description<SeasonPassData>& type);
  static std::shared_ptr<SeasonPassData> Of(SeasonPassType type);
  // While the clock is behind the stored period, that one goes on. Else its steps could be claimed once more, and a
  // pass be bought that has long ended.
  static DateTime GetCurrentUTCTime();
  // The start of the period that an id such as "RURA#03/15/2026 00:00:00#" names.
  static std::optional<DateTime> PeriodStartIn(std::string_view id);

  void SetCurrentPassStartAndEndDate() { SetPeriodOf(GetCurrentUTCTime()); }
  void SetPeriodOf(DateTime moment);
  // The id that the pass has at that moment, whichever period it is set to.
  std::string TypeIDAt(DateTime moment) const;

  std::string SeasonPassTypeID() const { return seasonPassID + "#" + seasonPassStartTime + "#"; }
  std::string SeasonPassID() const { return "SeasonPassID#" + seasonPassStartTime + "#"; }
  std::string SeasonPassPurchaseInitialRewardKey() const { return SeasonPassTypeID() + "0PURCHASED"; }
  std::string GetSeasonPassRewardIdOf(const SeasonPassRewardTargetData& target, SeasonPassState state) const;
  // From 1; 0 for the initial step and for a stranger.
  int StepNumberOf(const SeasonPassRewardTargetData& target) const;
  std::vector<ItemAmountPair> ItemsOf(const SeasonPassRewardTargetData& target, SeasonPassState state) const;
  int GetTotalRequiredRewardKeys() const;
  // The café's free track is open to all.
  bool NeedsPurchase(SeasonPassState track) const {
    return track == SeasonPassState::PURCHASED || SidePanels != ::SidePanels::MainPanel;
  }

  ::SidePanels SidePanels = ::SidePanels::MainPanel;
  std::string seasonPassID;
  std::string seasonPassInitDate;
  int seasonPassDurationInDays = 1;
  std::string seasonPassStartTime;
  std::string seasonPassEndTime;
  int totalEquivalentKeysForGoldenChest = 1;
  int totalEquivalentCoinsForGoldenChest = 0;
  // They stand for the initial step's paid reward.
  RewardDataScriptable passPurchaseSelfRewardsData;
  SeasonPassRewardTargetData initialSeasonPassRewardTargetData;
  std::vector<SeasonPassRewardTargetData> seasonPassRewardTargetDatas;
  RewardDataScriptable seasonPassChestRewardData;
  // Terms.
  std::string passName;
  std::string passDescription;
  Color mainBGColor;
  // The outline of its name.
  Color highlightBGColor;
  SpritePtr buyPassFirstReward;
  SpritePtr buyPassThirdReward;
  std::string buyPassFirstMessage;
  std::string buyPassThirdMessage;
  // The pass's id in the store.
  std::string product;

 private:
  DateTime StartOfPeriod(DateTime moment) const;
};

// On a slot whose reward counts as taken under another key than its own.
class BaseRewardKeyOverride : public Component {
 public:
  virtual std::string GetOverrideKey() const = 0;
};

class SeasonPassRewardKeyOverride final : public BaseRewardKeyOverride {
 public:
  std::string GetOverrideKey() const override;
};
