#pragma once

#include "game/meta/quests/engine/Quest.h"

// A series of quests. Each quest starts when the one before it is Accepted.
struct SerialQuestData {
  static void Describe(::Description<SerialQuestData>& type);

  bool IsTimeLimitedQuest() const { return Duration > 0; }
  QuestPtr FindNextQuest(int questIndex) const;

  int Id = 0;
  std::string Name;
  std::string Description;
  // These two are dates in the format of SavedDate.
  std::string StartDate;
  std::string EndDate;
  // How many days the series lasts after its start. 0 if there is no time limit.
  int Duration = 0;
  ExchangeDataBase Price;
  // For how many minutes the player can still claim the reward of an expired series.
  int TimedOutDuration = 0;
  std::vector<ExchangeDataBase> Rewards;
  // Filled by PrepareSerialQuests in the order of the collection "Quests". There, the quests of a series must be sorted
  // by SerialQuestInfo.Index.
  std::vector<QuestPtr> Quests;
};

// All series of quests. Loaded from the collection "SerialQuests"; see Lookup::Collection. The `Find` functions return
// the first match, or null.
struct MySerialQuestCollection {
  static void Describe(Description<MySerialQuestCollection>& type);

  void PrepareSerialQuests(const std::vector<QuestPtr>& questList);
  const SerialQuestData* FindSerialQuestById(int sQuestId) const;
  const SerialQuestData* FindSerialQuestByName(std::string_view sQuestName) const;
  const SerialQuestData* FindSerialQuestByQuestId(int questId) const;
  void PrintAll() const;

  std::vector<SerialQuestData> SerialQuestList;
};
