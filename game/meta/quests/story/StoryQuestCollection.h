#pragma once

#include "engine/objects/Ordered.h"
#include "game/meta/quests/story/MansionGraph.h"

template <class T>
class Description;
class ActiveQuestList;
struct QuestCollection;

// Where a quest stands in the story. It is known by its QuestId alone.
struct StoryQuest {
  static void Describe(Description<StoryQuest>& type);

  bool operator==(const StoryQuest& other) const { return QuestId == other.QuestId; }
  bool operator<(const StoryQuest& other) const { return QuestId < other.QuestId; }
  int GetHashCode() const { return QuestId; }
  std::string ToString() const { return Concat("StoryQuest ", QuestId); }

  int QuestId = 0;
  int AreaNo = 0;
  // Episodes are counted over the whole game.
  int EpisodeNo = 0;
  // The quest completes its episode.
  bool IsLastQuest = false;
};

// The collection "StoryQuests", and the graphs that say which quests come before which.
struct StoryQuestCollection {
  using Graph = MansionGraph<StoryQuest>;
  using QuestsById = OrderedMap<int, StoryQuest>;
  using QuestsByEpisode = std::map<int, QuestsById>;

  static void Describe(Description<StoryQuestCollection>& type);
  void AfterLoad() { OnAfterDeserialize(); }
  // Builds the look-ups.
  void OnAfterDeserialize();

  // None, or an empty map, for what the story lacks.
  const StoryQuest* GetStoryQuestByQuestId(int questId) const { return QuestToStoryQuest.Find(questId); }
  const QuestsByEpisode& GetStoryQuestsByArea(int areaNo) const;
  const QuestsById& GetStoryQuestsByEpisode(int areaNo, int episodeNo) const;
  const std::vector<int>* GetAreaEpisodes(int areaNo) const { return _areaEpisodes.Find(areaNo); }
  const OrderedMap<int, std::vector<int>>& GetAllQuestsDictionary() const { return _areaEpisodes; }

  // The last quest of the last episode has ended.
  bool IsOver(const ActiveQuestList& quests) const;

  // From the requirements of the type Quest. Faults of the data are logged and passed over.
  void ComposeGraphs(const QuestCollection& questCollection);

  std::vector<StoryQuest> StoryQuests;
  std::map<int, Graph> AreaQuestGraphs;
  std::map<int, Graph> EpisodeQuestGraphs;
  // Quest ids, by episode.
  std::map<int, int> EpisodeLastQuest;
  QuestsById QuestToStoryQuest;
  // By area.
  std::map<int, QuestsByEpisode> DetailedDic;

 private:
  void Relate(int parentId, const StoryQuest& child);

  OrderedMap<int, std::vector<int>> _areaEpisodes;
};
