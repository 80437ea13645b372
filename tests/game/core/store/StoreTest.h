#pragma once

#include <gmock/gmock.h>

#include "engine/inject/Container.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/time/MyTimeManager.h"
#include "tests/support/EngineTest.h"

// Owns the record "Quests", like a manager of the game: it has a state of its own, and writes this into the record when
// it saves.
class QuestKeeper final : public InjectedBaseManager<QuestKeeper> {
 public:
  static void Describe(Description<QuestKeeper>& type) { type.Inject(&QuestKeeper::records); }

  bool CanInitialize() override { return records->IsReady(); }
  Routine InitializeManager() override;
  void LoadData() override;
  void SaveData(bool isImmediate) override;
  void OnRecordsReplaced() override { LoadData(); }

  OrderedMap<std::string, int> completed;

 private:
  Ref<DataManager> records;
};

class TimerClient final : public Component, public I_TimeRegister {
 public:
  using Call = std::pair<std::string, int>;

  static TimerClient& Create(std::string_view name = "Client");
  void onTimeFinish(const std::string& key, int callTimes) override { calls.emplace_back(key, callTimes); }

  std::vector<Call> calls;
};

// Runs the record store with MyTimeManager and a QuestKeeper. The store is bound last, which is the worst order for
// saving.
class StoreTest : public EngineTest {
 protected:
  StoreTest();

  // Creates the record store, MyTimeManager and the QuestKeeper, and waits until they are ready.
  void Start();
  void Pause(double seconds = 0);
  // Ends the game properly, and starts it again `seconds` later.
  void StartAgain(double seconds = 0);

  static DataManager& Records() { return *Container::Process().Get<DataManager>(); }
  static MyTimeManager& Timers() { return *Container::Process().Get<MyTimeManager>(); }
  static QuestKeeper& Quests() { return *Container::Process().Get<QuestKeeper>(); }
  static std::string Stored();
};
