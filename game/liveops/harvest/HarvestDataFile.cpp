#include "game/liveops/harvest/HarvestDataFile.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/granny/GranyMissionPopUp.h"
#include "game/liveops/harvest/BoosterHarvest.h"
#include "game/liveops/harvest/HarvestController.h"
#include "game/liveops/harvest/HarvestTrack.h"

CHECK_CONTENT("collections/HarvestDataFile", HarvestDataFile);

namespace {

// Returns the content server's sheet for a cell, or null. Cells of another kind than `BoosterHarvest` use the sheet of
// Granny's recipe book, and only for the free track. The game has no such cells at present.
const DishHarvestGoogleSheet* HarvestSheetFor(MyHarvestType kind, SidePanels row) {
  if (kind == MyHarvestType::BoosterHarvest) {
    // The panel holds a copy of the sheet, but it may be closed: a purchase can be delivered late, and the end of a
    // week pays prizes without the panel.
    return HarvestController::Instance
               ? &HarvestController::Instance->_ABTestingdata
               : ABTestingEventsHelper::GetEventData<DishHarvestGoogleSheet>(EventCalenderName::DishHarvest);
  }
  const Ref<GranyMissionPopUp> book = GranyMissionPopUp::instance;
  return book && row == SidePanels::MainPanel ? &book->_ABTestingdata : nullptr;
}

}  // namespace

void HarvestDataFile::HarvestData::Describe(Description<HarvestData>& type) {
  type.Field("index", &HarvestData::index)
      .Field("RewardCellTarget", &HarvestData::RewardCellTarget)
      .Field("HarvestType", &HarvestData::HarvestType)
      .Field("NormalRewardData", &HarvestData::NormalRewardData)
      .Field("CoinRewardData", &HarvestData::CoinRewardData)
      .Field("PremiumRewardData", &HarvestData::PremiumRewardData);
}

const DishHarvestSheetData* HarvestDataFile::HarvestData::Served(SidePanels row) const {
  const DishHarvestGoogleSheet* const sheet = HarvestSheetFor(HarvestType, row);
  if (!sheet) return nullptr;
  const auto track = std::ranges::find(sheet->list, row, &DishHarvestType::type);
  if (track == sheet->list.end()) return nullptr;
  const auto cell = std::ranges::find(track->TargetList, index, &DishHarvestSheetData::Index);
  return cell == track->TargetList.end() ? nullptr : &*cell;
}

int HarvestDataFile::HarvestData::_RewardCellTarget() const {
  // The content server's target counts only while the harvest's panel is open. Otherwise the file's target does, for
  // example on the harvest's button.
  const bool isPanelClosed = HarvestType == MyHarvestType::BoosterHarvest && !HarvestController::Instance;
  const DishHarvestSheetData* const served = isPanelClosed ? nullptr : Served(SidePanels::MainPanel);
  return served && served->RewardCellTarget > 0 ? served->RewardCellTarget : RewardCellTarget;
}

const HarvestDataFile::Rewards& HarvestDataFile::HarvestData::RewardsIn(SidePanels row, const Rewards& own) const {
  const DishHarvestSheetData* const served = Served(row);
  return served && !served->rewardList.empty() ? served->rewardList : own;
}

const HarvestDataFile::Rewards& HarvestDataFile::HarvestData::RewardsOf(BoosterHarvestType track) const {
  if (track == BoosterHarvestType::BoosterHarvest) return _NormalRewardData();
  return track == BoosterHarvestType::CoinHarvest ? _CoinRewardData() : _PremiumRewardData();
}

void HarvestDataFile::Describe(Description<HarvestDataFile>& type) {
  type.Field("MyHarvestData", &HarvestDataFile::MyHarvestData);
}

std::shared_ptr<const HarvestDataFile> HarvestDataFile::Load() {
  return Assets::Load<HarvestDataFile>(BoosterHarvest::harvestDataFilePath);
}

const HarvestDataFile::HarvestData* HarvestDataFile::Cell(int id) const {
  return id >= 1 && id <= CellCount() ? &MyHarvestData[id - 1] : nullptr;
}

bool HarvestDataFile::IsAllMissionComplete() const { return HarvestTrack::ActiveCell() >= CellCount(); }
