#pragma once

#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/eventdata/EventsDataDownloader.h"
#include "game/liveops/eventdata/SheetRows.h"

// The downloaders of events that have several sheets: one for each pass, track, wheel or week. The end of the sheet's
// name says which, as in "CookPass_Coin", "SpinWheel_Free" and "WeeklyHunt_1". Each sheet that arrives builds the whole
// table again, from all sheets so far.

class CookPassDataDownloader final
    : public ListDownloaderOf<CookPassTypeJsonModel, CookPass_GoogleSheet, &CookPass_GoogleSheet::_PassList> {
 public:
  static SeasonPassState GetSeasonPassState(std::string_view text);

  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class ChefFortuneDataDownloader final : public ListDownloaderOf<ChefForturneJsonModel, ChefFortuneEvent_GoogleSheet,
                                                                &ChefFortuneEvent_GoogleSheet::list> {
 public:
  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class EndlessDataDownloader final
    : public ListDownloaderOf<EndlessTypeJsonModel, std::vector<EndlessABTestingTypeClass>> {
 public:
  static SaleOfferCardType GetOfferType(std::string_view text);
  static SaleOfferInAppBundleName GetBundleName(std::string_view text);

  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class HarvestDataDownloader final
    : public ListDownloaderOf<DishHarvestTypeJsonModel, DishHarvestGoogleSheet, &DishHarvestGoogleSheet::list> {
 public:
  static MyHarvestType GetHarvestType(std::string_view text);

  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class SpinnerDataDownloader final
    : public ListDownloaderOf<SpinnerEventJsonModelType, SpinnerEvent_GoogleSheet, &SpinnerEvent_GoogleSheet::list> {
 public:
  static ZUR_Spinner GetSpinnerType(std::string_view text);

  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class WeeklyHuntDataDownloader final
    : public ListDownloaderOf<HuntJsonModelType, HuntGoogleSheet, &HuntGoogleSheet::list> {
 public:
  // Returns nothing if `text` is not the name of a hunt. Then the row is left out.
  static std::optional<DailyHuntEnum> GetHuntType(std::string_view text);

  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};
