#pragma once

#include <string_view>

#include "game/core/records/SerializableData.h"

struct KovrinMatch3ResultsData;
struct KovrinQuestsData;
struct KovrinRandomLevelsData;
struct KovrinTimeEntryData;
struct KovrinTutorialData;
struct KovrinUnlockData;
struct KovrinUpdateRewardData;

// The save: one record of each kind. UpdateReward and RandomLevels are not written.
class MySaveSystemDataModel {
 public:
  static void Describe(Description<MySaveSystemDataModel>& type);

  MySaveSystemDataModel();

  void OnBeforeSerialize() {}
  // Parses every record. False when an item had to be left out.
  bool OnAfterDeserialize();

  // GetData and SetData throw for a keyword that is not one of KovrinDataConstants::dataSyncKeywords.
  RecordPtr GetData(std::string_view keyword) const;
  // A record of another class leaves none there; none itself throws.
  void SetData(std::string_view keyword, const RecordPtr& record);

  std::shared_ptr<KovrinMatch3ResultsData> Match3Results;
  std::shared_ptr<KovrinTutorialData> Tutorial;
  std::shared_ptr<KovrinUnlockData> Unlock;
  std::shared_ptr<KovrinUpdateRewardData> UpdateReward;
  std::shared_ptr<KovrinRandomLevelsData> RandomLevels;
  std::shared_ptr<KovrinQuestsData> Quests;
  std::shared_ptr<KovrinTimeEntryData> TimeEntry;
};

// The saved records with their owner in front. The record store does not use this.
class KovrinDataModel : public MySaveSystemDataModel {
 public:
  static void Describe(Description<KovrinDataModel>& type);

  std::string AppUserId;
};
