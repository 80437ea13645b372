/*
 * Sorts the quests of the content into their series and answers which series a quest belongs to
 * and which quest follows it. The series come from the content, but their Quests lists don't:
 * Describe leaves them out and PrepareSerialQuests fills them. Until that has run, FindNextQuest
 * and FindSerialQuestByQuestId find nothing, while the searches by series id and name already
 * work.
 */
#include "game/meta/quests/engine/MySerialQuestCollection.h"

#include "engine/objects/Log.h"
#include "game/meta/quests/engine/Lookup.h"

CHECK_CONTENT("collections/SerialQuests", MySerialQuestCollection);

void SerialQuestData::Describe(::Description<SerialQuestData>& type) {
  type.Field("Id", &SerialQuestData::Id)
      .Field("Name", &SerialQuestData::Name)
      .Field("Description", &SerialQuestData::Description)
      .Field("StartDate", &SerialQuestData::StartDate)
      .Field("EndDate", &SerialQuestData::EndDate)
      .Field("Duration", &SerialQuestData::Duration)
      .Field("Price", &SerialQuestData::Price)
      .Field("TimedOutDuration", &SerialQuestData::TimedOutDuration)
      .Field("Rewards", &SerialQuestData::Rewards);
}

// Searches by Index, not by position in the list. With the indices 1, 2 and 4, a call with 2 looks
// for 3 and returns null, so a gap ends the series early. A call with 0 returns the first quest.
QuestPtr SerialQuestData::FindNextQuest(int questIndex) const {
  return Lookup::First(Quests, questIndex + 1, [](const QuestPtr& quest) { return quest->SerialQuestInfo.Index; });
}

void MySerialQuestCollection::Describe(Description<MySerialQuestCollection>& type) {
  type.Field("SerialQuestList", &MySerialQuestCollection::SerialQuestList);
}

void MySerialQuestCollection::PrepareSerialQuests(const std::vector<QuestPtr>& questList) {
  // Without this, a second call would add each quest to its series again.
  for (SerialQuestData& series : SerialQuestList) series.Quests.clear();
  for (const QuestPtr& quest : questList) {
    if (!quest->IsSerialQuest()) continue;
    const int id = quest->SerialQuestInfo.Id;
    const auto series = std::ranges::find(SerialQuestList, id, &SerialQuestData::Id);
    if (series == SerialQuestList.end()) {
      // The quest stays out of every series, so FindSerialQuestByQuestId returns null for it.
      Log::Warning("QuestCollection -->PrepareSerialQuests --> Couldn't find SerialQuestId --> ", id);
    } else {
      series->Quests.push_back(quest);
    }
  }
}

const SerialQuestData* MySerialQuestCollection::FindSerialQuestById(int sQuestId) const {
  return Lookup::First(SerialQuestList, sQuestId, &SerialQuestData::Id);
}

const SerialQuestData* MySerialQuestCollection::FindSerialQuestByName(std::string_view sQuestName) const {
  return Lookup::First(SerialQuestList, sQuestName, &SerialQuestData::Name);
}

const SerialQuestData* MySerialQuestCollection::FindSerialQuestByQuestId(int questId) const {
  // The inner search looks for the quest in one series, and its result becomes true or false. The
  // outer search takes the first series that gives true.
  return Lookup::First(SerialQuestList, true, [&](const SerialQuestData& series) {
    return bool(Lookup::First(series.Quests, questId, &Quest::Id));
  });
}

void MySerialQuestCollection::PrintAll() const {
  for (const SerialQuestData& series : SerialQuestList) {
    Log::Info("SerialQuestName --> ", series.Name);
    for (const QuestPtr& quest : series.Quests) Log::Info("\t\tSortedQuest-->", quest->Name);
  }
}
