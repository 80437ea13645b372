#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Event.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/save/GlobalSave.h"

struct ValueType;

namespace tilematch {

// The tile-match game's own save: named records in one file, read once in a process. Whoever changes a record marks
// the save; a purchase, a grant and a level's end force it.
class SaveController {
 public:
  static constexpr char SAVE_FILE_NAME[] = "save";
  static constexpr float SAVE_DELAY = 30;
  static inline Event<> OnSaveLoaded;

  // A time of -1 is the engine's.
  static void Initialise(bool useAutoSave, bool clearSave = false, float overrideTime = -1);

  // The saved object, the same for all who ask; none before Initialise.
  template <class T>
  static std::shared_ptr<T> GetSaveObject(int hash) {
    return std::dynamic_pointer_cast<T>(Find(hash, std::make_shared<T>(), ValueTypeOf<T>()));
  }
  template <class T>
  static std::shared_ptr<T> GetSaveObject(std::string_view uniqueName) {
    return GetSaveObject<T>(StableHash(uniqueName));
  }

  // A worker writes the file; unless forced, only if something has changed.
  static void Save(bool forceSave);
  // Inside the call: the end of the process drops what still waits for a worker.
  static void SaveBeforeQuit();
  static void MarkAsSaveIsRequired();
  static void UpdateTime(float time);
  // For a player who has his data deleted.
  static void DeleteSaveFile();

  static GlobalSave* GetGlobalSave();
  static bool IsSaveLoaded() { return GetGlobalSave() != nullptr; }
  static float GameTime() { return IsSaveLoaded() ? GetGlobalSave()->gameTime : 0; }
  static int64_t LastExitTime() { return IsSaveLoaded() ? GetGlobalSave()->lastExitTime : 0; }

 private:
  static std::shared_ptr<ISaveObject> Find(int hash, std::shared_ptr<ISaveObject> fresh, const ValueType& type);
};

}  // namespace tilematch
