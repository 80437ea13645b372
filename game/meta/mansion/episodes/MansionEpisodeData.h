#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

struct MansionEpisodeData {
  struct AllRewards {
    static void Describe(Description<AllRewards>& type);

    // No other gift of any episode has this id. GiftRecord uses it to note which gifts were paid.
    int RewardID = 0;
    float RewardPercentageRequired = 0;
    std::vector<ItemAmountPair> rewards;
  };

  static void Describe(Description<MansionEpisodeData>& type);

  // The gift boxes on the story's progress bar. The last entry is the chest at the episode's end.
  std::vector<AllRewards> MyEpisodeRewardsData;
  int episodeNo = 0;
  std::string name;
  std::string AreaName;
  int areaNo = 0;
  bool IsEndOfArea = false;
};

class MansionEpisodeDataCollection {
 public:
  static constexpr char kPath[] = "_sources/collections/Episodes";

  static void Describe(Description<MansionEpisodeDataCollection>& type);
  // Returns the game's episodes, or an empty collection if the file is missing.
  static std::shared_ptr<MansionEpisodeDataCollection> Load();

  // Returns null if there is no such episode.
  const MansionEpisodeData* GetEpisodeByNo(int episodeNo);
  // Fills the two maps below, and sets `IsEndOfArea` for the last episode of each area.
  void OnAfterDeserialize();
  void AfterLoad() { OnAfterDeserialize(); }
  // For authors: logs the last quest of each episode.
  static void CheckForAreasDataProblems(const std::map<int, int>& EpisodeLastQuest);

  std::vector<MansionEpisodeData> episodeList;

 private:
  // Both hold positions in `episodeList`. The first finds an episode by its number, the second the last episode of an
  // area.
  std::map<int, size_t> _episodeDict;
  std::map<int, size_t> _lastEpisodeOfArea;
};
