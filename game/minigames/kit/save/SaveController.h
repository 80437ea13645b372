#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Event.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/save/GlobalSave.h"

struct ValueType;

namespace tilematch {

// The tile-match game's own save file, which holds named records. It is read once in a process. After you change a
// record, call MarkAsSaveIsRequired. If the change belongs to a payment, call Save(true) instead.
class SaveController {
 public:
  static constexpr char SAVE_FILE_NAME[] = "save";
  static constexpr float SAVE_DELAY = 30;
  static inline Event<> OnSaveLoaded;

  // If `overrideTime` is -1, the engine's time is used.
  static void Initialise(bool useAutoSave, bool clearSave = false, float overrideTime = -1);

  // These two return a record of the save. All callers get the same object. Before Initialise, they return null.
  template <class T>
  static std::shared_ptr<T> GetSaveObject(int hash) {
    return std::dynamic_pointer_cast<T>(Find(hash, std::make_shared<T>(), ValueTypeOf<T>()));
  }
  template <class T>
  static std::shared_ptr<T> GetSaveObject(std::string_view uniqueName) {
    return GetSaveObject<T>(StableHash(uniqueName));
  }

  // Writes the save on a worker thread. Does nothing if no change was marked, unless `forceSave` is set.
  static void Save(bool forceSave);
  // Writes the save before it returns. A worker thread would be too late, because the process is about to end.
  static void SaveBeforeQuit();
  static void MarkAsSaveIsRequired();
  static void UpdateTime(float time);
  // Called when the player's data on this device is wiped.
  static void DeleteSaveFile();

  static GlobalSave* GetGlobalSave();
  static bool IsSaveLoaded() { return GetGlobalSave() != nullptr; }
  static float GameTime() { return IsSaveLoaded() ? GetGlobalSave()->gameTime : 0; }
  static int64_t LastExitTime() { return IsSaveLoaded() ? GetGlobalSave()->lastExitTime : 0; }

 private:
  static std::shared_ptr<ISaveObject> Find(int hash, std::shared_ptr<ISaveObject> fresh, const ValueType& type);
};

}  // namespace tilematch
