#pragma once

#include <optional>

#include "engine/objects/Ordered.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/core/time/ActiveTimeEntryLogList.h"
#include "game/core/time/I_TimeRegister.h"
#include "game/core/time/MyActiveTimeEntry.h"

class DataManager;
struct ClockLeap;

// Whose countdowns are meant: an object, or for look-ups its name alone. Objects of one name share their countdowns.
struct TimeClient {
  TimeClient(GameObject* object);
  TimeClient(GameObject& object) : TimeClient(&object) {}
  TimeClient(std::string name) : name(std::move(name)) {}
  TimeClient(const char* name) : name(name) {}

  std::string name;
  // The object's component that is called back. Without one nothing can be started or attached.
  Ref<I_TimeRegister> listener;
};

// Named countdowns that run on while the game is paused or closed. Each has a saved log, and while its client is
// attached also a running entry. After a restart, or after the client was destroyed, only the log is there: the client
// attaches it again, and hears inside that call if the time ran out meanwhile. Use it only once it is ready.
//
//   time->startTimeEntry(Object(), "LifeUpdateTime", 1800, false);      time->reboundAllUnboundedTimeEntries(Object());
class MyTimeManager final : public InjectedBaseManager<MyTimeManager> {
 public:
  using EntryPtr = std::shared_ptr<MyActiveTimeEntry>;
  using LogPtr = ActiveTimeEntryLogList::LogPtr;

  // All countdowns have followed a leap of the clock, and go on after this.
  static inline Event<> OnCountdownsShifted;

  static void Describe(Description<MyTimeManager>& type);
  // The stored integer "TimeScale" lets developers run all entries so many times faster; this is 1 divided by it.
  static float GetCheatTimeScale();

  // Gives the subscribe key. A second start under one key makes a second entry, and look-ups find the older.
  std::optional<std::string> startTimeEntry(const TimeClient& client, std::string_view key, float durationSeconds,
                                            bool isRepeating);

  bool activeEntryExists(std::string_view subscribeKey) { return getActiveEntry(subscribeKey) != nullptr; }
  bool activeEntryExists(const TimeClient& client, std::string_view key) {
    return getActiveEntry(client, key) != nullptr;
  }
  EntryPtr getActiveEntry(std::string_view subscribeKey);
  EntryPtr getActiveEntry(const TimeClient& client, std::string_view key);

  bool activeEntryLogExists(std::string_view subscribeKey) const;
  bool activeEntryLogExists(const TimeClient& client, std::string_view key) const;
  LogPtr getActiveEntryLog(const TimeClient& client, std::string_view key);
  // False without a log.
  bool IsEntryCompleted(const TimeClient& client, std::string_view key);
  std::vector<std::string> getClientObjectKeys(const TimeClient& client) const;
  std::vector<std::string> getClientUnboundedObjectsKeys(const TimeClient& client);

  // False when there is no log, or a running entry drives it already.
  bool reboundTimeEntry(const TimeClient& client, std::string_view key);
  bool reboundTimeEntry(EntryPtr entry);
  void reboundAllTimeEntries(const TimeClient& client);
  void reboundAllUnboundedTimeEntries(const TimeClient& client);
  // Change the log and attach it, or without one start anew. Delete or freeze a running entry first. A zero
  // `beginDate` keeps that of the log.
  void updateAndReboundTimeEntry(const TimeClient& client, std::string_view key, DateTime endDate,
                                 DateTime beginDate = {});
  void updateAndReboundTimeEntry(const TimeClient& client, std::string_view key, float durationSeconds,
                                 bool isRepeating);

  // For what must not be waited for: a countdown that was started while the clock was ahead would last until then. It
  // begins anew.
  void BeginAnewIfFromFuture(const TimeClient& client, std::string_view key);

  // All of these end the entry without a callback. By subscribe key, deleteTimeEntry takes running entries only.
  bool deleteTimeEntry(std::string_view subscribeKey);
  bool deleteTimeEntry(const TimeClient& client, std::string_view key);
  bool deleteTimeEntryLog(std::string_view subscribeKey);
  bool deleteTimeEntryLog(const TimeClient& client, std::string_view key);
  // Keeps the log, whose time runs on.
  void unboundAndFreezeTimeEntry(const EntryPtr& entry);
  // Reckons all waits anew from the clock.
  void restartAllActiveEntries();

  bool IsUseAssetLoader() const override { return false; }
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void OnPause(bool paused) override;
  void SaveData(bool isImmediate) override;
  void LoadData() override;
  void OnRecordsReplaced() override;

 private:
  std::string NewSubscribeKey();
  std::vector<EntryPtr> RunningEntries() const;
  void Drop(std::string_view subscribeKey);
  void Freeze(EntryPtr entry);
  void FreezeOrphans();
  void Follow(const ClockLeap& leap);
  void SuspendAll();
  void ResumeAll();

  bool Attach(MyActiveEntryLog& log, Callback<const std::string&, int> onComplete);
  void syncAndStartActiveEntry(const EntryPtr& entry);
  void CatchUpRepeating(const EntryPtr& entry);
  void SetBegin(MyActiveTimeEntry& entry, DateTime begin);
  void Finish(const EntryPtr& entry);
  Routine WaitForEnd(EntryPtr entry);

  Ref<DataManager> _dataManager;
  OrderedMap<std::string, EntryPtr> _activeEntries;
  ActiveTimeEntryLogList _activeEntryLogContainer;
  uint64_t keysMade = 0;
};
