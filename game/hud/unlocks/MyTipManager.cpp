/*
 * Decides whether the player may play a tip level, and keeps that level's number. CheckState works
 * out the state from the player's level, the two countdowns and the tutorial. TipLevelActivated
 * starts both countdowns, TipLevelStarted ends the window early, and onTimeFinish handles the
 * window's end. Listeners learn of these steps through TipLevelActivationSignal.
 */
#include "game/hud/unlocks/MyTipManager.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SavedTimers.h"
#include "game/core/time/MyTimeManager.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(MyTipManager);

namespace {

constexpr char kLevelKey[] = "TipLevel";
constexpr const char* kWindowTimer = SavedTimers::ExtraLevel;
constexpr const char* kCooldownTimer = SavedTimers::ExtraLevelWait;
constexpr int kUsualUnlockLevel = 17;
constexpr int kUsualMaxLevel = 30;
constexpr float kUsualSeconds = 86400;

}  // namespace

void MyTipManager::Describe(Description<MyTipManager>& type) {
  type.Inject(&MyTipManager::_timeManager)
      .Inject(&MyTipManager::_mockScoreManager)
      .Inject(&MyTipManager::_configurationManager)
      .Inject(&MyTipManager::_match3ResultTracker)
      .Inject(&MyTipManager::_tutorialManager)
      .Inject(&MyTipManager::_dataManager)
      .Inject(&MyTipManager::_signalBus)
      .Call("TipLevelActivated", &MyTipManager::TipLevelActivated)
      .Call("DeleteTimeKeys", &MyTipManager::DeleteTimeKeys);
}

// Clamped on reading too, because the maximum may have been lowered since the level was saved: a
// stored 28 with a maximum of 20 gives 8.
int MyTipManager::GetTipLevel() const { return ClampLevel(MyDB::GetIntData(kLevelKey)); }

void MyTipManager::SetTipLevel(int level) { MyDB::SETDATA(kLevelKey, ClampLevel(level)); }

int MyTipManager::ClampLevel(int level) const {
  if (level < 1) return 1;
  // _maxTipLevel is 0 until InitializeManager has read it. Until then there is no upper limit, and
  // the test keeps the remainder from dividing by zero.
  return _maxTipLevel != 0 && level > _maxTipLevel ? level % _maxTipLevel : level;
}

void MyTipManager::CheckState() {
  using enum TipStateEnum;
  // The order of the tests matters. After activation both countdowns run, so the window must be
  // tested before the cooldown, or the state would be Cooldown while the level can still be
  // started.
  if (_mockScoreManager->GetLevel() <
      _configurationManager->GetIntConfiguration("UnlockLevel.TipLevels", kUsualUnlockLevel)) {
    State = NotAvailable;
  } else if (HasTimer(kWindowTimer)) {
    State = Active;
  } else if (HasTimer(kCooldownTimer)) {
    State = Cooldown;
  } else {
    State = _tutorialManager->IsTutorialComplete(TutorialDataType::TipLevel) ? WaitingActivation : Tutorial;
  }
}

void MyTipManager::TipLevelActivated() {
  // From now on CheckState gives WaitingActivation instead of Tutorial when no countdown is
  // running.
  _tutorialManager->CompleteTutorial(TutorialDataType::TipLevel);
  State = TipStateEnum::Active;
  const float seconds = _configurationManager->GetFloatConfiguration("TipLevelDuration", kUsualSeconds);
  // Start the cooldown first. Both countdowns end at the same time, in the order of their start. When the second one
  // ends and calls CheckState, the cooldown must be gone already.
  for (const char* const key : {kCooldownTimer, kWindowTimer}) {
    DeleteTimer(key);
    _timeManager->startTimeEntry(Object(), key, seconds, false);
  }
  _signalBus->Fire(TipLevelActivationSignal{true});
}

void MyTipManager::TipLevelStarted() {
  State = TipStateEnum::Cooldown;
  IsCurrentLevelTip = true;
  // Only the window ends here. The cooldown keeps running, so a later CheckState agrees with the
  // state set above.
  DeleteTimer(kWindowTimer);
  _timeManager->SaveData(true);
  _signalBus->Fire(TipLevelActivationSignal{false});
}

float MyTipManager::GetRemainingTime() const { return SecondsLeft(kWindowTimer); }

float MyTipManager::GetCooldownTime() const { return SecondsLeft(kCooldownTimer); }

void MyTipManager::DeleteTimeKeys() {
  DeleteTimer(kWindowTimer);
  DeleteTimer(kCooldownTimer);
  // Does what the end of the window would do, so that the state and the listeners follow the
  // deletion.
  onTimeFinish(kWindowTimer, 1);
}

void MyTipManager::onTimeFinish(const std::string& subscribeKey, int /*callTimes*/) {
  if (subscribeKey != kWindowTimer) return;
  CheckState();
  _signalBus->Fire(TipLevelActivationSignal{false});
}

bool MyTipManager::CanInitialize() {
  // InitializeManager calls CheckState, which reads the level, the configuration, the countdowns
  // and the tutorial, so their managers must be ready first.
  return _timeManager->IsReady() && _mockScoreManager->IsReady() && _configurationManager->IsReady() &&
         _match3ResultTracker->IsReady() && _tutorialManager->IsReady() && _dataManager->IsReady();
}

Routine MyTipManager::InitializeManager() {
  for (const char* const key : {kCooldownTimer, kWindowTimer}) _timeManager->BeginAnewIfFromFuture(Object(), key);
  _timeManager->reboundAllUnboundedTimeEntries(Object());
  // Reads the countdowns, so it must come after the calls above that prepare them.
  CheckState();
  _maxTipLevel = _configurationManager->GetIntConfiguration("MaxTipLevel", kUsualMaxLevel);
  SetManagerReady();
  // The player may have played today's tip level on another device. Wait a frame before checking, so that MyTimeManager
  // has read the new records.
  DataManager::OnRecordsReplaced.Add(this,
                                     [this] { Tween::After(this, 0, [this] { onTimeFinish(kWindowTimer, 1); }); });
  co_return;
}

bool MyTipManager::HasTimer(std::string_view key) const { return _timeManager->activeEntryLogExists(Object(), key); }

void MyTipManager::DeleteTimer(std::string_view key) {
  if (HasTimer(key)) _timeManager->deleteTimeEntryLog(Object(), key);
}

float MyTipManager::SecondsLeft(std::string_view key) const {
  const auto entry = _timeManager->getActiveEntry(Object(), key);
  // A countdown that is overdue but still has its entry would give a negative number.
  return entry ? std::max(entry->GetSecondsToFinish(), 0.0f) : 0;
}
