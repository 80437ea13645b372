/*
 * Keeps the game's save in memory and passes it to the active wrapper for loading, writing and
 * deleting. Initialise fills the shared state, MarkAsSaveIsRequired flags a change, and Save
 * writes if that flag is set or the caller forces it. Record lookups go through the same state, so
 * Initialise must come first: without a save, Find logs an error and returns null.
 */
#include "game/minigames/kit/save/SaveController.h"

#include <optional>

#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/TypeInfo.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/save/BaseSaveWrapper.h"
#include "game/minigames/kit/save/GlobalSave.h"
#include "game/minigames/kit/tween/Tween.h"

namespace tilematch {

namespace {

struct SaveState {
  std::optional<GlobalSave> globalSave;
  bool isSaveRequired = false;
};
PerApp<SaveState> saveState;

// The first attempt comes after a full SAVE_DELAY, not at once. Passing false makes a round
// without marked changes write nothing.
Routine AutoSave() {
  while (true) {
    co_await Seconds(SaveController::SAVE_DELAY);
    SaveController::Save(false);
  }
}

}  // namespace

void SaveController::Initialise(bool useAutoSave, bool clearSave, float overrideTime) {
  const float time = overrideTime == -1 ? float(Clock::Now()) : overrideTime;
  // A clear save replaces one that is already loaded. Without this flag, a loaded save is kept,
  // the file isn't read again and OnSaveLoaded isn't raised.
  if (clearSave) {
    saveState->globalSave.emplace().Initialise(time);
    Log::Info("[Save Controller]: Created clear save!");
  } else if (!IsSaveLoaded()) {
    saveState->globalSave.emplace(BaseSaveWrapper::ActiveWrapper().Load(SAVE_FILE_NAME)).Initialise(time);
    Log::Info("[Save Controller]: Save is loaded!");
    OnSaveLoaded.Raise();
  }
  if (useAutoSave) Tween::InvokeCoroutine(AutoSave());
}

void SaveController::Save(bool forceSave) {
  if (!IsSaveLoaded() || !(forceSave || saveState->isSaveRequired)) return;
  GetGlobalSave()->Flush();
  BaseSaveWrapper& wrapper = BaseSaveWrapper::ActiveWrapper();
  if (wrapper.UseThreads()) {
    wrapper.SaveInBackground(*GetGlobalSave(), SAVE_FILE_NAME);
  } else {
    wrapper.Save(*GetGlobalSave(), SAVE_FILE_NAME);
  }
  Log::Info("[Save Controller]: Game is saved!");
  saveState->isSaveRequired = false;
}

void SaveController::SaveBeforeQuit() {
  // The change flag isn't checked here, so changes that nobody marked are written too.
  if (!IsSaveLoaded()) return;
  GetGlobalSave()->Flush();
  BaseSaveWrapper::ActiveWrapper().Save(*GetGlobalSave(), SAVE_FILE_NAME);
}

void SaveController::MarkAsSaveIsRequired() { saveState->isSaveRequired = true; }

void SaveController::UpdateTime(float time) {
  if (IsSaveLoaded()) GetGlobalSave()->Time = time;
}

void SaveController::DeleteSaveFile() {
  BaseSaveWrapper::ActiveWrapper().Delete(SAVE_FILE_NAME);
  // The new empty save starts unmarked, so the next unforced Save doesn't bring the deleted file
  // back.
  saveState->isSaveRequired = false;
  // The tile-match game may be running. It still needs a save until the game restarts.
  if (IsSaveLoaded()) Initialise(false, true);
}

GlobalSave* SaveController::GetGlobalSave() { return saveState->globalSave ? &*saveState->globalSave : nullptr; }

std::shared_ptr<ISaveObject> SaveController::Find(int hash, std::shared_ptr<ISaveObject> fresh, const ValueType& type) {
  if (IsSaveLoaded()) return GetGlobalSave()->GetSaveObject(hash, std::move(fresh), type);
  Log::Error("Save controller has not been initialized");
  return nullptr;
}

}  // namespace tilematch
