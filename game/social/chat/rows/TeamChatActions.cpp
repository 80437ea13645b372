/*
 * Sends the deeds behind the buttons of the team chat and pays coins for those that succeed. Help
 * and Claim note a claim under a fresh try name, send that name with the deed, and call Settle
 * when the answer comes. An answer without success goes through WentThrough, which starts
 * PayInterruptedClaims to look up the noted tries and pay those that were stored. Both ways pay
 * only if Settle returns true for the claim. The callbacks hold values only, no row or screen.
 */
#include "game/social/chat/rows/TeamChatActions.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/TeamChat.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/inbox/UnsettledClaims.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/TeamManager.h"

namespace {

constexpr int kCoinsForHelp = 5;
constexpr char kTeamRemoved[] = "Team has been removed!";
constexpr char kHelpClaim[] = "help";
constexpr char kGiftClaim[] = "gift";
// The text key of the chat's title. It names the source of coins that are paid late, because the answer came after the
// player had left the chat or the game.
constexpr char kLateSource[] = "community.title.chat";

constexpr std::pair<std::string_view, const char*> kRefusals[] = {
    {"full", "Team is full!"},
    {"elsewhere", "User has been already Joined other team!"},
    {"others", "teams.leadsNoMore"},
    {"claimed", "Already Claimed"}};

bool WentThrough(const DeedAnswer& answer) {
  if (answer.IsDone()) return true;
  // Cancelled is a refusal by the deed, not a failed connection. It shows no cloud toast here, and
  // it lets PayLate settle claims that weren't stored instead of keeping them.
  const bool isRefused = answer.result == CloudResult::Cancelled;
  if (!isRefused) CloudErrors::ShowToast(answer.result);
  // This try or an earlier one may have succeeded although its answer was lost. Then pay for that one.
  TeamChatActions::PayInterruptedClaims(/*mayArriveLater=*/!isRefused);
  CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
  return false;
}

// Shows the toast that belongs to the reason in the answer. A reason that isn't in kRefusals shows
// nothing.
void TellWhy(const DeedAnswer& answer) {
  for (const auto& [why, toast] : kRefusals) {
    if (answer.Why() == why) ToastMessageController::Show(toast);
  }
}

void PayCoins(int coins) {
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, coins);
  AudioManager::Play(UIAudioClipEnum::CollectingCoins);
}

// Coins that the player gets if a deed succeeds. UnsettledClaims stores them as "<coins>/<name of the try>".
struct CoinClaim {
  explicit CoinClaim(int coins) : text(Concat(coins, "/", tryName)) {}

  // Must stay above `text`. Members are initialised in the order of their declaration, and the
  // constructor builds `text` from this name.
  std::string tryName = UnsettledClaims::NewTry();
  std::string text;
};

// `kind` is kept as a pointer until the answer comes, so it must point to a static text such as
// kHelpClaim. `claim` is copied into the callback.
void PayLate(const char* kind, const std::string& claim, bool mayArriveLater) {
  // Takes the part before the slash: "5/abc" gives 5. A part that isn't a number gives 0.
  const int64_t coins = KovrinExtensionsMethods::TryParseLong(claim.substr(0, claim.find('/'))).value_or(0);
  UnsettledClaims::NotesOfTries().Await().Then(Forever(), [=](const Document& tries) {
    const bool isStored = UnsettledClaims::WentThrough(tries, claim);
    // Without a usable document of tries nothing is decided, and the claim stays noted for a later
    // call.
    if (!UnsettledClaims::IsKnown(tries) || (mayArriveLater && !isStored)) return;
    // Settle stands first so that it also runs for a claim that wasn't stored. Only the payment is
    // skipped then.
    if (UnsettledClaims::Settle(kind, claim) && isStored)
      Payouts::Pay({{RewardableItemEnum::Coin, int(coins)}}, kLateSource);
  });
}

}  // namespace

void TeamChatActions::Help(const MessageTypesClass& request) {
  const CoinClaim claim(kCoinsForHelp);
  // Noted before the deed is sent. If the game ends before the answer comes, PayInterruptedClaims
  // can still find the claim, and the try name in it matches the one sent with the deed.
  UnsettledClaims::Note(kHelpClaim, claim.text);
  const DeedCall help = TeamChat::Help(request.UserID, request.Messagetime, claim.tryName);
  Documents::Do(help).Then(Forever(), [claim](const DeedAnswer& answer) {
    const bool isUnpaid = UnsettledClaims::Settle(kHelpClaim, claim.text, answer.result);
    // WentThrough stands first because it also reports a failure and has the rows drawn again.
    // That must happen whatever Settle returned.
    if (!WentThrough(answer) || !isUnpaid) return;
    PayCoins(kCoinsForHelp);
    ++CurrentUser::User()->Help;
    ToastMessageController::Show("Congratulations, You have got 5 Coins!");
    ChatHandler::onTeamMateHelped.Raise();
  });
}

void TeamChatActions::Accept(const MessageTypesClass& request) {
  Documents::Do(TeamDeeds::Admit(request.UserID, request.Messagetime)).Then(Forever(), [](const DeedAnswer& answer) {
    TellWhy(answer);
    if (!WentThrough(answer)) return;
    TeamManager::Adopt(answer);
    AudioManager::Play(UIAudioClipEnum::NewTaskAppearing);
  });
}

void TeamChatActions::Claim(const MessageTypesClass& gift) {
  const CoinClaim claim(PassGift::Read(gift.Message).Coins());
  UnsettledClaims::Note(kGiftClaim, claim.text);
  const DeedCall take = TeamChat::Claim(gift.UserID, gift.Messagetime, claim.tryName);
  Documents::Do(take).Then(Forever(), [claim](const DeedAnswer& answer) {
    const bool isUnpaid = UnsettledClaims::Settle(kGiftClaim, claim.text, answer.result);
    TellWhy(answer);
    // Pays the amount in the answer. The amount read from the message is only in the note, where
    // PayLate uses it if this answer is lost.
    if (WentThrough(answer) && isUnpaid) PayCoins(answer.values["coins"].Int());
  });
}

void TeamChatActions::PayInterruptedClaims(bool mayArriveLater) {
  for (const char* const kind : {kHelpClaim, kGiftClaim}) {
    for (const std::string& claim : UnsettledClaims::Left(kind)) PayLate(kind, claim, mayArriveLater);
  }
}

void TeamChatActions::ViewTeam(const std::string& teamId) {
  const TeamPtr known = AllTeams::GetTeamDetail(teamId);
  if (!known) return ToastMessageController::Show(kTeamRemoved);
  // A known team without members opens nothing and shows no toast.
  if (known->TeamUserIDs.empty()) return;
  // The team known on this device serves only as a first check. The popup shows the one fetched
  // now, which also replaces or joins the local list.
  TeamManager::GetTeamFromServerByTeamID(teamId).Then(Forever(), [](const TeamPtr& team) {
    if (!team) return ToastMessageController::Show(kTeamRemoved);
    AllTeams::AddOrUpdateTeamToAllTeam(team);
    AboutJoinTeamPopup::OpenFor(team);
  });
}
