#include "game/liveops/dailytasks/DailyTaskSO.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"

namespace DailyTaskSO {

void MultiDailyTask::Describe(Description<MultiDailyTask>& type) {
  type.Field("taskType", &MultiDailyTask::taskType).Field("TargetValue", &MultiDailyTask::TargetValue);
}

void AchievementTaskData::Describe(Description<AchievementTaskData>& type) {
  type.Field("TaskID", &AchievementTaskData::TaskID)
      .Field("TaskRewards", &AchievementTaskData::TaskRewards)
      .Field("MultiTaskType", &AchievementTaskData::MultiTaskType);
}

std::string AchievementTaskData::KeyOf(const MultiDailyTask& subTask) const {
  return Concat(DBKeys::DailyTaskPrefix, TaskID, EnumName(subTask.taskType));
}

bool AchievementTaskData::HasMark(std::string_view mark) const {
  return !MultiTaskType.empty() && SPrefs::HasKey(Concat(KeyOf(MultiTaskType.front()), mark));
}

void AchievementTaskData::Mark(std::string_view mark) const {
  DeleteKeys();
  for (const MultiDailyTask& subTask : MultiTaskType) SPrefs::SetString(Concat(KeyOf(subTask), mark), mark);
}

void AchievementTaskData::DeleteKeys() const {
  for (const MultiDailyTask& subTask : MultiTaskType) {
    for (const char* const suffix : {"", Completed, Claimed}) SPrefs::DeleteKey(KeyOf(subTask) + suffix);
  }
}

}  // namespace DailyTaskSO

void DailyTaskTemplate::Describe(Description<DailyTaskTemplate>& type) {
  type.Field("group", &DailyTaskTemplate::group)
      .Field("name", &DailyTaskTemplate::name)
      .Field("description", &DailyTaskTemplate::description)
      .Field("icon", &DailyTaskTemplate::icon)
      .Field("TaskData", &DailyTaskTemplate::TaskData);
}
