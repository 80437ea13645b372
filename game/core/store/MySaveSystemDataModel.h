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

// The saved game, with one record of each kind. `UpdateReward` and `RandomLevels` aren't written.
class MySaveSystemDataModel {
 public:
  static void Describe(Description<MySaveSystemDataModel>& type);

  MySaveSystemDataModel();

  void OnBeforeSerialize() {}
  // Calls parse() for every record. Returns false if an item couldn't be read and was left out.
  bool OnAfterDeserialize();

  // These two throw std::out_of_range if the keyword isn't in KovrinDataConstants::dataSyncKeywords.
  RecordPtr GetData(std::string_view keyword) const;
  // If the record has the wrong class for this keyword, null is stored instead. Throws std::invalid_argument if the
  // record is null.
  void SetData(std::string_view keyword, const RecordPtr& record);

  std::shared_ptr<KovrinMatch3ResultsData> Match3Results;
  std::shared_ptr<KovrinTutorialData> Tutorial;
  std::shared_ptr<KovrinUnlockData> Unlock;
  std::shared_ptr<KovrinUpdateRewardData> UpdateReward;
  std::shared_ptr<KovrinRandomLevelsData> RandomLevels;
  std::shared_ptr<KovrinQuestsData> Quests;
  std::shared_ptr<KovrinTimeEntryData> TimeEntry;
};

// The saved game with the id of its player. The game doesn't use this class.
class KovrinDataModel : public MySaveSystemDataModel {
 public:
  static void Describe(Description<KovrinDataModel>& type);

  std::string AppUserId;
};
