#pragma once

#include <gmock/gmock.h>

#include "engine/inject/Container.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/time/MyTimeManager.h"
#include "tests/support/EngineTest.h"

// Owns "Quests" as a manager of the game would: it keeps its own state, and writes that into the record when it saves.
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

// The record store with MyTimeManager and a QuestKeeper, bound in the order that is worst for saving: the store last.
class StoreTest : public EngineTest {
 protected:
  StoreTest();

  // Until all three are ready.
  void Start();
  void Pause(double seconds = 0);
  // Quits properly, and starts again so much later.
  void StartAgain(double seconds = 0);

  static DataManager& Records() { return *Container::Process().Get<DataManager>(); }
  static MyTimeManager& Timers() { return *Container::Process().Get<MyTimeManager>(); }
  static QuestKeeper& Quests() { return *Container::Process().Get<QuestKeeper>(); }
  static std::string Stored();
};
