/*
 * Posts the notices that tell a team's chat what happened to the team or a member. The public
 * methods only choose a message type and an ending; PostNotice puts the ending after the player's
 * display name and hands the message to ChatHandler. It therefore needs ChatHandler::Instance to
 * exist. A failure goes to the log, and joining and join requests also pass the outcome to their
 * caller's callback.
 */
#include "game/social/chat/MessageSendHalper.h"

#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/chat/ChatHandler.h"

namespace {

// For a player named "Ann", the ending " has left this Team" gives "Ann has left this Team", so an
// ending must start with a space. Without a player or a chat handler nothing is sent, and `done`
// gets false before this returns.
void PostNotice(const UserPtr& about, const std::string& teamId, MessageType kind, const char* ending,
                Callback<bool> done = {}) {
  if (!about || !ChatHandler::Instance) {
    Log::Error("The notice ", EnumName(kind), " could not be posted");
    return done(false);
  }
  const Promise<CloudResult> posting =
      ChatHandler::Instance->SendMessage(MessageTypesClass::From(*about, teamId, kind, about->DisplayName + ending));
  WriteAnswers::LogIfFailed(posting, Concat("the notice ", EnumName(kind)));
  // Only Done becomes true. Cancelled, Offline and other results all reach the callback as false.
  posting.Then(Forever(), [done](CloudResult result) { done(result == CloudResult::Done); });
}

}  // namespace

void MessageSendHalper::SendCreateTeamMessage(const UserPtr& msgUser, const std::string& teamId) {
  PostNotice(msgUser, teamId, MessageType::StartNewTeamType, " has started a new Team");
}

void MessageSendHalper::SendJoinedMessage(const UserPtr& msgUser, const std::string& teamId,
                                          Callback<bool> SendCallBack) {
  PostNotice(msgUser, teamId, MessageType::JoinedTeamType, " has joined the Team", std::move(SendCallBack));
}

void MessageSendHalper::SendLeftTeamMessage(const UserPtr& msgUser, const std::string& teamId) {
  PostNotice(msgUser, teamId, MessageType::LeaveType, " has left this Team");
}

void MessageSendHalper::SendJoinRequest(const UserPtr& msgUser, const TeamPtr& team, Callback<bool> SendCallBack) {
  PostNotice(msgUser, team ? team->TeamID : "", MessageType::RequestToJoinTeamType, " wants to join the Team",
             std::move(SendCallBack));
}

void MessageSendHalper::SendModifyTeamMessage(const UserPtr& msgUser, const std::string& teamId) {
  PostNotice(msgUser, teamId, MessageType::ModifyTeamType, " has modify the Team");
}

void MessageSendHalper::SendPromoteMessage(const UserPtr& msgUser, const std::string& teamId) {
  PostNotice(msgUser, teamId, MessageType::PromoteType, " has been promoted by the Leader");
}

void MessageSendHalper::SendDemoteMessage(const UserPtr& msgUser, const std::string& teamId) {
  PostNotice(msgUser, teamId, MessageType::DemoteType, " has been demoted by the Leader");
}
