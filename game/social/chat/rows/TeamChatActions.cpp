#include "game/social/chat/rows/TeamChatActions.h"

#include "engine/cloud/Documents.h"
#include "engine/time/Clock.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/MessageSendHalper.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/TeamManager.h"

namespace {

constexpr int kCoinsForHelp = 5;
constexpr char kTeamRemoved[] = "Team has been removed!";

// What a transaction has found out, for when its answer comes.
struct Finding {
  const char* refusal = nullptr;
  bool isFull = false;
  int coins = 0;
  UserPtr newMember;
};

bool WentThrough(CloudResult result, const Finding& found) {
  if (result == CloudResult::Done) return true;
  const char* const toast = result == CloudResult::Cancelled ? found.refusal : "Try Again!";
  if (toast) ToastMessageController::Show(toast);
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
  UserManager::UpdateUserFields(helperId, {{LBUserDetail::Help_Path, oneMore}});
  UserManager::UpdateUserFields(askerId, {{LBUserDetail::Request_Path, oneMore}});
  FirebaseDocumentPaths::GetLBTeamData(teamId).Update(
      {{TeamDetail::Help_Path, oneMore}, {TeamDetail::LastUpdateTime_Path, Clock::Utc().Unix()}});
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
                          {TeamDetail::LastUpdateTime_Path, Clock::Utc().Unix()}})
      .Update(chatPlace, {{request.FieldName(), FieldValue::DeleteField()}});
}

}  // namespace

void TeamChatActions::Help(const MessageTypesClass& request) {
  const std::string helperId = CurrentUser::User()->ID;
  const std::string teamId = CurrentUser::User()->TeamID;
  const auto found = std::make_shared<Finding>();
  const auto give = [&](std::string& text, Transaction& transaction) {
    LifeRequest lives = ChatHandler::GetHeartCountFromStringFormat(text);
    if (lives.IsFull() || lives.HasHelpedToday(helperId)) return transaction.Cancel();
    lives.AddGiver(helperId);
    text = lives.ToText();
    found->isFull = lives.IsFull();
    LifeReqSendGetFunctionality::AddLifeRequest(transaction, request.UserID, *CurrentUser::User());
  };
  Team_Chat_Operations::ChangeMessage(teamId, request, give).Then(Forever(), [=](CloudResult result) {
    if (!WentThrough(result, *found)) return;
    PayCoins(kCoinsForHelp);
    ToastMessageController::Show("Congratulations, You have got 5 Coins!");
    ChatHandler::onTeamMateHelped.Raise();
    CountHelp(helperId, request.UserID, teamId);
    if (found->isFull) Team_Chat_Operations::DeleteMessage(teamId, request);
  });
}

void TeamChatActions::Accept(const MessageTypesClass& request) {
  const std::string teamId = CurrentUser::User()->TeamID;
  const auto found = std::make_shared<Finding>();
  const auto admit = [&](Transaction& transaction) { Admit(transaction, request, teamId, *found); };
  Documents::Transact(admit).Then(Forever(), [teamId, found](CloudResult result) {
    if (!WentThrough(result, *found)) return;
    MessageSendHalper::SendJoinedMessage(found->newMember, teamId);
    AudioManager::Play(UIAudioClipEnum::NewTaskAppearing);
  });
}

void TeamChatActions::Claim(const MessageTypesClass& gift) {
  const std::string playerId = CurrentUser::User()->ID;
  const auto found = std::make_shared<Finding>(Finding{.refusal = "Already Claimed"});
  const auto claim = [&](std::string& text, Transaction& transaction) {
    PassGift stored = ChatHandler::GetCookPassClaimMsg(text);
    if (stored.IsClaimedBy(playerId)) return transaction.Cancel();
    stored.claimers.push_back(playerId);
    text = ChatHandler::SetCookPassClaimUsersMsg(stored.rewardType, stored.amount, stored.claimers);
    found->coins = stored.Coins();
  };
  // Under the player's own team, where the gift stays when its buyer leaves.
  Team_Chat_Operations::ChangeMessage(CurrentUser::User()->TeamID, gift, claim)
      .Then(Forever(), [found](CloudResult result) {
        if (WentThrough(result, *found)) PayCoins(found->coins);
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
