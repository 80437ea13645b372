#include "game/minigames/kit/save/BaseSaveWrapper.h"

#include <optional>
#include <utility>

#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Tracked.h"

namespace tilematch {

namespace {

// A file in the data folder, which is replaced whole or not at all.
class DefaultSaveWrapper final : public BaseSaveWrapper, public Tracked {
 public:
  GlobalSave Load(const std::string& fileName) override {
    const std::optional<std::string> bytes = UserFiles::Read(fileName);
    if (!bytes) return {};
    if (std::optional<GlobalSave> save = Json::Read<GlobalSave>(*bytes)) return std::move(*save);
    Log::Error("[Save Controller]: ", Json::Error());
    UserFiles::Move(fileName, fileName + ".unreadable");
    return {};
  }

  void Save(const GlobalSave& globalSave, const std::string& fileName) override {
    Write(Json::Write(globalSave), fileName);
  }

  void SaveInBackground(const GlobalSave& globalSave, const std::string& fileName) override {
    if (isWriting) return Save(globalSave, fileName);
    isWriting = true;
    const auto done = [this, fileName] {
      isWriting = false;
      if (newer) Write(*std::exchange(newer, {}), fileName);
    };
    UserFiles::WriteLater(fileName, Json::Write(globalSave), Callback<bool>(this, done));
  }

  void Delete(const std::string& fileName) override {
    UserFiles::Delete(fileName);
    if (isWriting) newer = Json::Write(GlobalSave());
  }

  bool UseThreads() const override { return true; }

 private:
  void Write(std::string bytes, const std::string& fileName) {
    UserFiles::Write(fileName, bytes);
    if (isWriting) newer = std::move(bytes);
  }

  bool isWriting = false;
  // What the worker's older text may still land on, and is written again after it.
  std::optional<std::string> newer;
};

PerApp<DefaultSaveWrapper> defaultWrapper;

}  // namespace

BaseSaveWrapper& BaseSaveWrapper::ActiveWrapper() { return *defaultWrapper; }

}  // namespace tilematch
