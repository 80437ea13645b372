#include "game/liveops/passes/SeasonPassData.h"

#include <algorithm>
#include <map>

#include "engine/app/ContentCheck.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/json/Format.h"
#include "engine/objects/Description.h"
#include "engine/objects/Reading.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/liveops/passes/SeasonPassController.h"

REGISTER(SeasonPassRewardKeyOverride);
CHECK_CONTENT("collections/passes/", SeasonPassData);

namespace {

const CookPassRewardTargetData* ServedStep(SidePanels panel, int passRewardId) {
  const SeasonPassController* const controller = SeasonPassController::instance;
  if (!controller || !controller->IsABTestingDataLoaded) return nullptr;
  const std::vector<CookPassType>& passes = controller->_ABTestingdata._PassList;
  const auto pass = std::ranges::find(passes, panel, &CookPassType::type);
  if (pass == passes.end()) return nullptr;
  const auto step = std::ranges::find(pass->TargetList, passRewardId, &CookPassRewardTargetData::PassRewardId);
  return step == pass->TargetList.end() ? nullptr : &*step;
}

using MinutesByKind = std::map<std::string, int>;

void AddTimedBoosters(const Json::Node& node, MinutesByKind& minutes) {
  const std::string kind = node.Text("itemType", "");
  if (kind.starts_with("Unlimited_") && kind != "Unlimited_Life") minutes[kind] += node["amount"].Int();
  for (const Json::Node& child : node) AddTimedBoosters(child, minutes);
}

// Checks that the passes, the harvest and the fortune together don't give more minutes of a timed booster than a player
// can have. A period's end pays all bought passes at once, and the player may collect the other two in the same hour.
// The minutes above that maximum would be lost.
const ContentRule kAllOfThePassesCanBeHad([](Reading& faults) {
  constexpr int kMax = UnlimitedTypeManager::maxUnlimitedtimeLimitInMinutes;
  MinutesByKind minutes;
  std::vector<std::string> paths = ContentFiles::List("collections/passes", ".json");
  paths.insert(paths.end(), {"collections/HarvestDataFile.json", "collections/fortune/booster.json"});
  for (const std::string& path : paths) {
    const Json::Node pass = ContentFiles::ReadJson(path);
    MinutesByKind own;
    AddTimedBoosters(pass, own);
    for (const auto& [kind, amount] : own) {
      minutes[kind] += amount;
      if (minutes[kind] > kMax)
        faults.Complain(pass, Concat("gives ", amount, " minutes of ", kind, ", which makes ", minutes[kind],
                                     " with the other passes and events, but nobody can have more than ", kMax));
    }
  }
});

}  // namespace

void SeasonPassGiftboxDetails::Describe(Description<SeasonPassGiftboxDetails>& type) {
  type.Field("giftboxImageSprite", &SeasonPassGiftboxDetails::giftboxImageSprite);
}

void SeasonPassRewardData::Describe(Description<SeasonPassRewardData>& type) {
  using Self = SeasonPassRewardData;
  type.Field("seasonPassState", &Self::seasonPassState)
      .Field("seasonPassRewardType", &Self::seasonPassRewardType)
      .Field("reward", &Self::reward)
      .Field("seasonPassGiftboxDetails", &Self::seasonPassGiftboxDetails);
}

const RewardDataScriptable& SeasonPassRewardData::_reward(SidePanels panel, int passRewardId) const {
  const CookPassRewardTargetData* const step = ServedStep(panel, passRewardId);
  if (!step) return reward;
  const auto served =
      std::ranges::find(step->SeasonPassRewardDatas, seasonPassState, &CookPassRewardData::seasonPassState);
  if (served != step->SeasonPassRewardDatas.end()) reward.giveRewards = served->reward;
  return reward;
}

std::string SeasonPassRewardData::GetRewardName(SidePanels sidePanels, int Index) const {
  if (seasonPassRewardType == SeasonPassRewardType::GIFTBOX) return SeasonPassController::SeasonPassGiftBox;
  const std::vector<ItemAmountPair>& items = _reward(sidePanels, Index).giveRewards;
  return items.empty() ? "" : Format("{0}", items.front().itemType);
}

std::unique_ptr<ISeasonPassRewardCollection> SeasonPassRewardData::GetRewardCollection(SidePanels sidePanels,
                                                                                       int Index) const {
  const RewardDataScriptable& items = _reward(sidePanels, Index);
  if (seasonPassRewardType != SeasonPassRewardType::GIFTBOX) {
    return std::make_unique<CommonSeasonPassRewardsCollection>(items);
  }
  return std::make_unique<GiftboxSeasonPassRewardsCollection>(items, seasonPassGiftboxDetails);
}

void SeasonPassRewardTargetData::Describe(Description<SeasonPassRewardTargetData>& type) {
  using Self = SeasonPassRewardTargetData;
  type.Field("passRewardId", &Self::passRewardId)
      .Field("passRewardTarget", &Self::passRewardTarget)
      .Field("seasonPassRewardDatas", &Self::seasonPassRewardDatas);
}

int SeasonPassRewardTargetData::_passRewardTarget(SidePanels panel) const {
  const CookPassRewardTargetData* const step = ServedStep(panel, passRewardId);
  return step ? step->PassRewardTarget : passRewardTarget;
}

const SeasonPassRewardData* SeasonPassRewardTargetData::GetRewardData(SeasonPassState seasonPassState) const {
  const auto found = std::ranges::find(seasonPassRewardDatas, seasonPassState, &SeasonPassRewardData::seasonPassState);
  return found == seasonPassRewardDatas.end() ? nullptr : &*found;
}

void SeasonPassData::Describe(Description<SeasonPassData>& type) {
  using Self = SeasonPassData;
  type.Field("SidePanels", &Self::SidePanels)
      .Field("seasonPassID", &Self::seasonPassID)
      .Field("seasonPassInitDate", &Self::seasonPassInitDate)
      .Field("seasonPassDurationInDays", &Self::seasonPassDurationInDays)
      .Field("totalEquivalentKeysForGoldenChest", &Self::totalEquivalentKeysForGoldenChest)
      .Field("totalEquivalentCoinsForGoldenChest", &Self::totalEquivalentCoinsForGoldenChest)
      .Field("passPurchaseSelfRewardsData", &Self::passPurchaseSelfRewardsData)
      .Field("initialSeasonPassRewardTargetData", &Self::initialSeasonPassRewardTargetData)
      .Field("seasonPassRewardTargetDatas", &Self::seasonPassRewardTargetDatas)
      .Field("seasonPassChestRewardData", &Self::seasonPassChestRewardData)
      .Field("passName", &Self::passName)
      .Field("passDescription", &Self::passDescription)
      .Field("mainBGColor", &Self::mainBGColor)
      .Field("highlightBGColor", &Self::highlightBGColor)
      .Field("buyPassFirstReward", &Self::buyPassFirstReward)
      .Field("buyPassThirdReward", &Self::buyPassThirdReward)
      .Field("buyPassFirstMessage", &Self::buyPassFirstMessage)
      .Field("buyPassThirdMessage", &Self::buyPassThirdMessage)
      .Field("product", &Self::product);
}

std::shared_ptr<SeasonPassData> SeasonPassData::Of(SeasonPassType type) {
  return Assets::Load<SeasonPassData>(Format("collections/passes/{0}", type));
}

DateTime SeasonPassData::GetCurrentUTCTime() {
  const std::optional<DateTime> stored = PeriodStartIn(SPrefs::GetString(DBKeys::SeasonPassActiveID));
  return std::max(GameUtilities::Now(), stored.value_or(DateTime::Min()));
}

std::optional<DateTime> SeasonPassData::PeriodStartIn(std::string_view id) {
  const std::vector<std::string> parts = Strings::Split(id, '#');
  return parts.size() > 1 ? DateTime::Parse(parts[1]) : std::nullopt;
}

DateTime SeasonPassData::StartOfPeriod(DateTime moment) const {
  const DateTime init = DateTime::Parse(seasonPassInitDate).value_or(DateTime::UnixEpoch());
  const int64_t length = std::max(1, seasonPassDurationInDays) * TimeSpan::kTicksPerDay;
  return init.AddTicks((moment - init).Ticks() / length * length);
}

void SeasonPassData::SetPeriodOf(DateTime moment) {
  const DateTime start = StartOfPeriod(moment);
  seasonPassStartTime = start.ToText(kTimeForm);
  seasonPassEndTime = start.AddDays(seasonPassDurationInDays).ToText(kTimeForm);
}

std::string SeasonPassData::TypeIDAt(DateTime moment) const {
  return Concat(seasonPassID, "#", StartOfPeriod(moment).ToText(kTimeForm), "#");
}

int SeasonPassData::StepNumberOf(const SeasonPassRewardTargetData& target) const {
  for (int i = 0; i < std::ssize(seasonPassRewardTargetDatas); ++i) {
    if (&seasonPassRewardTargetDatas[i] == &target) return i + 1;
  }
  return 0;
}

std::string SeasonPassData::GetSeasonPassRewardIdOf(const SeasonPassRewardTargetData& target,
                                                    SeasonPassState state) const {
  return Format("{0}{1}{2}", SeasonPassTypeID(), StepNumberOf(target), state);
}

std::vector<ItemAmountPair> SeasonPassData::ItemsOf(const SeasonPassRewardTargetData& target,
                                                    SeasonPassState state) const {
  const SeasonPassRewardData* const reward = target.GetRewardData(state);
  return reward ? reward->_reward(SidePanels, target.passRewardId).giveRewards : std::vector<ItemAmountPair>();
}

int SeasonPassData::GetTotalRequiredRewardKeys() const {
  int keys = 0;
  for (const SeasonPassRewardTargetData& step : seasonPassRewardTargetDatas) keys += step._passRewardTarget(SidePanels);
  return keys;
}

std::string SeasonPassRewardKeyOverride::GetOverrideKey() const {
  return SeasonPassController::instance->CurrentPassData().SeasonPassPurchaseInitialRewardKey();
}
