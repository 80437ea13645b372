#include "game/shell/guards/SaveTroubleNotice.h"

#include <algorithm>
#include <set>
#include <string_view>

#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/guards/MyDiskUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AccountPort.h"
#include "game/shell/guards/SaveTroublePopup.h"
#include "game/shell/popups/PopContainer.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SaveTroubleNotice);

namespace {

constexpr float kLookEverySeconds = 1;
constexpr int kBeforeAllOthers = 10000;

// Outlives SaveTroubleNotice, which is created again when the game restarts its services.
struct Known {
  bool signInHasEnded = false;
  bool isDeleted = false;
  // The titles of the notices that the player has closed.
  std::set<std::string_view> told;
};
PerApp<Known> known;

constexpr char kDamaged[] = "SaveTrouble.Unreadable.Title";
constexpr char kCannotSave[] = "SaveTrouble.CannotSave.Title";
constexpr char kDeleted[] = "Delete my data";
constexpr char kSignInEnded[] = "Save progress";
constexpr char kSignInPopup[] = "MiniLoginPopup";
// Stores that the save was damaged until the player has read it. The files are repaired at once, so after a restart
// nothing else would tell.
constexpr char kUntoldKey[] = "UntoldSaveDamage";

Preferences::Damage UntoldDamage() {
  return std::max(Preferences::FoundDamage(), Preferences::Damage(SPrefs::GetInt(kUntoldKey)));
}

bool IsSaveLost() { return UntoldDamage() == Preferences::Damage::Lost; }

// True while the player is on the main screen, and not on the way to a level.
bool IsAtHome() {
  return Scenes::Active().Name() == SceneNames::kMain && !Scenes::IsLoading() && !Scenes::Get(SceneNames::kLoading);
}

bool IsAtStart() { return Scenes::Get(SceneNames::kWelcome) || Scenes::Get(SceneNames::kPreloader); }

// True while notices must wait for the main screen. Only two kinds appear on the start screen. One is about a lost
// save, because the start screen would offer a new game without a word. The other is about data that the player has
// deleted on another device. A full disk can wait: the start screen itself asks for the space that it needs, so there
// may be enough later.
bool WaitsForHome() { return IsAtStart() && !IsSaveLost() && !SaveTroubleNotice::IsPlayerDeleted(); }

bool IsSaveIncomplete() {
  return UntoldDamage() == Preferences::Damage::Partial ||
         (KovrinLocalDataStorage::Instance && KovrinLocalDataStorage::Instance->WasDamaged());
}

bool HasNamedCopy() { return AccountPort::Get().IsLoggedIn() && !SPrefs::GetString(DBKeys::Login_UserName).empty(); }

struct Trouble {
  bool (*isThere)();
  // A text key. The text may contain {0} for the player's name.
  const char* text;
  const char* title;
  std::string_view popup = TypeName<SaveTroublePopup>();
};
constexpr Trouble kTroubles[] = {
    {&IsSaveLost, "SaveTrouble.Lost", kDamaged},
    {[] { return IsSaveIncomplete() && HasNamedCopy(); }, "SaveTrouble.Cloud", kDamaged},
    {[] { return IsSaveIncomplete() && !HasNamedCopy(); }, "SaveTrouble.Unreadable", kDamaged},
    {[] { return UntoldDamage() == Preferences::Damage::Mended; }, "SaveTrouble.Mended", kDamaged},
    {&Preferences::HasFailedToSave, "SaveTrouble.CannotSave", kCannotSave},
    // Nothing is lost yet, so this notice waits for the main screen and doesn't disturb a level.
    {[] { return UserFiles::HasTakenReserve() && Scenes::Active().Name() == SceneNames::kMain; }, "SaveTrouble.Full",
     "SaveTrouble.Full.Title"},
    {&SaveTroubleNotice::IsPlayerDeleted, "account.deleted", kDeleted},
    {&SaveTroubleNotice::HasSignInEnded, "signin.ended", kSignInEnded, kSignInPopup}};

}  // namespace

// Passing false also forgets that this notice was shown. Otherwise it wouldn't appear the next time.
void SaveTroubleNotice::SetSignInEnded(bool hasEnded) {
  known->signInHasEnded = hasEnded;
  if (!hasEnded) known->told.erase(kSignInEnded);
}

void SaveTroubleNotice::SetPlayerDeleted(bool isDeleted) { known->isDeleted = isDeleted; }

bool SaveTroubleNotice::IsPlayerDeleted() { return known->isDeleted; }

bool SaveTroubleNotice::HasSignInEnded() { return known->signInHasEnded && AccountPort::Get().IsLoggedIn(); }

void SaveTroubleNotice::Describe(Description<SaveTroubleNotice>& type) { type.Inject(&SaveTroubleNotice::popups); }

Routine SaveTroubleNotice::Watch() {
  if (const auto damage = UntoldDamage(); damage != Preferences::Damage::None && !known->told.contains(kDamaged))
    SPrefs::SetInt(kUntoldKey, int(damage));
  while (true) {
    co_await UnscaledSeconds(kLookEverySeconds);
    if (WaitsForHome()) continue;
    for (const auto& [isThere, text, title, popup] : kTroubles) {
      if (!isThere()) {
        // The player has made room. Fill up the reserve again, and tell them again if the disk is full another day.
        if (title == std::string_view(kCannotSave) && known->told.erase(title) > 0)
          MyDiskUtilities::AllocateBufferFile();
        continue;
      }
      if (known->told.contains(title)) continue;
      if (title == std::string_view(kSignInEnded)) {
        // The server also refuses to save for a player who was deleted. That player needs the other notice.
        co_await AccountPort::Get().LookForDeletion();
        if (IsPlayerDeleted()) break;
      }
      co_await Tell(std::string(popup), text, title);
      if (title == std::string_view(kDeleted)) co_return AccountPort::Get().WipeAfterDeletion();
      // If the server has accepted the sign-in again in the meantime, don't mark this notice as told. Otherwise it
      // wouldn't appear when the sign-in ends the next time.
      if (title != std::string_view(kSignInEnded) || HasSignInEnded()) known->told.insert(title);
      if (title == std::string_view(kDamaged)) SPrefs::DeleteKey(kUntoldKey);
    }
  }
}

// Shows the notice until the player closes it. If a change of scenes or another popup has removed it, shows it again.
Routine SaveTroubleNotice::Tell(std::string popup, const char* text, const char* title) {
  const auto isRead = std::make_shared<bool>(false);
  while (!*isRead) {
    if (!popups->IsOpen(popup) && !popups->IsInQueue(popup)) {
      PopupOptions options{.quickParams = {std::string(text), std::string(title)}};
      options.closeBtnClickCallBack = {this, [isRead] { *isRead = true; }};
      Open(popup, options);
    }
    co_await UnscaledSeconds(kLookEverySeconds);
  }
}

void SaveTroubleNotice::Open(const std::string& popup, const PopupOptions& options) {
  // When the player has signed in again, the game restarts. In a level, that would cost a life.
  if (popup == kSignInPopup && !IsAtHome()) return;
  if (!IsAtStart() || WaitsForHome()) {
    popups->Queue(options.ToData(popup, kBeforeAllOthers));
  } else if (Scenes::Active().Name() == SceneNames::kMain) {
    PopContainer::OnWantedInFront.Raise();
    popups->Show(popup, options);
  }
}
