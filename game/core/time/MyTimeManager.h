#pragma once

#include <optional>

#include "engine/objects/Ordered.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/core/time/ActiveTimeEntryLogList.h"
#include "game/core/time/I_TimeRegister.h"
#include "game/core/time/MyActiveTimeEntry.h"

class DataManager;
struct ClockLeap;

// The client to which a countdown belongs: a game object. To look up countdowns, its name is enough. Objects with the
// same name share their countdowns.
struct TimeClient {
  TimeClient(GameObject* object);
  TimeClient(GameObject& object) : TimeClient(&object) {}
  TimeClient(std::string name) : name(std::move(name)) {}
  TimeClient(const char* name) : name(name) {}

  std::string name;
  // The object's component that is called when a countdown ends. Without it, the client can't start or attach
  // countdowns.
  Ref<I_TimeRegister> listener;
};

// Named countdowns that go on while the game is paused or closed. A component starts them, and is called when they end.
// After a restart, or if the component was destroyed, only the saved part of a countdown (its log) is left. The new
// component must then attach it again with one of the "rebound" functions. If the time is over by then, that function
// calls back before it returns. Use MyTimeManager only once it is ready.
//
//   time->startTimeEntry(Object(), "LifeUpdateTime", 1800, false);      time->reboundAllUnboundedTimeEntries(Object());
class MyTimeManager final : public InjectedBaseManager<MyTimeManager> {
 public:
  using EntryPtr = std::shared_ptr<MyActiveTimeEntry>;
  using LogPtr = ActiveTimeEntryLogList::LogPtr;

  // Raised when the game's clock was corrected. All countdowns have been shifted by then, and go on afterwards.
  static inline Event<> OnCountdownsShifted;

  static void Describe(Description<MyTimeManager>& type);
  // Returns 1 divided by the stored integer "TimeScale". For developers: with 60, all countdowns run 60 times as fast.
  static float GetCheatTimeScale();

  // Starts a countdown and returns its subscribe key, a unique id. If a second one is started with the same `key`,
  // look-ups with this key find the older one.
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
  // Returns true if the countdown's time is over. Returns false if there is no such countdown.
  bool IsEntryCompleted(const TimeClient& client, std::string_view key);
  std::vector<std::string> getClientObjectKeys(const TimeClient& client) const;
  std::vector<std::string> getClientUnboundedObjectsKeys(const TimeClient& client);

  // These two attach a saved countdown again, so that it runs and calls back. They return false if there is none, or if
  // it is running already.
  bool reboundTimeEntry(const TimeClient& client, std::string_view key);
  bool reboundTimeEntry(EntryPtr entry);
  void reboundAllTimeEntries(const TimeClient& client);
  void reboundAllUnboundedTimeEntries(const TimeClient& client);
  // These two change a saved countdown and attach it again. If there is none, they start a new one. If the countdown is
  // running, delete it or call unboundAndFreezeTimeEntry first. Without `beginDate`, it keeps its beginning.
  void updateAndReboundTimeEntry(const TimeClient& client, std::string_view key, DateTime endDate,
                                 DateTime beginDate = {});
  void updateAndReboundTimeEntry(const TimeClient& client, std::string_view key, float durationSeconds,
                                 bool isRepeating);

  // If a countdown was started while the clock was ahead, the player would have to wait too long. This starts it again
  // from now.
  void BeginAnewIfFromFuture(const TimeClient& client, std::string_view key);

  // These four end a countdown without calling back. deleteTimeEntry with a subscribe key finds only running
  // countdowns.
  bool deleteTimeEntry(std::string_view subscribeKey);
  bool deleteTimeEntry(const TimeClient& client, std::string_view key);
  bool deleteTimeEntryLog(std::string_view subscribeKey);
  bool deleteTimeEntryLog(const TimeClient& client, std::string_view key);
  // Detaches a running countdown, so that it doesn't call back any more. Its saved part stays, and its time runs on. To
  // attach it again, use one of the "rebound" functions.
  void unboundAndFreezeTimeEntry(const EntryPtr& entry);
  // Computes all waiting times again, from the present time.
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
