#include "game/minigames/kit/save/BaseSaveWrapper.h"

#include <optional>
#include <utility>

#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"

namespace tilematch {

namespace {

// A file in the data folder, which is replaced whole or not at all; of two writes the later one stays.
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
    // The later write wins, so no worker brings the file back.
    UserFiles::WriteDurably(fileName, "{}");
    UserFiles::Delete(fileName);
  }

  bool UseThreads() const override { return true; }
};

PerApp<DefaultSaveWrapper> defaultWrapper;

}  // namespace

BaseSaveWrapper& BaseSaveWrapper::ActiveWrapper() { return *defaultWrapper; }

}  // namespace tilematch
