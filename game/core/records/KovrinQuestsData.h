/*
 * Defines the quest record and the types nested in it: a quest has tasks, and a task has counters.
 * Open quests and series of quests are held twice, as objects and as JSON texts, while ended
 * quests are just numbers. Call serialize() after changing the objects and before storing the
 * record, and parse() after loading the texts. Each type hands itself to SavedRecord, which gives
 * it Clone(), and lists its stored fields in Describe().
 */
#pragma once

#include "game/core/helpers/StringStringDictionary.h"
#include "game/core/items/ExchangeDataBase.h"
#include "game/core/records/SerializableData.h"

// One named count within a task. A task keeps its counters in a vector, so nothing here prevents
// two with the same key.
struct KovrinTaskCounterData final : SavedRecord<KovrinTaskCounterData> {
  static void Describe(Description<KovrinTaskCounterData>& type);

  KovrinTaskCounterData() = default;
  KovrinTaskCounterData(std::string key, std::string value) : Key(std::move(key)), Value(std::move(value)) {}

  std::string Key;
  // A whole number as text, for example "3".
  std::string Value;
};

// A step of a quest. It has no text of its own in the record, but is written inside the text of
// its quest.
struct KovrinTaskItemData final : SavedRecord<KovrinTaskItemData> {
  static void Describe(Description<KovrinTaskItemData>& type);

  KovrinTaskItemData() = default;
  KovrinTaskItemData(int taskId, int taskState, int isCompletedObsolete,
                     std::vector<KovrinTaskCounterData> taskCounters)
      : TaskId(taskId),
        TaskState(taskState),
        IsCompletedObsolete(isCompletedObsolete),
        TaskCounters(std::move(taskCounters)) {}

  int TaskId = 0;
  int TaskState = 0;
  // Still described, as "isc", so it remains part of the stored form.
  int IsCompletedObsolete = 0;
  std::vector<KovrinTaskCounterData> TaskCounters;
};

// A quest that isn't finished yet.
struct KovrinQuestItemData final : SavedRecord<KovrinQuestItemData> {
  static void Describe(Description<KovrinQuestItemData>& type);

  KovrinQuestItemData() = default;
  KovrinQuestItemData(int id, int typeObsolete, int questType, int questState, std::vector<ExchangeDataBase> rewards,
                      std::vector<KovrinTaskItemData> tasks)
      : Id(id),
        TypeObsolete(typeObsolete),
        QuestType(questType),
        QuestState(questState),
        Rewards(std::move(rewards)),
        Tasks(std::move(tasks)) {}
  // Copies the quest, and logs its rewards.
  KovrinQuestItemData(const KovrinQuestItemData& other);
  // Declaring the copy constructor suppresses the implicit moves. Without these defaults, a move
  // would fall back to a copy and log the rewards.
  KovrinQuestItemData(KovrinQuestItemData&&) = default;
  // The copy constructor relies on this assignment to copy every field.
  KovrinQuestItemData& operator=(const KovrinQuestItemData&) = default;
  KovrinQuestItemData& operator=(KovrinQuestItemData&&) = default;

  int Id = 0;
  // Described as "typ", separately from `QuestType`, which is "qtyp".
  int TypeObsolete = 0;
  int QuestType = 0;
  // A number from QuestStateTypeEnum.
  int QuestState = 0;
  std::vector<ExchangeDataBase> Rewards;
  std::vector<KovrinTaskItemData> Tasks;
};

// A series of quests in its saved form. The times are texts from SavedDate. The running game uses ActiveSerialQuestData
// instead.
struct KovrinSerialQuestItemData final : SavedRecord<KovrinSerialQuestItemData> {
  static void Describe(Description<KovrinSerialQuestItemData>& type);

  KovrinSerialQuestItemData() = default;
  // ActiveSerialQuestData::ToRecord() fills these by position. Swapping the two flags or the two
  // times would still compile, but mix up the values.
  KovrinSerialQuestItemData(int id, int isActivated, std::string activationTime, int isExpired,
                            std::string expirationTime)
      : Id(id),
        IsActivated(isActivated),
        ActivationTime(std::move(activationTime)),
        IsExpired(isExpired),
        ExpirationTime(std::move(expirationTime)) {}

  int Id = 0;
  // ActiveSerialQuestData treats 0 as false and other numbers as true, and writes 0 or 1. The same
  // holds for `IsExpired`.
  int IsActivated = 0;
  std::string ActivationTime;
  int IsExpired = 0;
  std::string ExpirationTime;
};

// The record "Quests". The keys of all its maps are ids, for example "12".
struct KovrinQuestsData final : SavedRecord<KovrinQuestsData> {
  static void Describe(Description<KovrinQuestsData>& type);

  KovrinQuestsData() = default;
  // Takes both forms as they are and doesn't compare them. Pass matching ones, or call serialize()
  // or parse() afterwards.
  KovrinQuestsData(StringStringDictionary questsWithString, OrderedMap<std::string, KovrinQuestItemData> quests,
                   OrderedMap<std::string, int> completedQuests, StringStringDictionary serialQuestsWithString,
                   OrderedMap<std::string, KovrinSerialQuestItemData> serialQuests, int isEmpty)
      : QuestsWithString(std::move(questsWithString)),
        Quests(std::move(quests)),
        CompletedQuests(std::move(completedQuests)),
        SerialQuestsWithString(std::move(serialQuestsWithString)),
        SerialQuests(std::move(serialQuests)),
        IsEmpty(isEmpty) {}

  void serialize() override;
  bool parse() override;

  // One JSON text for each entry of `Quests`, under the same key. serialize() clears and refills
  // it, so a change made just here is lost.
  StringStringDictionary QuestsWithString;
  // parse() clears and refills this map. Changes that serialize() hasn't yet put into the texts
  // are lost then.
  OrderedMap<std::string, KovrinQuestItemData> Quests;
  // A number from QuestStateTypeEnum for each quest: the state in which it has ended.
  OrderedMap<std::string, int> CompletedQuests;
  // The texts of `SerialQuests`, kept by the same rules as `QuestsWithString`.
  StringStringDictionary SerialQuestsWithString;
  OrderedMap<std::string, KovrinSerialQuestItemData> SerialQuests;
  // Stored as "ie". Neither serialize() nor parse() derives it from the maps.
  int IsEmpty = 0;
};
