/*
 * Describes quests with their tasks and counters, series of quests, and the record that holds
 * them. The record's serialize() turns each quest and each series into a JSON text under the same
 * key, and parse() rebuilds the objects from these texts. An item that can't be read is left out
 * without stopping the rest.
 */
#include "game/core/records/KovrinQuestsData.h"

#include <algorithm>

#include "engine/objects/Log.h"
#include "game/core/records/JsonItems.h"

void KovrinTaskCounterData::Describe(Description<KovrinTaskCounterData>& type) {
  type.Field("key", &KovrinTaskCounterData::Key).Field("val", &KovrinTaskCounterData::Value);
}

void KovrinTaskItemData::Describe(Description<KovrinTaskItemData>& type) {
  type.Field("tskId", &KovrinTaskItemData::TaskId)
      .Field("tstt", &KovrinTaskItemData::TaskState)
      .Field("isc", &KovrinTaskItemData::IsCompletedObsolete)
      .Field("tskc", &KovrinTaskItemData::TaskCounters);
}

void KovrinQuestItemData::Describe(Description<KovrinQuestItemData>& type) {
  type.Field("id", &KovrinQuestItemData::Id)
      .Field("typ", &KovrinQuestItemData::TypeObsolete)
      .Field("qtyp", &KovrinQuestItemData::QuestType)
      .Field("qstt", &KovrinQuestItemData::QuestState)
      .Field("qrw", &KovrinQuestItemData::Rewards)
      .Field("tsk", &KovrinQuestItemData::Tasks);
}

// The assignment copies the fields, as the initializer copies the base class alone. It must come
// before the loop, because `Rewards` is empty until then. Copying a quest with two rewards logs
// two lines; moving or assigning one logs nothing.
KovrinQuestItemData::KovrinQuestItemData(const KovrinQuestItemData& other) : SavedRecord(other) {
  *this = other;
  for (const ExchangeDataBase& reward : Rewards) {
    Log::Info("Reward:::::::::::::::::::::::::::::::::: ", EnumName(reward.Type), ",", reward.SubType, ",",
              reward.Value);
  }
}

void KovrinSerialQuestItemData::Describe(Description<KovrinSerialQuestItemData>& type) {
  type.Field("id", &KovrinSerialQuestItemData::Id)
      .Field("ia", &KovrinSerialQuestItemData::IsActivated)
      .Field("at", &KovrinSerialQuestItemData::ActivationTime)
      .Field("ie", &KovrinSerialQuestItemData::IsExpired)
      .Field("et", &KovrinSerialQuestItemData::ExpirationTime);
}

// `Quests` and `SerialQuests` are missing here because their texts stand for them.
// `CompletedQuests` holds plain numbers and is described directly.
void KovrinQuestsData::Describe(Description<KovrinQuestsData>& type) {
  type.Field("qst", &KovrinQuestsData::QuestsWithString)
      .Field("cqst", &KovrinQuestsData::CompletedQuests)
      .Field("sqst", &KovrinQuestsData::SerialQuestsWithString)
      .Field("ie", &KovrinQuestsData::IsEmpty);
}

// This reorders `CompletedQuests` itself, not a copy. The keys are compared as texts, so "10"
// comes before "9".
void KovrinQuestsData::serialize() {
  // A device stores these quests in the order in which it has learned of them. Sort them, so that all of the player's
  // devices write the same text. Otherwise each would take the other's save for a change, and sync at every start.
  std::ranges::sort(CompletedQuests);
  JsonItems::Write(Quests, QuestsWithString);
  JsonItems::Write(SerialQuests, SerialQuestsWithString);
}

bool KovrinQuestsData::parse() {
  // The result is kept in a variable so that the series are read even if a quest failed. With this
  // call on the left of `&&`, one bad quest would leave `SerialQuests` unread.
  const bool hasAllQuests = JsonItems::Read(QuestsWithString, Quests);
  return JsonItems::Read(SerialQuestsWithString, SerialQuests) && hasAllQuests;
}
