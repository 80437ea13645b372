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

// What a SeasonPassCellRewardView gets to draw a reward: one of the two structs below.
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

// A step's reward on one track. Its functions take the pass's panel and the step's id, to find the reward in the
// content server's table.
struct SeasonPassRewardData {
  static void Describe(Description<SeasonPassRewardData>& type);

  // Returns the reward's items. If the content server's table has them, they replace the built-in ones until the game
  // ends.
  const RewardDataScriptable& _reward(SidePanels panel, int passRewardId) const;
  std::string GetRewardName(SidePanels sidePanels, int Index) const;
  std::unique_ptr<ISeasonPassRewardCollection> GetRewardCollection(SidePanels sidePanels, int Index) const;

  SeasonPassState seasonPassState = SeasonPassState::NORMAL;
  SeasonPassRewardType seasonPassRewardType = SeasonPassRewardType::SINGLE;
  mutable RewardDataScriptable reward;
  SeasonPassGiftboxDetails seasonPassGiftboxDetails;
};

// One step of a pass, with its rewards on both tracks.
struct SeasonPassRewardTargetData {
  static void Describe(Description<SeasonPassRewardTargetData>& type);

  // Returns how many keys this step costs, on top of the keys for the earlier steps. If the content server's table has
  // the step, its number counts.
  int _passRewardTarget(SidePanels panel) const;
  const SeasonPassRewardData* GetRewardData(SeasonPassState seasonPassState) const;

  int passRewardId = 0;
  int passRewardTarget = 0;
  std::vector<SeasonPassRewardData> seasonPassRewardDatas;
};

// One pass, read from a file in content/collections/passes/. All passes run in the same periods of 28 days. A
// SeasonPassData is set to one of these periods, and all its ids contain the start of that period.
struct SeasonPassData {
  static constexpr char kTimeForm[] = "MM/dd/yyyy HH:mm:ss";

  static void Describe(Description<SeasonPassData>& type);
  static std::shared_ptr<SeasonPassData> Of(SeasonPassType type);
  // Returns the present time, but no time before the stored period. Otherwise a player whose clock is behind could
  // claim steps a second time, or buy a pass for a period that ended long ago.
  static DateTime GetCurrentUTCTime();
  // Returns the start of the period in an id such as "RURA#03/15/2026 00:00:00#".
  static std::optional<DateTime> PeriodStartIn(std::string_view id);

  void SetCurrentPassStartAndEndDate() { SetPeriodOf(GetCurrentUTCTime()); }
  void SetPeriodOf(DateTime moment);
  // Returns the id that the pass has at this moment, whatever period it is set to.
  std::string TypeIDAt(DateTime moment) const;

  std::string SeasonPassTypeID() const { return seasonPassID + "#" + seasonPassStartTime + "#"; }
  std::string SeasonPassID() const { return "SeasonPassID#" + seasonPassStartTime + "#"; }
  std::string SeasonPassPurchaseInitialRewardKey() const { return SeasonPassTypeID() + "0PURCHASED"; }
  std::string GetSeasonPassRewardIdOf(const SeasonPassRewardTargetData& target, SeasonPassState state) const;
  // Returns the step's number, which begins at 1. Returns 0 for the initial step, and for a step of another pass.
  int StepNumberOf(const SeasonPassRewardTargetData& target) const;
  std::vector<ItemAmountPair> ItemsOf(const SeasonPassRewardTargetData& target, SeasonPassState state) const;
  int GetTotalRequiredRewardKeys() const;
  // True if the player must buy the pass to claim this track. Only the café's free track is open to everybody.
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
  // The items that the player gets at once with the purchase. They are paid in place of the initial step's paid reward,
  // which the panel shows, so keep both the same.
  RewardDataScriptable passPurchaseSelfRewardsData;
  SeasonPassRewardTargetData initialSeasonPassRewardTargetData;
  std::vector<SeasonPassRewardTargetData> seasonPassRewardTargetDatas;
  RewardDataScriptable seasonPassChestRewardData;
  // These two are text keys.
  std::string passName;
  std::string passDescription;
  Color mainBGColor;
  // The color of the outline around the pass's name.
  Color highlightBGColor;
  SpritePtr buyPassFirstReward;
  SpritePtr buyPassThirdReward;
  std::string buyPassFirstMessage;
  std::string buyPassThirdMessage;
  // The id of the product that sells this pass, from content/collections/Products.json.
  std::string product;

 private:
  DateTime StartOfPeriod(DateTime moment) const;
};

// For a slot whose claim is stored under another id than usual. An example is the initial step's paid reward, which the
// purchase pays.
class BaseRewardKeyOverride : public Component {
 public:
  virtual std::string GetOverrideKey() const = 0;
};

class SeasonPassRewardKeyOverride final : public BaseRewardKeyOverride {
 public:
  std::string GetOverrideKey() const override;
};
