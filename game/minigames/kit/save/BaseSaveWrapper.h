#pragma once

#include <string>

#include "game/minigames/kit/save/GlobalSave.h"

namespace tilematch {

// Reads and writes the save. `ActiveWrapper` decides where it is kept.
class BaseSaveWrapper {
 public:
  static BaseSaveWrapper& ActiveWrapper();
  virtual ~BaseSaveWrapper() = default;

  // Returns an empty save if there is none, or if it can't be read.
  virtual GlobalSave Load(const std::string& fileName) = 0;
  // The save is on the disk when this returns.
  virtual void Save(const GlobalSave& globalSave, const std::string& fileName) = 0;
  virtual void SaveInBackground(const GlobalSave& globalSave, const std::string& fileName) {
    Save(globalSave, fileName);
  }
  virtual void Delete(const std::string& fileName) = 0;
  virtual bool UseThreads() const { return false; }
};

}  // namespace tilematch
