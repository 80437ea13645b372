#include "tests/game/core/store/StoreTest.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/MyDB.h"

class StoreTestInstaller final : public Installer {
 public:
  void Install(Container& container) override {
    MyDB::CheckFirstRun();
    container.Bind<QuestKeeper>().AtStart();
    container.Bind<MyTimeManager>().AtStart();
    container.Bind<DataManager>().AtStart();
    container.Bind<I_DataStorage>("Local").To<KovrinLocalDataStorage>();
  }
};

REGISTER(StoreTestInstaller);

Routine QuestKeeper::InitializeManager() {
  co_await Seconds(0.5);
  LoadData();
  SetManagerReady();
}

void QuestKeeper::LoadData() { completed = records->GetData<KovrinQuestsData>("Quests")->CompletedQuests; }

void QuestKeeper::SaveData(bool isImmediate) {
  const auto record = records->GetData<KovrinQuestsData>("Quests");
  record->CompletedQuests = completed;
  records->SetData("Quests", record, isImmediate);
}

TimerClient& TimerClient::Create(std::string_view name) {
  GameObject& object = GameObject::Create(name);
  object.KeepAcrossScenes();
  return object.Add<TimerClient>();
}

StoreTest::StoreTest() { setup.installer = "StoreTestInstaller"; }

void StoreTest::Start() {
  Container::Process();
  Advance(1.1);
  ASSERT_TRUE(Timers().IsReady() && Quests().IsReady());
}

void StoreTest::Pause(double seconds) {
  app->SetInBackground(true);
  app->Step(seconds);
  app->SetInBackground(false);
}

void StoreTest::StartAgain(double seconds) {
  setup.startUtc = Clock::Utc().AddSeconds(seconds);
  Restart();
  Start();
}

std::string StoreTest::Stored() { return MyDB::GetStringData(DBKeys::GameDataModelKey); }
