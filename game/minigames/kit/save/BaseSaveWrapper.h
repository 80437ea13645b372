#pragma once

#include <string>

#include "game/minigames/kit/save/GlobalSave.h"

namespace tilematch {

// Where the save is kept.
class BaseSaveWrapper {
 public:
  static BaseSaveWrapper& ActiveWrapper();
  virtual ~BaseSaveWrapper() = default;

  // An empty save when there is none, or none that can be read.
  virtual GlobalSave Load(const std::string& fileName) = 0;
  // On the disk when it returns.
  virtual void Save(const GlobalSave& globalSave, const std::string& fileName) = 0;
  virtual void SaveInBackground(const GlobalSave& globalSave, const std::string& fileName) {
    Save(globalSave, fileName);
  }
  virtual void Delete(const std::string& fileName) = 0;
  virtual bool UseThreads() const { return false; }
};

}  // namespace tilematch
