/*
 * Declares a downloader that keeps what it reads in two forms: the raw sheet rows and the
 * converted lists that it inherits with its table.
 */
#pragma once

#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/eventdata/EventsDataDownloader.h"
#include "game/liveops/eventdata/SheetRows.h"

// Reads the four sheets of the team quest. Each sheet fills its own list in the table.
class TeamQuestDataDownloader final : public DownloaderOf<TeamQuestGoogleSheet> {
 public:
  // A sheet's full name is this prefix and one of the names below, for example
  // "TeamQuest_ChestData".
  static constexpr std::string_view _FilePrefixName = "TeamQuest_";
  static constexpr std::string_view ChestData = "ChestData";
  static constexpr std::string_view FirstRankData = "FirstRankData";
  static constexpr std::string_view SingleQuestData = "SingleQuestData";
  static constexpr std::string_view TaskTargetName = "TaskTargetName";

  static EventGoalTarget GetGoalTarget(std::string_view text);

  void OnStart() override;
  void FetchData(const std::string& fileName, const std::string& jsonData) override;

  // OnStart empties these rows before the base class starts.
  TeamQuestJsonModelRoot _JsonModelData;

 private:
  bool HasEntries() const override;
  void ReadChests(std::string_view text);
  void ReadFirstRank(std::string_view text);
  void ReadQuests(std::string_view text);
  void ReadGoals(std::string_view text);
};
