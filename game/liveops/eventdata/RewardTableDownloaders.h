#pragma once

#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/eventdata/EventsDataDownloader.h"
#include "game/liveops/eventdata/SheetRows.h"
#include "game/services/monetisation/vip/VIPOfferData.h"

// The downloaders of events that have only one sheet. If a sheet arrives again, it replaces the whole table, except in
// VIPOfferDataDownloader.

class RankTableDownloader : public ListDownloaderOf<CommonRewardJsonModel, CommonEventReward_GoogleSheet,
                                                    &CommonEventReward_GoogleSheet::list> {
 public:
  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class CommonFormatEventsWithRankDataDownloader final : public RankTableDownloader {};
class DailyRewardDataDownloader final : public RankTableDownloader {};

class CommonFormatWithTargetDataDownloader final
    : public ListDownloaderOf<CommonRewardJsonModel_WithTarget, CommonEventReward_WithTarget_GoogleSheet,
                              &CommonEventReward_WithTarget_GoogleSheet::list> {
 public:
  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class CommonFormatEventsWithoutRankDataDownloader final
    : public ListDownloaderOf<RewardJsonModelWithOutRank, EventRewardClassWithOutRank,
                              &EventRewardClassWithOutRank::rewardList> {
 public:
  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

class PlayTimeDataDownloader final
    : public ListDownloaderOf<PlayTimeJsonModelType, PlayTimeGoogleSheet, &PlayTimeGoogleSheet::list> {
 public:
  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};

// Use this for one sheet only. If a second one arrived, the rewards of the first one would be added again.
class VIPOfferDataDownloader final
    : public ListDownloaderOf<VIPOfferRewardJsonModel, VIPOffer_GoogleSheet, &VIPOffer_GoogleSheet::list> {
 public:
  static VipOfferType GetOfferType(std::string_view text);
  static VIPType GetVIPType(std::string_view text);

  void FetchData(const std::string& fileName, const std::string& jsonData) override;
};
