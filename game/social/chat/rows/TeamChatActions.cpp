#include "game/social/chat/rows/TeamChatActions.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/TeamChat.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/popups/WriteAnswers.h"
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
// Where the answer has come after he had left the chat, or the game.
constexpr char kLateSource[] = "community.title.chat";

constexpr std::pair<std::string_view, const char*> kRefusals[] = {
    {"full", "Team is full!"},
    {"elsewhere", "User has been already Joined other team!"},
    {"others", "teams.leadsNoMore"},
    {"claimed", "Already Claimed"}};

bool WentThrough(const DeedAnswer& answer) {
  if (answer.IsDone()) return true;
  if (answer.result != CloudResult::Cancelled) {
    WriteAnswers::Tell(answer.result);
  } else {
    // Perhaps because an earlier try went through after all, whose answer never came.
    TeamChatActions::PayWhatWasCutOff();
  }
  CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
  return false;
}

void TellWhy(const DeedAnswer& answer) {
  for (const auto& [why, toast] : kRefusals) {
    if (answer.Why() == why) ToastMessageController::Show(toast);
  }
}

void PayCoins(int coins) {
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, coins);
  AudioManager::Play(UIAudioClipEnum::CollectingCoins);
}

// Where a message stands: none of its parts can hold a "/".
std::string ClaimOn(const std::string& teamId, const MessageTypesClass& message) {
  return Concat(teamId, "/", message.UserID, "/", message.Messagetime);
}

// Another device of his may look for a claim of its own, and find this one's.
std::string GiftOf(const std::string& claim) { return Concat("TeamGift ", claim); }
std::string HelpOf(const std::string& claim) { return Concat("TeamHelp ", claim); }

// Calls `pay` with the claim and the message, if that is still there.
void LookUp(const char* kind, const std::function<void(const std::string&, const std::optional<StoredMessage>&)>& pay) {
  for (const std::string& claim : UnsettledClaims::Left(kind)) {
    const std::vector<std::string> place = Strings::Split(claim, '/');
    if (place.size() < 3) continue;
    FirebaseDocumentPaths::GetChatUserDoc(place[0], place[1]).Get().Then(Forever(), [=](const Document& read) {
      if (!read.IsFound() && read.result != CloudResult::Missing) return;
      if (!UnsettledClaims::Settle(kind, claim)) return;
      pay(claim, StoredMessage::Read(place[2], read[place[2]]));
    });
  }
}

}  // namespace

void TeamChatActions::Help(const MessageTypesClass& request) {
  // He may help with the same request again on the next day.
  const std::string note =
      Concat(ClaimOn(CurrentUser::User()->TeamID, request), "/", GameUtilities::Now().ToText("yyyy-MM-dd"));
  UnsettledClaims::Note(kHelpClaim, note);
  Documents::Do(TeamChat::Help(request.UserID, request.Messagetime)).Then(Forever(), [note](const DeedAnswer& answer) {
    const bool isUnpaid = UnsettledClaims::Settle(kHelpClaim, note, answer.result);
    if (!WentThrough(answer) || !isUnpaid) return;
    Payouts::Claim(HelpOf(note), Payouts::Round::ForGood(), {{RewardableItemEnum::Coin, kCoinsForHelp}});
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
  // Under the player's own team, where the gift stays when its buyer leaves.
  const std::string note = ClaimOn(CurrentUser::User()->TeamID, gift);
  UnsettledClaims::Note(kGiftClaim, note);
  Documents::Do(TeamChat::Claim(gift.UserID, gift.Messagetime)).Then(Forever(), [note](const DeedAnswer& answer) {
    const bool isUnpaid = UnsettledClaims::Settle(kGiftClaim, note, answer.result);
    TellWhy(answer);
    if (!WentThrough(answer) || !isUnpaid) return;
    const int coins = answer.told["coins"].Int();
    Payouts::Claim(GiftOf(note), Payouts::Round::ForGood(), {{RewardableItemEnum::Coin, coins}});
    PayCoins(coins);
  });
}

void TeamChatActions::PayWhatWasCutOff() {
  const std::string playerId = SPrefs::GetString(DBKeys::Login_UserID);
  LookUp(kHelpClaim, [playerId](const std::string& claim, const std::optional<StoredMessage>& request) {
    // One that is gone was full.
    const bool hasHelped = !request || LifeRequest::Read(request->text).HasHelpedSince(playerId, 0);
    if (!hasHelped || Payouts::IsPaid(HelpOf(claim), Payouts::Round::ForGood())) return;
    Payouts::Pay(HelpOf(claim), Payouts::Round::ForGood(), {{RewardableItemEnum::Coin, kCoinsForHelp}}, kLateSource);
  });
  LookUp(kGiftClaim, [playerId](const std::string& claim, const std::optional<StoredMessage>& stored) {
    const PassGift gift = PassGift::Read(stored ? stored->text : "");
    if (!gift.IsClaimedBy(playerId) || Payouts::IsPaid(GiftOf(claim), Payouts::Round::ForGood())) return;
    Payouts::Pay(GiftOf(claim), Payouts::Round::ForGood(), {{RewardableItemEnum::Coin, gift.Coins()}}, kLateSource);
  });
}

void TeamChatActions::ViewTeam(const std::string& teamId) {
  const TeamPtr known = AllTeams::GetTeamDetail(teamId);
  if (!known) return ToastMessageController::Show(kTeamRemoved);
  if (known->TeamUserIDs.empty()) return;
  TeamManager::GetTeamFromServerByTeamID(teamId).Then(Forever(), [](const TeamPtr& team) {
    if (!team) return ToastMessageController::Show(kTeamRemoved);
    AllTeams::AddOrUpdateTeamToAllTeam(team);
    AboutJoinTeamPopup::OpenFor(team);
  });
}
