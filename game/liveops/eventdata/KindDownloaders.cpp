/*
 * Turns the JSON sheets of events with several sheets into the tables of these events. Each
 * FetchData parses one sheet, stores its rows in `_JsonModelDataList` under the kind in the
 * sheet's name, and then builds the lists in `_Data` again from all stored rows. RebuildKind does
 * this through the AddRow overloads, which are chosen by the types of the table and the row. Rows
 * with the same key become one entry with several rewards, except for the spinner. An exception on
 * the way skips MarkParsed, so that call must stay last.
 */
#include "game/liveops/eventdata/KindDownloaders.h"

#include "engine/objects/Strings.h"
#include "game/liveops/eventdata/SheetReading.h"

REGISTER(CookPassDataDownloader);
REGISTER(ChefFortuneDataDownloader);
REGISTER(EndlessDataDownloader);
REGISTER(HarvestDataDownloader);
REGISTER(SpinnerDataDownloader);
REGISTER(WeeklyHuntDataDownloader);

namespace {

// Each kind of event has its own AddRow below. It adds one row of a sheet to the event's table.

CookPassRewardTargetData& PassStepOf(std::vector<CookPassRewardTargetData>& steps,
                                     const CookPassRewardDataJsonModel& row) {
  // The PassRewardId of a step must equal its place in the vector, because a known step is
  // returned by position. Rows with Index 0, 0, 1 work: the second row gets step 0 back, and the
  // third adds step 1. If the sheet began with two rows of Index 1, the second would throw, as
  // there is only one step then.
  if (std::ranges::find(steps, row.Index, &CookPassRewardTargetData::PassRewardId) == steps.end()) {
    return steps.emplace_back(
        CookPassRewardTargetData{.PassRewardId = row.Index, .PassRewardTarget = row.PassRewardTarget});
  }
  if (row.Index < 0 || row.Index >= std::ssize(steps)) throw std::runtime_error(Concat("no step at Index ", row.Index));
  return steps[row.Index];
}

void AddRow(std::vector<CookPassRewardTargetData>& steps, const CookPassRewardDataJsonModel& row) {
  using enum SeasonPassRewardType;
  // The state is read before PassStepOf runs, so a row with an unknown state throws without adding
  // an empty step.
  const CookPassRewardData fresh{.seasonPassState = CookPassDataDownloader::GetSeasonPassState(row.SeasonPassState)};
  const ItemAmountPair reward = Sheet::Reward(row);
  CookPassRewardData& track =
      Sheet::Group(PassStepOf(steps, row).SeasonPassRewardDatas, &CookPassRewardData::seasonPassState, fresh);
  track.reward.push_back(reward);
  // One reward leaves the type at its default, the second makes it DOUBLE, and from the third on
  // it is GIFTBOX. Only rewards of the same step and the same state count together.
  if (track.reward.size() > 1) track.seasonPassRewardType = track.reward.size() == 2 ? DOUBLE : GIFTBOX;
}

void AddRow(std::vector<ChestHolder>& chests, const ChefFortuneRewardJsonModel& row) {
  const ItemAmountPair reward = Sheet::Reward(row);
  const ChestHolder fresh{.ChestNo = row.ChestNo, .TargetCapCount = row.TargetCapCount};
  // The first row of a chest sets its TargetCapCount. Later rows with the same ChestNo only add
  // their reward.
  Sheet::Group(chests, &ChestHolder::ChestNo, fresh).list.push_back(reward);
}

// A card with two rewards has two rows. Only the first one must say whether the card is free, and which product it is.
void AddRow(std::vector<SaleOfferDataByIndexClass>& cards, const EndlessRewardJsonModel& row) {
  const ItemAmountPair reward = Sheet::Reward(row);
  const auto card = std::ranges::find(cards, row.OfferIndex, &SaleOfferDataByIndexClass::offerIndex);
  if (card != cards.end()) return card->giveRewards.push_back(reward);
  // Both lookups, of the type and of the bundle, come before the push_back, so an unknown name
  // throws and no half-filled card stays in the table.
  const SaleOfferCardType type = EndlessDataDownloader::GetOfferType(row.OfferType);
  cards.push_back({row.OfferIndex, type, EndlessDataDownloader::GetBundleName(row.BundleName), {reward}});
}

void AddRow(std::vector<DishHarvestSheetData>& cells, const DishHarvestJsonModel& row) {
  const ItemAmountPair reward = Sheet::Reward(row);
  const auto cell = std::ranges::find(cells, row.Index, &DishHarvestSheetData::Index);
  // For a known cell only the reward is used. Its target and harvest type come from its first row,
  // and GetHarvestType isn't called for later rows.
  if (cell != cells.end()) return cell->rewardList.push_back(reward);
  cells.push_back({row.Index, row.RewardCellTarget, HarvestDataDownloader::GetHarvestType(row.HarvestType), {reward}});
}

void AddRow(std::vector<RewardPercentagePair>& slots, const SpinnerEventRewardJsonModel& row) {
  // Slots aren't grouped. Each row becomes a slot of its own, in the order of the sheet.
  slots.push_back({Sheet::Reward(row), row.Probability});
}

void AddRow(std::vector<HuntSheetData>& hunts, const HuntJsonModel& row) {
  const std::optional<DailyHuntEnum> type = WeeklyHuntDataDownloader::GetHuntType(row.huntType);
  // Leaves before the reward type is looked up, so a row without a known hunt can't make the whole
  // sheet fail through its reward.
  if (!type) return;
  const HuntRewardData reward{EventsDataDownloader::GetRewardType(row.rewardTypeKey), row.rewardAmount};
  const HuntSheetData fresh{.huntType = *type, .dataIndex = row.dataIndex, .targetAmount = row.targetAmount};
  Sheet::Group(hunts, &HuntSheetData::dataIndex, fresh).RewardData.push_back(reward);
}

// Returns the list that belongs to this kind, or null. `Pair` can be any struct of a kind and a list, such as
// CookPassType.
template <class Pair, class Kind>
auto* ListOfKind(std::vector<Pair>& pairs, Kind wanted) {
  // The binding needs a struct of exactly two members, the kind first and the list second. A third
  // member would not compile. The pointer becomes invalid when `pairs` grows, so don't keep it
  // across a push_back.
  const auto listOf = [](Pair& pair) {
    auto& [kind, list] = pair;
    return &list;
  };
  const auto found = std::ranges::find(pairs, wanted, [](const Pair& pair) {
    const auto& [kind, list] = pair;
    return kind;
  });
  return found == pairs.end() ? nullptr : listOf(*found);
}

// Replaces the entries of one kind by those in `rows`. A new kind is added to the table only after all its rows could
// be read.
template <class Entry, class Kind, class Row>
void RebuildKind(std::vector<Entry>& entries, Kind kind, const std::vector<Row>& rows) {
  // With a known kind, `list` is the one inside `entries`. With a new kind it is `fresh`, whose
  // type is taken from the pointer, so that one template serves all tables.
  auto* const known = ListOfKind(entries, kind);
  std::remove_pointer_t<decltype(known)> fresh;
  auto& list = known ? *known : fresh;
  list.clear();
  for (const Row& row : rows) AddRow(list, row);
  if (!known) entries.push_back({kind, std::move(fresh)});
}

template <class Row, class Model, class Entry, class Kind>
void TakeSheet(std::vector<Model>& models, std::vector<Entry>& entries, Kind (*kindNamed)(std::string_view),
               std::string_view fileName, std::string_view text) {
  // The rows and the kind are both read before `models` changes. A sheet with broken JSON or an
  // unknown kind therefore leaves the stored rows and the table as they were.
  std::vector<Row> rows = Sheet::Rows<Row>(text);
  const Kind kind = kindNamed(Sheet::KindOf(fileName));
  if (auto* const known = ListOfKind(models, kind)) {
    *known = std::move(rows);
  } else {
    models.push_back({kind, std::move(rows)});
  }
  // Entries of new kinds are added in the order in which their sheets first arrived. A sheet that
  // arrives again keeps its place.
  for (const auto& [itsKind, itsRows] : models) RebuildKind(entries, itsKind, itsRows);
}

}  // namespace

SeasonPassState CookPassDataDownloader::GetSeasonPassState(std::string_view text) {
  return Sheet::Named<SeasonPassState>(text);
}

void CookPassDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  TakeSheet<CookPassRewardDataJsonModel>(_JsonModelDataList, _Data._PassList, GetSidePanels, fileName, jsonData);
  MarkParsed(fileName);
}

void ChefFortuneDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  auto rows = Sheet::Rows<ChefFortuneRewardJsonModel>(jsonData);
  _JsonModelDataList.push_back({.type = Sheet::KindOf(fileName), .rewardList = std::move(rows)});
  // Here a sheet that arrives again is stored as a further model and doesn't replace the old one.
  // Since RebuildKind clears the list of the kind each time, the model stored last decides the
  // result.
  for (const auto& model : _JsonModelDataList) RebuildKind(_Data.list, GetSidePanels(model.type), model.rewardList);
  MarkParsed(fileName);
}

SaleOfferCardType EndlessDataDownloader::GetOfferType(std::string_view text) {
  return Sheet::Named<SaleOfferCardType>(text);
}

SaleOfferInAppBundleName EndlessDataDownloader::GetBundleName(std::string_view text) {
  return Sheet::Named<SaleOfferInAppBundleName>(text);
}

void EndlessDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  TakeSheet<EndlessRewardJsonModel>(_JsonModelDataList, _Data, GetSidePanels, fileName, jsonData);
  MarkParsed(fileName);
}

MyHarvestType HarvestDataDownloader::GetHarvestType(std::string_view text) { return Sheet::Named<MyHarvestType>(text); }

void HarvestDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  TakeSheet<DishHarvestJsonModel>(_JsonModelDataList, _Data.list, GetSidePanels, fileName, jsonData);
  MarkParsed(fileName);
}

ZUR_Spinner SpinnerDataDownloader::GetSpinnerType(std::string_view text) { return Sheet::Named<ZUR_Spinner>(text); }

void SpinnerDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  TakeSheet<SpinnerEventRewardJsonModel>(_JsonModelDataList, _Data.list, GetSpinnerType, fileName, jsonData);
  MarkParsed(fileName);
}

std::optional<DailyHuntEnum> WeeklyHuntDataDownloader::GetHuntType(std::string_view text) {
  return ParseEnum<DailyHuntEnum>(Strings::Trim(text));
}

void WeeklyHuntDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  // The kind of a hunt sheet is a plain number: "WeeklyHunt_1" gives 1. A name with other text in
  // this place throws.
  TakeSheet<HuntJsonModel>(_JsonModelDataList, _Data.list, Sheet::Number, fileName, jsonData);
  MarkParsed(fileName);
}
