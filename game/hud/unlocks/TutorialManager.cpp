/*
 * Keeps the names of completed tutorials in a map and copies them to and from the player's data
 * record. Changes are made in the map first and then saved. When the record is replaced from
 * elsewhere, HoldSaves and ReInit make sure that it is read before the map is written again.
 */
#include "game/hud/unlocks/TutorialManager.h"

#include "engine/objects/Description.h"
#include "game/core/store/DataManager.h"

namespace {

constexpr char kRecord[] = "Tutorial";
constexpr float kLoadDelay = 1;
constexpr float kReloadDelay = 0.5f;

}  // namespace

void TutorialManager::Describe(Description<TutorialManager>& type) { type.Inject(&TutorialManager::_dataManager); }

void TutorialManager::OnCreated() {
  // The flag is static, so it could still be set from an earlier manager.
  isTutorialRunning = false;
  Provide(this);
}

bool TutorialManager::IsTutorialComplete(std::string_view tutorial) const {
  return _tutorialData.contains(std::string(tutorial));
}

void TutorialManager::CompleteTutorial(std::string_view tutorial) {
  if (IsTutorialComplete(tutorial)) return;
  // Only the presence of the name counts. The 1 isn't read here.
  _tutorialData[std::string(tutorial)] = 1;
  Save();
}

void TutorialManager::ResetTutorial(TutorialDataType type) {
  if (!IsTutorialComplete(type)) return;
  _tutorialData.erase(std::string(EnumName(type)));
  Save();
}

void TutorialManager::HoldSaves() {
  canSyncData = false;
  reload.Kill();
  // Another call within the half second starts the wait anew.
  reload = Tween::After(this, kReloadDelay, [this] { ReInit(); });
}

void TutorialManager::ReInit() {
  reload.Kill();
  LoadData();
  // Only after LoadData, or the old map could overwrite the new record.
  canSyncData = true;
}

bool TutorialManager::CanInitialize() { return _dataManager->IsReady(); }

Routine TutorialManager::InitializeManager() {
  co_await Seconds(kLoadDelay);
  LoadData();
  SetManagerReady();
}

void TutorialManager::LoadData() {
  // Without a record, the map stays as it is.
  if (const auto record = _dataManager->GetData<KovrinTutorialData>(kRecord)) _tutorialData = record->tutorialInfo;
}

// Always writes at once. Otherwise, after a crash, the player could claim a booster again that is already in the
// wallet.
void TutorialManager::SaveData(bool /*isImmediate*/) {
  const auto record = _dataManager->GetData<KovrinTutorialData>(kRecord);
  if (!record || record->tutorialInfo == _tutorialData) return;
  record->tutorialInfo = _tutorialData;
  _dataManager->SetData(kRecord, record, true);
}
