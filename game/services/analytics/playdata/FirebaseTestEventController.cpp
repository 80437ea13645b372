/*
 * Takes play data from the level, ad, reward and area collectors, and hands it over as batches of
 * JSON texts by key. The ad, reward and area collectors load their stored data when the component
 * is created, so data from an earlier run can join a later batch. If writing isn't available,
 * stored batches wait for a later call.
 */
#include "game/services/analytics/playdata/FirebaseTestEventController.h"

#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/analytics/playdata/FirebaseTestDocFormats.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/TestDocEntryAreaDoc.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"

REGISTER(FirebaseTestEventController);

bool RewardsDataCollect::IsModuleFunctional() {
  return ModuleFunctional && FirebaseTestEventController::IsServerWriteAvailable();
}

void FirebaseTestEventController::OnCreated() {
  // Returning here keeps a duplicate from loading the collectors again, which would replace the
  // entries they hold in memory.
  if (Instance) return Object().Destroy();
  Instance = this;
  WatchAdsDataCollect::InitOfflineSavedData();
  GameEventsDataCollect::InitOfflineSavedData();
  TestDocEntryAreaDoc::InitOfflineSavedData();
  // Drops the level's record from memory. After a restart the local store may be empty, or belong to another player.
  FirebaseTestDocFormats::DeleteAllOfflineSavedData({});
}

bool FirebaseTestEventController::IsServerWriteAvailable() {
  return SPrefs::HasKey(DBKeys::UserUniqueIDForDataSave) && !InternetChecker::IsInternetOff();
}

void FirebaseTestEventController::WriteOnFirebaseServer(const PlayDataBatch& Data, TestDocDataWriteType DataType) {
  if (Data.empty()) return;
  DebugClass::DebugNormalMessage("FirebaseTestEventController WriteSinlgeLevel ", EnumName(DataType));
  FirebaseEventsDocWrite::WriteOtherStringsDBToFirebaseDB(SPrefs::GetString(DBKeys::UserUniqueIDForDataSave), Data,
                                                          DataType);
}

void FirebaseTestEventController::WriteLevelData() {
  // Checked before the batch is built, because building it drops the current record from memory.
  if (!IsServerWriteAvailable()) return;
  const PlayDataBatch levels = FirebaseTestDocFormats::GetDocDataToWriteOnFirebase();
  if (levels.empty()) return;
  WriteOnFirebaseServer(levels, TestDocDataWriteType::LevelDataWrite);
  FirebaseTestDocFormats::DeleteAllOfflineSavedData(levels);
}

void FirebaseTestEventController::WriteGameWatchAdsData() {
  // The snapshot comes first, so it is also taken without a network.
  if (!WatchAdsDataCollect::TakeSnapshot() || !IsServerWriteAvailable()) return;
  WriteOnFirebaseServer(WatchAdsDataCollect::Snapshots(), TestDocDataWriteType::AdsDataWrite);
  WatchAdsDataCollect::ForgetHandedOver();
}

void FirebaseTestEventController::WriteEventRewardData() {
  DebugClass::DebugNormalMessage(
      "FirebaseTestEventController  WriteEventRewardData called , IsServerWriteAvailable : ", IsServerWriteAvailable(),
      " , GameEventsDataCollect.HasData : ", GameEventsDataCollect::HasData(), " ");
  // Stores the present entries before the check, so that they can outlast DeleteData below when
  // there is no network.
  const PlayDataBatch batches = GameEventsDataCollect::SaveDataToDictionary();
  // Batches of earlier levels also wait here as long as there are no present entries.
  if (IsServerWriteAvailable() && GameEventsDataCollect::HasData()) {
    DebugClass::DebugNormalMessage("FirebaseTestEventController WriteEventRewardData Data ", batches.size());
    WriteOnFirebaseServer(batches, TestDocDataWriteType::RewardDataWrite);
    GameEventsDataCollect::DeleteAllData();
  }
  GameEventsDataCollect::DeleteData();
}

void FirebaseTestEventController::WriteAreaData(int areaNo) {
  // Totals and date must be filled in before either branch turns the document into JSON.
  TestDocEntryAreaDoc::FinalFieldEntry();
  if (IsServerWriteAvailable()) {
    WriteOnFirebaseServer(TestDocEntryAreaDoc::GetDocDataToWriteOnFirebase(areaNo),
                          TestDocDataWriteType::AreaDataWrite);
    TestDocEntryAreaDoc::DeleteOfflineDict();
  } else {
    TestDocEntryAreaDoc::SaveToOfflineDict(areaNo);
  }
  // Comes last, because both branches still read the finished document.
  TestDocEntryAreaDoc::Reset();
}
