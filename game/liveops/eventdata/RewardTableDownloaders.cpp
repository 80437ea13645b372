/*
 * Builds the tables of events whose rewards come from a single sheet. Most of these downloaders go
 * through ReplaceTable, which parses the rows, empties the table and hands each row to a lambda
 * that adds it. Sheet::Group then joins rows with the same key into one entry with several
 * rewards. VIPOfferDataDownloader instead appends to the stored rows and never clears its table.
 * MarkParsed comes last and isn't reached if a row throws.
 */
#include "game/liveops/eventdata/RewardTableDownloaders.h"

#include "game/liveops/eventdata/SheetReading.h"

REGISTER(CommonFormatEventsWithRankDataDownloader);
REGISTER(DailyRewardDataDownloader);
REGISTER(CommonFormatWithTargetDataDownloader);
REGISTER(CommonFormatEventsWithoutRankDataDownloader);
REGISTER(PlayTimeDataDownloader);
REGISTER(VIPOfferDataDownloader);

namespace {

// Replaces the whole table by the rows of a sheet. `add` adds one row to the table.
template <class Row, class Entry, class Add>
void ReplaceTable(std::vector<Row>& rows, std::vector<Entry>& entries, std::string_view text, Add add) {
  rows.clear();
  // Parsing comes before `entries.clear()`, so text that isn't a list of rows throws while the old
  // table is still complete.
  rows = Sheet::Rows<Row>(text);
  entries.clear();
  // `add` must write to the same list that was passed as `entries`, since only that one was
  // emptied.
  for (const Row& row : rows) add(row);
}

}  // namespace

void RankTableDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  ReplaceTable(_JsonModelDataList, _Data.list, jsonData, [&](const CommonRewardJsonModel& row) {
    const ItemAmountPair reward = Sheet::Reward(row);
    // Rows with the ranks 1, 1, 2 give two entries, and the first of them has two rewards.
    Sheet::Group(_Data.list, &EventRewardClass::Rank, {.Rank = row.Rank}).rewardList.push_back(reward);
  });
  MarkParsed(fileName);
}

void CommonFormatWithTargetDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  ReplaceTable(_JsonModelDataList, _Data.list, jsonData, [&](const CommonRewardJsonModel_WithTarget& row) {
    const ItemAmountPair reward = Sheet::Reward(row);
    // The Target of an entry comes from the first row of its rank. A different Target in a later
    // row has no effect.
    Sheet::Group(_Data.list, &EventRewardClass_WithTarget::Rank, {.Rank = row.Rank, .Target = row.Target})
        .rewardList.push_back(reward);
  });
  MarkParsed(fileName);
}

void CommonFormatEventsWithoutRankDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  ReplaceTable(_JsonModelDataList, _Data.rewardList, jsonData,
               [&](const RewardJsonModelWithOutRank& row) { _Data.rewardList.push_back(Sheet::Reward(row)); });
  MarkParsed(fileName);
}

void PlayTimeDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  ReplaceTable(_JsonModelDataList, _Data.list, jsonData, [&](const PlayTimeJsonModelType& rows) {
    for (const PlayTimeJsonModel& row : rows.list) {
      const ItemAmountPair reward = Sheet::Reward(row.rewardType, row.rewardAmount);
      const PlayTimeSheetData step{.timeInMinutes = row.timeInMinutes, .showInMinutes = row.showInMinutes};
      // Steps are grouped over the whole table, so rows with the same `timeInMinutes` share a step
      // even if they are in different objects of the sheet. The first such row sets
      // `showInMinutes`.
      Sheet::Group(_Data.list, &PlayTimeSheetData::timeInMinutes, step).rewardData.push_back(reward);
    }
  });
  MarkParsed(fileName);
}

VipOfferType VIPOfferDataDownloader::GetOfferType(std::string_view text) { return Sheet::Named<VipOfferType>(text); }

VIPType VIPOfferDataDownloader::GetVIPType(std::string_view text) { return Sheet::Named<VIPType>(text); }

void VIPOfferDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  // Sheet::Rows returns only after the whole text was read, so a sheet that can't be parsed adds
  // no rows.
  for (auto& row : Sheet::Rows<VIPOfferRewardJsonModel>(jsonData)) _JsonModelDataList.push_back(std::move(row));
  for (const VIPOfferRewardJsonModel& row : _JsonModelDataList) {
    const VIPOfferRewardClass fresh{GetOfferType(row.offerType), row.offerLastDays, {}, {}};
    const VIPType when = GetVIPType(row.VIPType);
    const ItemAmountPair reward = Sheet::Reward(row);
    // All texts of the row are read above, before Group can add an offer. The first row of an
    // offer type sets how many days it lasts.
    VIPOfferRewardClass& offer = Sheet::Group(_Data.list, &VIPOfferRewardClass::offerType, fresh);
    if (when == VIPType::PurchaseRewards) offer.onPurchaseRewards.push_back(reward);
    if (when == VIPType::DailyRewards) offer.dailyRewards.push_back(reward);
  }
  MarkParsed(fileName);
}
