#pragma once

#include "game/meta/quests/engine/Quest.h"

// A series of quests, each of which starts when the one before it is accepted.
struct SerialQuestData {
  static void Describe(::Description<SerialQuestData>& type);

  bool IsTimeLimitedQuest() const { return Duration > 0; }
  QuestPtr FindNextQuest(int questIndex) const;

  int Id = 0;
  std::string Name;
  std::string Description;
  // Texts of SavedDate.
  std::string StartDate;
  std::string EndDate;
  // Days from its activation.
  int Duration = 0;
  ExchangeDataBase Price;
  // Minutes for which the reward of an expired series can still be claimed.
  int TimedOutDuration = 0;
  std::vector<ExchangeDataBase> Rewards;
  // Filled by PrepareSerialQuests, in the order of the quest collection, which must be that of their indices.
  std::vector<QuestPtr> Quests;
};

// The collection "SerialQuests". Look-ups give the first match, or none.
struct MySerialQuestCollection {
  static void Describe(Description<MySerialQuestCollection>& type);

  void PrepareSerialQuests(const std::vector<QuestPtr>& questList);
  const SerialQuestData* FindSerialQuestById(int sQuestId) const;
  const SerialQuestData* FindSerialQuestByName(std::string_view sQuestName) const;
  const SerialQuestData* FindSerialQuestByQuestId(int questId) const;
  void PrintAll() const;

  std::vector<SerialQuestData> SerialQuestList;
};
