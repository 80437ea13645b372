/*
 * Carries a sign-in from the loader to the restart and sees to the gift on the way. OweGift leaves
 * a mark in SPrefs, ClaimGift removes it, and PayOwedGift looks for one that a killed game left
 * behind. A payment goes through ClaimGift, then the payout, then SaveGift, which uploads the
 * result.
 */
#include "game/services/accounts/screens/SignInOutcome.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/AccountWait.h"
#include "game/services/accounts/cloudsave/FirebaseDataSaveController.h"
#include "game/services/accounts/screens/AccountQuestion.h"
#include "game/services/accounts/signin/FBRewardHolder.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

// Only the presence of this key is tested, not its value.
constexpr char kOwedGiftKey[] = "SignInGiftOwed";

void PayGift() {
  if (!SignInOutcome::ClaimGift()) return;
  Payouts::Pay(FBRewardHolder::boosterInfos, "account.gift");
  SignInOutcome::SaveGift();
}

}  // namespace

void SignInOutcome::OpenLoader() {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->OpenProcessLoader(1);
}

void SignInOutcome::Note(bool isSignedIn) {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->CloseProcessLoader();
  // These two failures show no toast. TakeClosed is asked only after a failure, so a success
  // leaves its answer untouched.
  if (!isSignedIn && (AccountQuestion::TakeClosed() || SaveTroubleNotice::IsPlayerDeleted())) return;
  if (!isSignedIn) return ToastMessageController::Show("Login Fail..!");
  SPrefs::SetString(DBKeys::LoggedInDate, Concat(GameUtilities::Now().Ticks()));
}

void SignInOutcome::Welcome(float secondsToRestart) {
  // Comes before RestartAfter, so the payout and the upload are under way before the restart is
  // planned.
  PayGift();
  ToastMessageController::Show("Login Success..!");
  AccountWait::RestartAfter(secondsToRestart);
}

void SignInOutcome::OweGift() { SPrefs::SetInt(kOwedGiftKey, 1); }

void SignInOutcome::PayOwedGift() {
  if (SPrefs::HasKey(kOwedGiftKey)) PayGift();
}

bool SignInOutcome::ClaimGift() {
  // The mark goes even if the gift was collected before. Otherwise PayOwedGift would find it again
  // in each new scene.
  SPrefs::DeleteKey(kOwedGiftKey);
  if (FBRewardHolder::IsCollected()) return false;
  SPrefs::SetInt(DBKeys::FBLoginRewardCollected, 1);
  Payouts::NoteClaimed("SignIn", Payouts::Round::ForGood(), FBRewardHolder::boosterInfos);
  return true;
}

void SignInOutcome::SaveGift() { FirebaseDataSaveController().WriteAllLocalDataToServer(); }

void SignInOutcome::TellSignOut(bool isSignedOut) {
  ToastMessageController::Show(isSignedOut ? "Logout Success..!" : "You are still signed in. Please try again.");
}

void SignInOutcome::AnnounceProfile() {
  GameDelegates::RaiseOnUserProfileChange();
  FBProfileStaticClass::onUserProfileChange.Raise();
}
