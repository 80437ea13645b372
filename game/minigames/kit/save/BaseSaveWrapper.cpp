#include "game/minigames/kit/save/BaseSaveWrapper.h"

#include <optional>
#include <utility>

#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"

namespace tilematch {

namespace {

// Keeps the save in a file in the data folder. A write replaces the whole file or nothing. If several writes are
// waiting for a worker thread, the last one wins.
class DefaultSaveWrapper final : public BaseSaveWrapper {
 public:
  GlobalSave Load(const std::string& fileName) override {
    const std::vector<std::string> kept = UserFiles::ReadCopies(fileName);
    for (const std::string& bytes : kept) {
      if (std::optional<GlobalSave> save = Json::Read<GlobalSave>(bytes)) return *std::move(save);
    }
    if (kept.empty()) return {};
    Log::Error("[Save Controller]: ", Json::Error());
    UserFiles::Move(fileName, fileName + ".unreadable");
    return {};
  }

  void Save(const GlobalSave& globalSave, const std::string& fileName) override {
    UserFiles::WriteDurably(fileName, Json::Write(globalSave));
  }

  void SaveInBackground(const GlobalSave& globalSave, const std::string& fileName) override {
    UserFiles::WriteDurablyLater(fileName, Json::Write(globalSave));
  }

  void Delete(const std::string& fileName) override {
    // Replaces a write that may still be waiting for a worker thread. Otherwise that write would bring the file back.
    UserFiles::WriteDurably(fileName, "{}");
    UserFiles::Delete(fileName);
  }

  bool UseThreads() const override { return true; }
};

PerApp<DefaultSaveWrapper> defaultWrapper;

}  // namespace

BaseSaveWrapper& BaseSaveWrapper::ActiveWrapper() { return *defaultWrapper; }

}  // namespace tilematch
