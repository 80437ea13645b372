/*
 * Loads the episode list and finds episodes by number. The list keeps its own order, and
 * OnAfterDeserialize builds two maps of positions over it, so it has to run again whenever entries
 * are added, removed or moved.
 */
#include "game/meta/mansion/episodes/MansionEpisodeData.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"

CHECK_CONTENT("collections/Episodes", MansionEpisodeDataCollection);

void MansionEpisodeData::AllRewards::Describe(Description<AllRewards>& type) {
  type.Field("RewardID", &AllRewards::RewardID)
      .Field("RewardPercentageRequired", &AllRewards::RewardPercentageRequired)
      .Field("rewards", &AllRewards::rewards);
}

void MansionEpisodeData::Describe(Description<MansionEpisodeData>& type) {
  type.Field("MyEpisodeRewardsData", &MansionEpisodeData::MyEpisodeRewardsData)
      .Field("episodeNo", &MansionEpisodeData::episodeNo)
      .Field("name", &MansionEpisodeData::name)
      .Field("AreaName", &MansionEpisodeData::AreaName)
      .Field("areaNo", &MansionEpisodeData::areaNo)
      .Field("IsEndOfArea", &MansionEpisodeData::IsEndOfArea);
}

void MansionEpisodeDataCollection::Describe(Description<MansionEpisodeDataCollection>& type) {
  type.Field("episodeList", &MansionEpisodeDataCollection::episodeList);
}

std::shared_ptr<MansionEpisodeDataCollection> MansionEpisodeDataCollection::Load() {
  auto loaded = Assets::Load<MansionEpisodeDataCollection>(kPath);
  return loaded ? loaded : std::make_shared<MansionEpisodeDataCollection>();
}

const MansionEpisodeData* MansionEpisodeDataCollection::GetEpisodeByNo(int episodeNo) {
  // Builds the maps on first use if loading has not done so. The pointer returned below leads into
  // episodeList, so it lasts only as long as the collection lives and the list keeps its size.
  if (_episodeDict.empty()) OnAfterDeserialize();
  const auto found = _episodeDict.find(episodeNo);
  return found == _episodeDict.end() ? nullptr : &episodeList[found->second];
}

void MansionEpisodeDataCollection::OnAfterDeserialize() {
  _episodeDict.clear();
  _lastEpisodeOfArea.clear();
  for (size_t place = 0; place < episodeList.size(); ++place) {
    const MansionEpisodeData& episode = episodeList[place];
    _episodeDict[episode.episodeNo] = place;
    // try_emplace leaves an existing entry alone, so `last` is the best position so far. If an
    // area lists episodes 4, 6 and 5, it moves from 4 to 6 and stays there.
    size_t& last = _lastEpisodeOfArea.try_emplace(episode.areaNo, place).first->second;
    if (episodeList[last].episodeNo < episode.episodeNo) last = place;
  }
  for (const auto& [area, last] : _lastEpisodeOfArea) {
    // Goes through _episodeDict, so that if two entries share a number, the flag lands on the
    // later one, which GetEpisodeByNo returns.
    episodeList[_episodeDict[episodeList[last].episodeNo]].IsEndOfArea = true;
  }
}

void MansionEpisodeDataCollection::CheckForAreasDataProblems(const std::map<int, int>& EpisodeLastQuest) {
  for (const auto& [episode, quest] : EpisodeLastQuest) Log::Error(Concat("Item : ", episode, " value", quest));
}
