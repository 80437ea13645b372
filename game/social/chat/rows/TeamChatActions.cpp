#include "game/social/chat/rows/TeamChatActions.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/shell/purse/Purse.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/MessageSendHalper.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/inbox/UnsettledClaims.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/TeamManager.h"

namespace {

constexpr int kCoinsForHelp = 5;
constexpr char kTeamRemoved[] = "Team has been removed!";
constexpr char kHelpClaim[] = "help";
constexpr char kGiftClaim[] = "gift";

// What a transaction has found out, for when its answer comes.
struct Finding {
  const char* refusal = nullptr;
  bool isFull = false;
  int coins = 0;
  UserPtr newMember;
};

bool WentThrough(CloudResult result, const Finding& found) {
  if (result == CloudResult::Done) return true;
  if (result != CloudResult::Cancelled) {
    WriteAnswers::Tell(result);
  } else {
    if (found.refusal) ToastMessageController::Show(found.refusal);
    // Perhaps because an earlier try went through after all, whose answer never came.
    TeamChatActions::PayWhatWasCutOff();
  }
  CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
  return false;
}

void PayCoins(int coins) {
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, coins, true);
  AudioManager::Play(UIAudioClipEnum::CollectingCoins);
}

void CountHelp(const std::string& helperId, const std::string& askerId, const std::string& teamId) {
  const FieldValue oneMore = FieldValue::Increment(1);
  if (CurrentUser::User()->ID == helperId) ++CurrentUser::User()->Help;
  using WriteAnswers::LogIfFailed;
  LogIfFailed(UserManager::UpdateUserFields(helperId, {{LBUserDetail::Help_Path, oneMore}}), "a helper's count");
  LogIfFailed(UserManager::UpdateUserFields(askerId, {{LBUserDetail::Request_Path, oneMore}}), "an asker's count");
  const auto counted = FirebaseDocumentPaths::GetLBTeamData(teamId).Update(
      {{TeamDetail::Help_Path, oneMore}, {TeamDetail::LastUpdateTime_Path, ServerClockPort::Get().CloudTime().Unix()}});
  LogIfFailed(counted, "a team's count of helps");
}

// The answer has come after he had left the chat, or the game.
void PayLate(int coins) { Purse::Pay({{RewardableItemEnum::Coin, coins}}, "community.title.chat"); }

// Where a message stands: none of its parts can hold a "/".
std::string ClaimOn(const std::string& teamId, const MessageTypesClass& message) {
  return Concat(teamId, "/", message.UserID, "/", message.Messagetime);
}

// Calls `pay` with the claim's parts and with the message, if that is still there.
void LookUp(const char* kind,
            const std::function<void(const std::vector<std::string>&, const std::optional<StoredMessage>&)>& pay) {
  for (const std::string& claim : UnsettledClaims::Left(kind)) {
    const std::vector<std::string> place = Strings::Split(claim, '/');
    if (place.size() != 3) continue;
    FirebaseDocumentPaths::GetChatUserDoc(place[0], place[1]).Get().Then(Forever(), [=](const Document& read) {
      if (!read.IsFound() && read.result != CloudResult::Missing) return;
      if (!UnsettledClaims::Settle(kind, claim)) return;
      pay(place, StoredMessage::Read(place[2], read[place[2]]));
    });
  }
}

void Admit(Transaction& transaction, const MessageTypesClass& request, const std::string& teamId, Finding& found) {
  const DocumentRef teamPlace = FirebaseDocumentPaths::GetLBTeamData(teamId);
  const DocumentRef askerPlace = FirebaseDocumentPaths::GetLBUserData(request.UserID);
  const DocumentRef chatPlace = FirebaseDocumentPaths::GetChatUserDoc(teamId, request.UserID);
  const TeamDetail team(transaction.Get(teamPlace).GetFields(), teamId);
  const Document asker = transaction.Get(askerPlace);
  std::vector<std::string> members = PlayerTexts::SplitIds(team.TeamUserIDs);
  std::erase_if(members, [&](const std::string& id) { return id.empty() || id == request.UserID; });

  found = {};
  if (team.Leader != CurrentUser::User()->ID || !transaction.Get(chatPlace).Has(request.FieldName()))
    return transaction.Cancel();
  if (int(members.size()) >= APIHandler::MaxPlayersCountForTeam_New) {
    found.refusal = "Team is full!";
  } else if (!asker[LBUserDetail::TeamID_Path].Text().empty()) {
    found.refusal = "User has been already Joined other team!";
  }
  if (found.refusal || !asker.IsFound()) return transaction.Cancel();

  found.newMember = UserManager::ToRecord(asker);
  members.push_back(request.UserID);
  transaction.Update(askerPlace, UserManager::Stamped({{LBUserDetail::TeamID_Path, teamId}}))
      .Update(teamPlace, {{TeamDetail::TeamUserIDs_Path, Strings::Join(members, ",")},
                          {TeamDetail::Member_Path, FieldValue::Increment(1)},
                          {TeamDetail::TeamScore_Path, FieldValue::Increment(found.newMember->ReachLevel)},
                          {TeamDetail::LastUpdateTime_Path, ServerClockPort::Get().CloudTime().Unix()}})
      .Update(chatPlace, {{request.FieldName(), FieldValue::DeleteField()}});
}

}  // namespace

void TeamChatActions::Help(const MessageTypesClass& request) {
  const std::string helperId = CurrentUser::User()->ID;
  const std::string teamId = CurrentUser::User()->TeamID;
  const auto found = std::make_shared<Finding>();
  const auto give = [found, helper = *CurrentUser::User(), askerId = request.UserID](std::string& text,
                                                                                     Transaction& transaction) {
    LifeRequest lives = ChatHandler::GetHeartCountFromStringFormat(text);
    if (lives.IsFull() || lives.HasHelpedToday(helper.ID)) return transaction.Cancel();
    lives.AddGiver(helper.ID);
    text = lives.ToText();
    found->isFull = lives.IsFull();
    LifeReqSendGetFunctionality::AddLifeRequest(transaction, askerId, helper);
  };
  const std::string note = ClaimOn(teamId, request);
  UnsettledClaims::Note(kHelpClaim, note);
  Team_Chat_Operations::ChangeMessage(teamId, request, give).Then(Forever(), [=](CloudResult result) {
    const bool isUnpaid = UnsettledClaims::Settle(kHelpClaim, note, result);
    if (!WentThrough(result, *found) || !isUnpaid) return;
    PayCoins(kCoinsForHelp);
    CountHelp(helperId, request.UserID, teamId);
    ToastMessageController::Show("Congratulations, You have got 5 Coins!");
    ChatHandler::onTeamMateHelped.Raise();
    if (found->isFull) Team_Chat_Operations::DeleteMessage(teamId, request);
  });
}

void TeamChatActions::Accept(const MessageTypesClass& request) {
  const std::string teamId = CurrentUser::User()->TeamID;
  const auto found = std::make_shared<Finding>();
  const auto admit = [request, teamId, found](Transaction& transaction) {
    Admit(transaction, request, teamId, *found);
  };
  Documents::Transact(admit).Then(Forever(), [teamId, found](CloudResult result) {
    if (!WentThrough(result, *found)) return;
    MessageSendHalper::SendJoinedMessage(found->newMember, teamId);
    AudioManager::Play(UIAudioClipEnum::NewTaskAppearing);
  });
}

void TeamChatActions::Claim(const MessageTypesClass& gift) {
  const std::string playerId = CurrentUser::User()->ID;
  const auto found = std::make_shared<Finding>(Finding{.refusal = "Already Claimed"});
  const auto claim = [playerId, found](std::string& text, Transaction& transaction) {
    PassGift stored = ChatHandler::GetCookPassClaimMsg(text);
    if (stored.IsClaimedBy(playerId)) return transaction.Cancel();
    stored.claimers.push_back(playerId);
    text = ChatHandler::SetCookPassClaimUsersMsg(stored.rewardType, stored.amount, stored.claimers);
    found->coins = stored.Coins();
  };
  // Under the player's own team, where the gift stays when its buyer leaves.
  const std::string teamId = CurrentUser::User()->TeamID;
  const std::string note = ClaimOn(teamId, gift);
  UnsettledClaims::Note(kGiftClaim, note);
  Team_Chat_Operations::ChangeMessage(teamId, gift, claim).Then(Forever(), [=](CloudResult result) {
    const bool isUnpaid = UnsettledClaims::Settle(kGiftClaim, note, result);
    if (WentThrough(result, *found) && isUnpaid) PayCoins(found->coins);
  });
}

void TeamChatActions::PayWhatWasCutOff() {
  const std::string playerId = SPrefs::GetString(DBKeys::Login_UserID);
  LookUp(kHelpClaim, [playerId](const auto& place, const std::optional<StoredMessage>& request) {
    // One that is gone was full.
    if (request && !ChatHandler::GetHeartCountFromStringFormat(request->text).HasHelpedSince(playerId, 0)) return;
    PayLate(kCoinsForHelp);
    CountHelp(playerId, place[1], place[0]);
  });
  LookUp(kGiftClaim, [playerId](const auto&, const std::optional<StoredMessage>& stored) {
    const PassGift gift = ChatHandler::GetCookPassClaimMsg(stored ? stored->text : "");
    if (gift.IsClaimedBy(playerId)) PayLate(gift.Coins());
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
