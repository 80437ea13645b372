#include "game/shell/guards/SaveTroubleNotice.h"

#include <algorithm>
#include <set>
#include <string_view>

#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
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

// Outlives a restart of the game's services.
struct Known {
  bool signInHasEnded = false;
  bool isDeleted = false;
  // By their titles.
  std::set<std::string_view> told;
};
PerApp<Known> known;

constexpr char kDamaged[] = "SaveTrouble.Unreadable.Title";
constexpr char kDeleted[] = "Delete my data";
constexpr char kSignInEnded[] = "Save progress";
// The files are mended at once, so a game that ends before he has read of it would leave no sign.
constexpr char kUntoldKey[] = "UntoldSaveDamage";

Preferences::Damage UntoldDamage() {
  return std::max(Preferences::FoundDamage(), Preferences::Damage(SPrefs::GetInt(kUntoldKey)));
}

bool IsSaveLost() { return UntoldDamage() == Preferences::Damage::Lost; }

bool IsAtStart() { return Scenes::Get(SceneNames::kWelcome) || Scenes::Get(SceneNames::kPreloader); }

// With the whole save gone, the start screen offers a new game. Whoever has played for weeks hears of it before that.
// All else waits for home: the start itself asks for the room that it needs, and by then he may have made it.
bool WaitsForHome() { return IsAtStart() && !IsSaveLost() && !SaveTroubleNotice::IsPlayerDeleted(); }

bool IsSaveIncomplete() {
  return UntoldDamage() == Preferences::Damage::Partial ||
         (KovrinLocalDataStorage::Instance && KovrinLocalDataStorage::Instance->WasDamaged());
}

bool HasNamedCopy() { return AccountPort::Get().IsLoggedIn() && !SPrefs::GetString(DBKeys::Login_UserName).empty(); }

struct Trouble {
  bool (*isThere)();
  // May have a place for the player's name.
  const char* text;
  const char* title;
  std::string_view popup = TypeName<SaveTroublePopup>();
};
constexpr Trouble kTroubles[] = {
    {&IsSaveLost, "SaveTrouble.Lost", kDamaged},
    {[] { return IsSaveIncomplete() && HasNamedCopy(); }, "SaveTrouble.Cloud", kDamaged},
    {[] { return IsSaveIncomplete() && !HasNamedCopy(); }, "SaveTrouble.Unreadable", kDamaged},
    {[] { return UntoldDamage() == Preferences::Damage::Mended; }, "SaveTrouble.Mended", kDamaged},
    {&Preferences::HasFailedToSave, "SaveTrouble.CannotSave", "SaveTrouble.CannotSave.Title"},
    // Nothing is lost yet, so it does not disturb a level.
    {[] { return UserFiles::HasTakenReserve() && Scenes::Active().Name() == SceneNames::kMain; }, "SaveTrouble.Full",
     "SaveTrouble.Full.Title"},
    {&SaveTroubleNotice::IsPlayerDeleted, "account.deleted", kDeleted},
    // Where he signs in.
    {&SaveTroubleNotice::HasSignInEnded, "signin.ended", kSignInEnded, "MiniLoginPopup"}};

}  // namespace

// The next time it is news again.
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
      if (known->told.contains(title) || !isThere()) continue;
      if (title == std::string_view(kSignInEnded)) {
        // The server refuses the saves of a deleted player too.
        co_await AccountPort::Get().LookForDeletion();
        if (IsPlayerDeleted()) break;
      }
      co_await Tell(std::string(popup), text, title);
      if (title == std::string_view(kDeleted)) co_return AccountPort::Get().WipeAfterDeletion();
      known->told.insert(title);
      if (title == std::string_view(kDamaged)) SPrefs::DeleteKey(kUntoldKey);
    }
  }
}

// A popup that a change of scenes or another popup has taken away comes again: only the player's own press counts.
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
  if (!IsAtStart() || WaitsForHome()) {
    popups->Queue(options.ToData(popup, kBeforeAllOthers));
  } else if (Scenes::Active().Name() == SceneNames::kMain) {
    PopContainer::OnWantedInFront.Raise();
    popups->Show(popup, options);
  }
}
