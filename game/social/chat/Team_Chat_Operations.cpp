/*
 * Posts, deletes and reads team chat messages. Posting and deleting go through Documents::Do as
 * deeds, while FetchChatHistory reads the chat's collection and joins it with the loaded players.
 * These paths first ask MayUseChat and answer at once if the chat cannot be used. The deletion of
 * all chats takes its own path with operator access.
 */
#include "game/social/chat/Team_Chat_Operations.h"

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/Operator.h"
#include "engine/objects/Log.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/InternetChecker.h"
#include "game/deeds/TeamChat.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/chat/LostPosts.h"
#include "game/social/chat/RestTime.h"
#include "game/social/chat/screen/ChatTeamPanel.h"

namespace {

constexpr float kSecondsBeforeDeletingAll = 0.01f;

bool MayUseChat() { return !APIHandler::IsSwitchedOff() && InternetChecker::IsConnectedtoInternet(); }

void MarkTeamsBusy(bool busy) {
  if (APIHandler::THIS) APIHandler::THIS->isUpdateTeams = busy;
}

// If the chat cannot be used, `done` is called before this method returns. Otherwise it is called
// when the answer arrives, so callers must cope with both orders.
void DoAndAnswer(DeedCall deed, const Callback<bool>& done) {
  if (!MayUseChat()) return done(false);
  const Promise<DeedAnswer> answer = Documents::Do(std::move(deed));
  CloudErrors::LogIfFailed(answer, "a team's chat");
  answer.Then(Forever(), [done](const DeedAnswer& answer) { done(answer.IsDone()); });
}

}  // namespace

Promise<CloudResult> Team_Chat_Operations::PostMessage(const MessageTypesClass& message, int64_t earlierTry) {
  if (message.Message.empty()) {
    if (message.Kind() == MessageType::ChatType) Log::Error("CantPostMsg");
    return Promise<CloudResult>::Done(CloudResult::Cancelled);
  }
  if (!MayUseChat()) return Promise<CloudResult>::Done(CloudResult::Offline);
  const std::string post = Concat(message.TeamID, " ", message.Messagetype, ":", message.Message);
  // Tells the deed from which second on an earlier copy of this post may exist. A known try is
  // moved back by kMaxApart to allow for a difference between the two times. Without one,
  // LostPosts is asked for the same team, kind and text, for example "T1 ChatType:Hello".
  const int64_t since = earlierTry > 0 ? earlierTry - LostPosts::kMaxApart : LostPosts::EarlierTry(post);
  return Documents::Do(TeamChat::Say(message.TeamID, message.Kind(), message.Message, since))
      .Then(Forever(), [post, second = message.Messagetime](const DeedAnswer& answer) {
        LostPosts::Note(post, second, answer.result);
        // This must come before ResultOf, which knows only the reason "often" and would turn a
        // cancelled answer with this reason into Refused.
        if (answer.Why() == "left") return CloudResult::Missing;
        return RestTime::ResultOf(answer, ChatTeamPanel::kAskTimeKey);
      });
}

void Team_Chat_Operations::DeleteMessage(const std::string& teamId, const MessageTypesClass& message) {
  WaitForDeleteMessage(teamId, message, {});
}

void Team_Chat_Operations::WaitForDeleteMessage(const std::string& teamId, const MessageTypesClass& message,
                                                Callback<bool> callback) {
  DoAndAnswer(TeamChat::Delete(teamId, message.UserID, message.Messagetime), callback);
}

void Team_Chat_Operations::DeleteAllChatTypeMessages(const std::string& teamId, Callback<bool> callback) {
  DoAndAnswer(TeamChat::Clear(teamId), callback);
}

void Team_Chat_Operations::FetchChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback) {
  const CollectionRef chat = FirebaseDocumentPaths::GetLBTeamChatHistory(teamId);
  if (!MayUseChat() || !chat) return callback(false, {});
  chat.Get().Then(Forever(), [teamId, callback](const DocumentList& members) {
    MessageList messages;
    for (const Document& member : members) {
      // A chat has one document for each sender, and its id is the player's id.
      const UserPtr sender = AllUsers::GetUserDetail(member.Id());
      if (!sender) continue;
      for (const auto& [name, value] : member.GetFields()) {
        if (const auto stored = StoredMessage::Read(name, value))
          messages.push_back(ToRecord(*stored, teamId, *sender));
      }
    }
    // The list lives only during this call. A callback that needs it later must copy it.
    callback(members.IsFound(), messages);
  });
}

// Does not ask APIHandler::IsSwitchedOff, so it also runs while the community is switched off. The
// routine runs on APIHandler::THIS, and without that object nothing happens.
void Team_Chat_Operations::DeleteAllChat() {
  if (InternetChecker::IsConnectedtoInternet() && APIHandler::THIS)
    APIHandler::THIS->Run(WaitForDeleteAllChatHistory({}));
}

Routine Team_Chat_Operations::WaitForDeleteAllChatHistory(Callback<bool> isDeleteSuccessCall) {
  MarkTeamsBusy(true);
  co_await Seconds(kSecondsBeforeDeletingAll);
  const CollectionRef roots = FirebaseDocumentPaths::GetLBTeamChatPath();
  const std::optional<DocumentList> chats = co_await roots.Get();
  MarkTeamsBusy(false);
  if (!chats || !chats->IsFound()) co_return isDeleteSuccessCall(false);
  // The deletions are started but not awaited. The `true` below means that the chats were found,
  // and a deletion that fails appears only in the log.
  for (const Document& chat : *chats)
    CloudErrors::LogIfFailed(AsOperator().At(chat.path).Delete(), "the end of a chat");
  isDeleteSuccessCall(true);
}
