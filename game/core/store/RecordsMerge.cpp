#include "game/core/store/RecordsMerge.h"

#include <algorithm>

#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "game/core/store/SavedTimers.h"
#include "game/core/time/SavedDate.h"
#include "game/core/time/Timestamp.h"

namespace {

using SavedTimer = KovrinTimeEntryInfoData;

// The states of a quest and of a task, from the first to the last. The numbers are from QuestStateTypeEnum and
// TaskStateEnum.
constexpr int kQuestStates[] = {0, 1, 2, 7, 5};
constexpr int kTaskStates[] = {0, 1, 4, 5, 2, 3};

template <size_t N>
int RankOf(const int (&states)[N], int state) {
  return int(std::ranges::find(states, state) - states);
}

// Returns true if the player has paid for the task or started its countdown.
bool IsBegun(const KovrinTaskItemData& task) { return RankOf(kTaskStates, task.TaskState) > 1; }

// Takes over each task that is further on the other device. Returns true if there is one.
bool MergeTasks(KovrinQuestItemData& own, const KovrinQuestItemData& theirs) {
  bool isFurther = false;
  for (const KovrinTaskItemData& task : theirs.Tasks) {
    const auto same = std::ranges::find(own.Tasks, task.TaskId, &KovrinTaskItemData::TaskId);
    if (same == own.Tasks.end() || RankOf(kTaskStates, task.TaskState) <= RankOf(kTaskStates, same->TaskState))
      continue;
    *same = task;
    isFurther = true;
  }
  if (RankOf(kQuestStates, theirs.QuestState) > RankOf(kQuestStates, own.QuestState)) {
    own.QuestState = theirs.QuestState;
  }
  return isFurther;
}

// A quest that is completed on one device is completed. A quest that only one device has begun goes on. Returns true if
// the other device has done tasks that this one hadn't done.
bool MergeQuests(KovrinQuestsData& own, const KovrinQuestsData& theirs) {
  bool hasNewTasks = false;
  for (const auto& [id, state] : theirs.CompletedQuests) {
    if (own.CompletedQuests.contains(id)) continue;
    own.CompletedQuests[id] = state;
    hasNewTasks = true;
  }
  for (const auto& [id, quest] : theirs.Quests) {
    if (own.CompletedQuests.contains(id)) continue;
    if (KovrinQuestItemData* const same = own.Quests.Find(id)) {
      hasNewTasks |= MergeTasks(*same, quest);
    } else {
      own.Quests[id] = quest;
      hasNewTasks |= std::ranges::any_of(quest.Tasks, IsBegun);
    }
  }
  for (const auto& [id, state] : own.CompletedQuests) own.Quests.erase(id);
  for (const auto& [id, series] : theirs.SerialQuests) {
    if (!own.SerialQuests.contains(id)) own.SerialQuests[id] = series;
  }
  return hasNewTasks;
}

bool MergeTutorials(KovrinTutorialData& own, const KovrinTutorialData& theirs) {
  const size_t known = own.tutorialInfo.size();
  for (const auto& [tutorial, done] : theirs.tutorialInfo) own.tutorialInfo[tutorial] = done;
  return own.tutorialInfo.size() > known;
}

const SavedTimer* SameTimer(const KovrinTimeEntryData& record, const SavedTimer& timer) {
  for (const auto& [key, each] : record.TimeEntryList) {
    if (each.ClientName == timer.ClientName && each.ClientObjectKey == timer.ClientObjectKey) return &each;
  }
  return nullptr;
}

bool IsTimedItem(const SavedTimer& timer) { return timer.ClientObjectKey.starts_with(SavedTimers::TimedItem); }

DateTime EndOf(const SavedTimer& timer) { return SavedDate::Read(timer.BeginDate).AddSeconds(timer.DurationSeconds); }

// Sets the later end of the two countdowns. If both devices have added time to a timed item since the last sync, both
// additions count.
void Prolong(SavedTimer& own, const SavedTimer& theirs, const KovrinTimeEntryData* common, DateTime now) {
  const DateTime begin = SavedDate::Read(own.BeginDate);
  DateTime end = std::max(EndOf(own), EndOf(theirs));
  if (common && IsTimedItem(own)) {
    const SavedTimer* const agreed = SameTimer(*common, own);
    const DateTime agreedEnd = std::max(agreed ? EndOf(*agreed) : now, now);
    if (EndOf(own) > agreedEnd && EndOf(theirs) > agreedEnd) end = EndOf(theirs) + (EndOf(own) - agreedEnd);
  }
  own.DurationSeconds = float((end - begin).TotalSeconds());
}

// Returns true if the other device has ended this countdown early since the last sync. The player has played the day's
// extra level there, or has paid to skip the wait.
bool HasEndedThere(const SavedTimer& own, const KovrinTimeEntryData& theirs, const KovrinTimeEntryData& common,
                   DateTime now) {
  if (own.ClientObjectKey == SavedTimers::LifeRefill || own.IsRepeating != 0 || IsTimedItem(own)) return false;
  const SavedTimer* const agreed = SameTimer(common, own);
  return agreed && EndOf(*agreed) >= EndOf(own) && EndOf(own) > now && !SameTimer(theirs, own);
}

// Returns true if the player has played the day's extra level: the wait for the next one is running, but the level
// isn't offered any more. Unlike HasEndedThere, this also works if each device has begun to offer the level by itself.
bool IsExtraLevelPlayed(const KovrinTimeEntryData& record, DateTime now) {
  const auto isRunning = [&](const char* key) {
    return std::ranges::any_of(record.TimeEntryList, [&](const auto& entry) {
      return entry.second.ClientObjectKey == key && EndOf(entry.second) > now;
    });
  };
  return isRunning(SavedTimers::ExtraLevelWait) && !isRunning(SavedTimers::ExtraLevel);
}

bool MergeTimers(KovrinTimeEntryData& own, const KovrinTimeEntryData& theirs, const KovrinTimeEntryData* common) {
  const DateTime now = Timestamp::GetServerDateTime();
  bool hasChanged = false;
  const bool isExtraLevelPlayed = IsExtraLevelPlayed(own, now) || IsExtraLevelPlayed(theirs, now);
  const auto isUsedUp = [&](const SavedTimer& timer) {
    return isExtraLevelPlayed && timer.ClientObjectKey == SavedTimers::ExtraLevel;
  };
  const auto timers = own.TimeEntryList;
  for (const auto& [key, timer] : timers) {
    if (!isUsedUp(timer) && (!common || !HasEndedThere(timer, theirs, *common, now))) continue;
    own.TimeEntryList.erase(key);
    hasChanged = true;
  }
  for (const auto& [key, timer] : theirs.TimeEntryList) {
    if (timer.ClientObjectKey == SavedTimers::LifeRefill || timer.IsRepeating != 0 || EndOf(timer) <= now) continue;
    if (isUsedUp(timer)) continue;
    if (const SavedTimer* const same = SameTimer(own, timer)) {
      const float before = same->DurationSeconds;
      Prolong(const_cast<SavedTimer&>(*same), timer, common, now);
      hasChanged |= same->DurationSeconds != before;
      continue;
    }
    // This device has ended the countdown since the last sync, so leave it out. A timed item comes back, because only a
    // wrong clock ends it early.
    const SavedTimer* const agreed = common ? SameTimer(*common, timer) : nullptr;
    if (agreed && EndOf(*agreed) >= EndOf(timer) && !IsTimedItem(timer)) continue;
    own.TimeEntryList[key] = timer;
    hasChanged = true;
  }
  return hasChanged;
}

}  // namespace

RecordsMerge::Outcome RecordsMerge::Merge(MySaveSystemDataModel& own, const MySaveSystemDataModel& theirs,
                                          const MySaveSystemDataModel* common) {
  Outcome outcome;
  const bool isTheirsAhead = theirs.Quests->CompletedQuests.size() > own.Quests->CompletedQuests.size();
  // Change a copy of the record. Code that still holds the old object can then see that it was replaced.
  const auto join = [&]<class T>(std::string_view keyword, std::shared_ptr<T>& record, auto change) {
    const auto joined = std::make_shared<T>(*record);
    if (!change(*joined)) return;
    record = joined;
    outcome.changed.push_back(keyword);
  };
  join("Quests", own.Quests,
       [&](KovrinQuestsData& quests) { return outcome.hasNewTasks = MergeQuests(quests, *theirs.Quests); });
  join("Tutorial", own.Tutorial,
       [&](KovrinTutorialData& tutorials) { return MergeTutorials(tutorials, *theirs.Tutorial); });
  join("TimeEntry", own.TimeEntry, [&](KovrinTimeEntryData& timers) {
    return MergeTimers(timers, *theirs.TimeEntry, common ? common->TimeEntry.get() : nullptr);
  });
  // The difficulty of the next levels depends on the latest results, so keep those of the device that has won last.
  join("Match3Results", own.Match3Results, [&](KovrinMatch3ResultsData& results) {
    const KovrinMatch3ResultsData& latest = *theirs.Match3Results;
    const bool isLater = std::pair(latest.lastWinTime, isTheirsAhead) > std::pair(results.lastWinTime, false);
    if (isLater) results = latest;
    return isLater;
  });
  return outcome;
}

bool RecordsMerge::HasLongerItems(const MySaveSystemDataModel& own, const MySaveSystemDataModel& others) {
  // Merging rounds the end of a countdown, so ignore one second.
  constexpr double kTolerance = 1;
  const DateTime now = Timestamp::GetServerDateTime();
  return std::ranges::any_of(own.TimeEntry->TimeEntryList, [&](const auto& entry) {
    const SavedTimer& timer = entry.second;
    if (!IsTimedItem(timer) || EndOf(timer) <= now) return false;
    const SavedTimer* const same = SameTimer(*others.TimeEntry, timer);
    return !same || EndOf(*same).AddSeconds(kTolerance) < EndOf(timer);
  });
}
