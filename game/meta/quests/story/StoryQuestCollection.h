#pragma once

#include "engine/objects/Ordered.h"
#include "game/meta/quests/story/MansionGraph.h"

template <class T>
class Description;
class ActiveQuestList;
struct QuestCollection;

// Says to which area and episode a quest belongs. Only the QuestId matters when two of these are compared.
struct StoryQuest {
  static void Describe(Description<StoryQuest>& type);

  bool operator==(const StoryQuest& other) const { return QuestId == other.QuestId; }
  bool operator<(const StoryQuest& other) const { return QuestId < other.QuestId; }
  int GetHashCode() const { return QuestId; }
  std::string ToString() const { return Concat("StoryQuest ", QuestId); }

  int QuestId = 0;
  int AreaNo = 0;
  // Episodes are numbered over the whole game, not within their area.
  int EpisodeNo = 0;
  // True if this is the last quest of its episode.
  bool IsLastQuest = false;
};

// The areas and episodes of all quests. Loaded from the collection "StoryQuests"; see Lookup::Collection. The graphs
// say which quests come before others.
struct StoryQuestCollection {
  using Graph = MansionGraph<StoryQuest>;
  using QuestsById = OrderedMap<int, StoryQuest>;
  using QuestsByEpisode = std::map<int, QuestsById>;

  static void Describe(Description<StoryQuestCollection>& type);
  void AfterLoad() { OnAfterDeserialize(); }
  // Fills the maps below from the list `StoryQuests`.
  void OnAfterDeserialize();

  // If the story has no such quest, area or episode, the functions from here to GetAreaEpisodes return null or an empty
  // map.
  const StoryQuest* GetStoryQuestByQuestId(int questId) const { return QuestToStoryQuest.Find(questId); }
  const QuestsByEpisode& GetStoryQuestsByArea(int areaNo) const;
  const QuestsById& GetStoryQuestsByEpisode(int areaNo, int episodeNo) const;
  const std::vector<int>* GetAreaEpisodes(int areaNo) const { return _areaEpisodes.Find(areaNo); }
  const OrderedMap<int, std::vector<int>>& GetAllQuestsDictionary() const { return _areaEpisodes; }

  // True if the last quest of the last episode has ended.
  bool IsOver(const ActiveQuestList& quests) const;

  // Builds both maps of graphs from the quests that each quest requires. Logs faults in the content, and ignores them.
  void ComposeGraphs(const QuestCollection& questCollection);

  std::vector<StoryQuest> StoryQuests;
  std::map<int, Graph> AreaQuestGraphs;
  std::map<int, Graph> EpisodeQuestGraphs;
  // The id of each episode's last quest. The key is the episode.
  std::map<int, int> EpisodeLastQuest;
  QuestsById QuestToStoryQuest;
  // All quests of the story, by area, then by episode, then by id.
  std::map<int, QuestsByEpisode> DetailedDic;

 private:
  void Relate(int parentId, const StoryQuest& child);

  OrderedMap<int, std::vector<int>> _areaEpisodes;
};
