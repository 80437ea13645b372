#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

struct MansionEpisodeData {
  struct AllRewards {
    static void Describe(Description<AllRewards>& type);

    // Unique over all episodes: the record of granted gifts holds it.
    int RewardID = 0;
    float RewardPercentageRequired = 0;
    std::vector<ItemAmountPair> rewards;
  };

  static void Describe(Description<MansionEpisodeData>& type);

  // The gift boxes of the story bar, then the chest of the episode's end.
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
  // The game's own; an empty one where there is no such file.
  static std::shared_ptr<MansionEpisodeDataCollection> Load();

  // None for an unknown number.
  const MansionEpisodeData* GetEpisodeByNo(int episodeNo);
  // Builds the look-ups, and marks each area's last episode.
  void OnAfterDeserialize();
  void AfterLoad() { OnAfterDeserialize(); }
  // For authors: logs the story's table of each episode's last quest.
  static void CheckForAreasDataProblems(const std::map<int, int>& EpisodeLastQuest);

  std::vector<MansionEpisodeData> episodeList;

 private:
  // By an episode's number and by an area: the place in episodeList.
  std::map<int, size_t> _episodeDict;
  std::map<int, size_t> _lastEpisodeOfArea;
};
