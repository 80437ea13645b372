#include "engine/files/Assets.h"
#include "engine/files/Preferences.h"
#include "game/core/json/Aes.h"
#include "game/core/json/JsonSupport.h"
#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/records/KovrinRandomLevelsData.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/records/KovrinUnlockData.h"
#include "game/core/store/MyDB.h"
#include "tests/game/core/store/StoreTest.h"

using testing::HasSubstr;

namespace {

constexpr char kEmptySave[] =
    R"({"Match3Results":{"mre":[],"mrt":0,"mrlw":0,"mrir":0},"Tutorial":{"tui":{}},"Unlock":{},)"
    R"("Quests":{"qst":{},"cqst":{},"sqst":{},"ie":0},"TimeEntry":{"ted":{},"ie":0}})";
constexpr char kOneQuest[] = R"({"Tutorial":{"tui":{"HammerTutorial":1}},"Quests":{"cqst":{"1":5}}})";

std::string Encrypted(std::string_view text) {
  const Json::Node cipher = Json::Parse(*Assets::Load<std::string>("settings/save"));
  return Aes::Encrypt(text, cipher["key"].Text(), cipher["vector"].Text()).value();
}

class RecordStore : public StoreTest {
 protected:
  void StartWith(std::string_view text) {
    MyDB::CheckFirstRun();
    Preferences::SetText(DBKeys::GameDataModelKey, text);
    Start();
  }
  static size_t Tutorials() { return Records().GetData<KovrinTutorialData>("Tutorial")->tutorialInfo.size(); }
  static std::string KeptAside() { return Preferences::GetText(KovrinLocalDataStorage::kUnreadableKey); }
};

TEST_F(RecordStore, AFirstRunWritesNothingUntilAChangeAsksForItAndThenInTheNextFrame) {
  EXPECT_FALSE(Records().IsReady());
  Start();
  EXPECT_EQ(Stored(), "");
  Records().SetData("RandomLevels", std::make_shared<KovrinRandomLevelsData>(std::vector{7}), true);
  Records().SetData("Unlock", std::make_shared<KovrinUnlockData>(std::vector{3}), true);
  Records().SetData("Nonsense", std::make_shared<KovrinUnlockData>());
  EXPECT_EQ(Stored(), "");
  Step();
  EXPECT_EQ(Stored(), kEmptySave);
  EXPECT_FALSE(Records().GetData<KovrinUnlockData>("Nonsense"));
  EXPECT_FALSE(Records().GetData<KovrinUnlockData>("Quests"));
}

TEST_F(RecordStore, ItemsAreWrittenAsTextsUnderTheirShortKeys) {
  KovrinQuestsData quests;
  quests.Quests["4"] = {4, 0, 1, 2, {{ExchangeTypeEnum::Score, 1, 50}}, {{9, 1, 0, {{"n", "3"}}}}};
  quests.SerialQuests["2"] = {2, 1, "a", 0, "b"};
  quests.QuestsWithString["stale"] = "{}";
  quests.CompletedQuests = {{"3", 6}, {"1", 6}};
  quests.serialize();
  EXPECT_THAT(quests.CompletedQuests, testing::ElementsAre(testing::Key("1"), testing::Key("3")));
  EXPECT_THAT(quests.QuestsWithString,
              testing::ElementsAre(
                  testing::Pair("4", R"({"id":4,"typ":0,"qtyp":1,"qstt":2,"qrw":[{"t":1,"st":1,"v":50}],)"
                                     R"("tsk":[{"tskId":9,"tstt":1,"isc":0,"tskc":[{"key":"n","val":"3"}]}]})")));
  EXPECT_EQ(quests.SerialQuestsWithString["2"], R"({"id":2,"ia":1,"at":"a","ie":0,"et":"b"})");
  EXPECT_EQ(Json::Write(KovrinTimeEntryInfoData("c", "k", 1800, 0, "d")),
            R"({"cn":"c","clk":"k","ds":1800.0,"is":0,"bd":"d"})");
  EXPECT_EQ(Json::Write(KovrinMatch3ResultData(1, 12, 3, "session", 7, 25)), R"({"isw":1,"rle":12,"rmo":3,"tmo":25})");
}

TEST_F(RecordStore, AnEncryptedSaveLoadsAndIsWrittenBackPlain) {
  StartWith(Encrypted(kOneQuest));
  EXPECT_EQ(Tutorials(), 1u);
  EXPECT_THAT(Stored(), HasSubstr(R"("cqst":{"1":5})"));
  EXPECT_EQ(KeptAside(), "");
}

TEST_F(RecordStore, WhatCannotBeReadCostsOnlyItselfAndTheTextIsKept) {
  const std::pair<const char*, size_t> cases[] = {
      {R"({"Quests":null,"Tutorial":{"tui":{"A":1}}})", 1},
      {R"({"Quests":7,"Tutorial":{"tui":{"A":1}}})", 1},
      {R"({"Match3Results":{"mre":["{","null",[]]},"Tutorial":{"tui":{"A":1}}})", 1},
      {R"({"Tutorial":{"tui":{"A":1}},"Que)", 0},
      {"bm90IGEgc2F2ZSBhdCBhbGw=", 0},
  };
  for (const auto& [text, tutorials] : cases) {
    SCOPED_TRACE(text);
    Restart();
    Preferences::DeleteAll();
    StartWith(text);
    Pause();
    EXPECT_EQ(Tutorials(), tutorials);
    EXPECT_TRUE(JsonSupport::Validate(Stored()));
    EXPECT_EQ(KeptAside(), text);
  }
}

TEST_F(RecordStore, ASecondDamageDoesNotReplaceTheFirstCopy) {
  StartWith("first");
  Restart();
  StartWith("second");
  EXPECT_EQ(KeptAside(), "first");
  EXPECT_EQ(Preferences::GetText(Concat(KovrinLocalDataStorage::kUnreadableKey, 2)), "second");
}

TEST_F(RecordStore, ManagersSaveBeforeTheStoreWritesOnPauseRestartAndQuit) {
  Start();
  Quests().completed["1"] = 5;
  Pause();
  EXPECT_THAT(Stored(), HasSubstr(R"("cqst":{"1":5})"));

  Quests().completed["2"] = 5;
  Container::Restart();
  Start();
  EXPECT_EQ(Quests().completed.size(), 2u);
  EXPECT_EQ(KovrinLocalDataStorage::Instance.Get(), Container::Process().Get<I_DataStorage>("Local"));

  Quests().completed["3"] = 5;
  StartAgain();
  EXPECT_EQ(Quests().completed.size(), 3u);
}

TEST_F(RecordStore, AManagerSavesNothingBeforeItIsReadyOrWhileItsSwitchIsOff) {
  StartWith(kOneQuest);
  Restart();
  Container::Process();
  Advance(0.2);
  Pause();
  Start();
  EXPECT_EQ(Quests().completed.size(), 1u);

  Quests().completed.clear();
  QuestKeeper::canSyncData = false;
  Pause();
  StartAgain();
  EXPECT_EQ(Quests().completed.size(), 1u);
  EXPECT_TRUE(QuestKeeper::canSyncData);
}

TEST_F(RecordStore, AfterADeletionNothingOfTheOldGameComesBack) {
  StartWith(kOneQuest);
  Timers().startTimeEntry(TimerClient::Create().Object(), "old", 600, false);
  Preferences::DeleteAll();
  Records().DeleteData();
  KovrinLocalDataStorage::Instance->InitEmpty({});
  Quests().SaveData(true);
  Step(2);
  Pause();
  Container::Restart();
  EXPECT_EQ(Stored(), "");

  Start();
  EXPECT_TRUE(Quests().completed.empty());
  EXPECT_EQ(MyDB::GetIntData(DBKeys::CoinStorage), 100);
  Pause();
  EXPECT_EQ(Stored(), kEmptySave);
}

TEST_F(RecordStore, ACloudCopyMustBeReadableAndJoinsWhatIsNotYetWritten) {
  Start();
  KovrinLocalDataStorage& storage = *KovrinLocalDataStorage::Instance;
  Quests().completed["9"] = 5;
  Quests().Save();
  EXPECT_FALSE(storage.SetEncryptedSavedModelString("<html>"));
  EXPECT_TRUE(storage.SetEncryptedSavedModelString(kOneQuest));
  EXPECT_FALSE(storage.SetEncryptedSavedModelString(kOneQuest));
  EXPECT_TRUE(storage.SetEncryptedSavedModelString(Encrypted(R"({"Quests":{"cqst":{"1":5,"2":5}}})")));
  Pause();
  EXPECT_THAT(Stored(), HasSubstr(R"("cqst":{"1":5,"2":5,"9":5})"));
}

}  // namespace
