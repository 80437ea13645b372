#include "game/shell/guards/SaveTroubleNotice.h"

#include "engine/files/Preferences.h"
#include "engine/objects/PerApp.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/shell/guards/SaveTroublePopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SaveTroubleNotice);

namespace {

constexpr float kLookEverySeconds = 1;
constexpr int kBeforeAllOthers = 10000;

// Outlives a restart of the game's services.
struct Told {
  bool unreadable = false;
  bool cannotSave = false;
};
PerApp<Told> told;

bool WasSaveUnreadable() {
  return Preferences::WasUnreadable() ||
         (KovrinLocalDataStorage::Instance && KovrinLocalDataStorage::Instance->WasDamaged());
}

}  // namespace

void SaveTroubleNotice::Describe(Description<SaveTroubleNotice>& type) { type.Inject(&SaveTroubleNotice::popups); }

Routine SaveTroubleNotice::Watch() {
  while (true) {
    co_await RealSeconds(kLookEverySeconds);
    if (!told->unreadable && WasSaveUnreadable()) {
      co_await Tell("SaveTrouble.Unreadable");
      told->unreadable = true;
    }
    if (!told->cannotSave && Preferences::HasFailedToSave()) {
      co_await Tell("SaveTrouble.CannotSave");
      told->cannotSave = true;
    }
  }
}

// A popup that a change of scenes or another popup has taken away comes again: only the player's own press counts.
Routine SaveTroubleNotice::Tell(const char* trouble) {
  const auto isRead = std::make_shared<bool>(false);
  while (!*isRead) {
    if (!popups->IsOpen<SaveTroublePopup>() && !popups->IsInQueue<SaveTroublePopup>()) {
      PopupOptions options{.quickParams = {std::string(trouble)}};
      options.closeBtnClickCallBack = {this, [isRead] { *isRead = true; }};
      popups->Queue<SaveTroublePopup>(kBeforeAllOthers, options);
    }
    co_await RealSeconds(kLookEverySeconds);
  }
}
