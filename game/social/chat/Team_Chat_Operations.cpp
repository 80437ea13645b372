#include "game/social/chat/Team_Chat_Operations.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/Log.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/chat/LostPosts.h"

namespace {

constexpr float kSecondsBeforeDeletingAll = 0.01f;

bool MayUseChat() { return !APIHandler::IsSwitchedOff() && InternetChecker::IsConnectedtoInternet(); }

void AnswerWhenWritten(const Promise<CloudResult>& write, const Callback<bool>& done) {
  WriteAnswers::LogIfFailed(write, "a team's chat");
  write.Then(Forever(), [done](CloudResult result) { done(result == CloudResult::Done); });
}

void MarkTeamsBusy(bool busy) {
  if (APIHandler::THIS) APIHandler::THIS->isUpdateTeams = busy;
}

// None also when a message of another kind has taken its second.
std::optional<StoredMessage> ReadStored(Transaction& transaction, const DocumentRef& place,
                                        const MessageTypesClass& message) {
  const std::string name = message.FieldName();
  const std::optional<StoredMessage> stored = StoredMessage::Read(name, transaction.Get(place)[name]);
  return stored && stored->kind == message.Kind() ? stored : std::nullopt;
}

Fields DeletionsOf(const Document& member, const std::vector<MessageType>& kinds) {
  Fields deletions;
  for (const auto& [name, value] : member.GetFields()) {
    const std::optional<StoredMessage> stored = StoredMessage::Read(name, value);
    if (stored && std::ranges::count(kinds, stored->kind) > 0) deletions[name] = FieldValue::DeleteField();
  }
  return deletions;
}

// A document takes only so much, and then he could say nothing more in this team.
void ForgetOldest(const Document& own, Fields& changes) {
  constexpr size_t kMostOwnMessages = 100;
  const Fields talk = DeletionsOf(own, {MessageType::ChatType, MessageType::EmojiType});
  const size_t surplus = talk.size() - std::min(talk.size(), kMostOwnMessages - 1);
  changes.insert(talk.begin(), std::next(talk.begin(), ptrdiff_t(surplus)));
}

void DeleteKinds(const std::string& teamId, const std::vector<MessageType>& kinds, const Callback<bool>& done) {
  const CollectionRef chat = FirebaseDocumentPaths::GetLBTeamChatHistory(teamId);
  if (!MayUseChat() || !chat) return done(false);
  chat.Get().Then(Forever(), [chat, kinds, done](const DocumentList& members) {
    if (!members.IsFound()) return done(false);
    WriteBatch batch = Documents::Batch();
    for (const Document& member : members) {
      Fields deletions = DeletionsOf(member, kinds);
      if (!deletions.empty()) batch.Merge(chat.At(member.Id()), std::move(deletions));
    }
    AnswerWhenWritten(batch.Commit(), done);
  });
}

}  // namespace

Promise<CloudResult> Team_Chat_Operations::PostMessage(const MessageTypesClass& message) {
  if (message.Message.empty()) {
    if (message.Kind() == MessageType::ChatType) Log::Error("CantPostMsg");
    return Promise<CloudResult>::Done(CloudResult::Cancelled);
  }
  const DocumentRef place = FirebaseDocumentPaths::GetChatUserDoc(message.TeamID, message.UserID);
  if (!MayUseChat() || !place) return Promise<CloudResult>::Done(CloudResult::Offline);
  const std::string post = Concat(place.Path(), " ", message.Messagetype, ":", message.Message);
  const auto write = [place, message, earlier = LostPosts::EarlierTry(post)](Transaction& transaction) {
    const Document own = transaction.Get(place);
    const auto isPosted = [&](const auto& field) {
      const std::optional<StoredMessage> stored = StoredMessage::Read(field.first, field.second);
      return stored && stored->time >= earlier && stored->kind == message.Kind() &&
             LostPosts::IsSame(int(stored->kind), stored->text, message.Message);
    };
    if (earlier > 0 && std::ranges::any_of(own.GetFields(), isPosted)) return;
    MessageTypesClass posted = message;
    posted.Messagetime = FirstFreeSecond(own, message.Messagetime);
    Fields fields = posted.ToDictionary_NewTandrel();
    ForgetOldest(own, fields);
    transaction.Merge(place, std::move(fields));
  };
  return Documents::Transact(write).Then(Forever(), [post, second = message.Messagetime](CloudResult result) {
    LostPosts::Note(post, second, result);
    return result;
  });
}

void Team_Chat_Operations::ModifiedMessage(const std::string& teamId, const MessageTypesClass& message) {
  const auto replace = [now = message.Message](std::string& text, Transaction&) { text = now; };
  WriteAnswers::LogIfFailed(ChangeMessage(teamId, message, replace), "a chat message's new text");
}

Promise<CloudResult> Team_Chat_Operations::ChangeMessage(const std::string& teamId, const MessageTypesClass& message,
                                                         std::function<void(std::string&, Transaction&)> change) {
  const DocumentRef place = FirebaseDocumentPaths::GetChatUserDoc(teamId, message.UserID);
  if (APIHandler::IsSwitchedOff() || !place) return Promise<CloudResult>::Done(CloudResult::Cancelled);
  return Documents::Transact([place, message, change = std::move(change)](Transaction& transaction) {
    std::optional<StoredMessage> stored = ReadStored(transaction, place, message);
    if (!stored) return transaction.Cancel();
    MessageTypesClass changed = message;
    changed.Message = std::move(stored->text);
    change(changed.Message, transaction);
    transaction.Update(place, changed.ToDictionary_NewTandrel());
  });
}

void Team_Chat_Operations::DeleteMessage(const std::string& teamId, const MessageTypesClass& message) {
  if (!APIHandler::IsSwitchedOff()) WaitForDeleteMessage(teamId, message, {});
}

void Team_Chat_Operations::WaitForDeleteMessage(const std::string& teamId, const MessageTypesClass& message,
                                                Callback<bool> callback) {
  const DocumentRef place = FirebaseDocumentPaths::GetChatUserDoc(teamId, message.UserID);
  if (!place) return callback(false);
  const auto remove = [place, message](Transaction& transaction) {
    if (!ReadStored(transaction, place, message)) return transaction.Cancel();
    transaction.Update(place, {{message.FieldName(), FieldValue::DeleteField()}});
  };
  AnswerWhenWritten(Documents::Transact(remove), callback);
}

void Team_Chat_Operations::DeleteAllRequestToJoinMessages(const std::string& teamId, Callback<bool> callback) {
  DeleteKinds(teamId, {MessageType::RequestToJoinTeamType}, callback);
}

void Team_Chat_Operations::DeleteAllChatTypeMessages(const std::string& teamId, Callback<bool> callback) {
  using enum MessageType;
  DeleteKinds(teamId,
              {ChatType, EmojiType, ModifyTeamType, LeaveType, JoinedTeamType, DemoteType, PromoteType,
               RequestInviteToJoinTeam},
              callback);
}

void Team_Chat_Operations::DeleteRequestingHeartMessages(const std::string& teamId, const std::string& userId,
                                                         Callback<bool> callback) {
  const DocumentRef place = FirebaseDocumentPaths::GetChatUserDoc(teamId, userId);
  if (!MayUseChat() || !place) return callback(false);
  const auto remove = [place](Transaction& transaction) {
    const Document member = transaction.Get(place);
    Fields deletions = DeletionsOf(member, {MessageType::RequestingHeartType});
    if (deletions.empty()) return transaction.Cancel();
    if (deletions.size() == member.GetFields().size()) {
      transaction.Delete(place);
    } else {
      transaction.Update(place, std::move(deletions));
    }
  };
  AnswerWhenWritten(Documents::Transact(remove), callback);
}

void Team_Chat_Operations::FetchChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback) {
  const CollectionRef chat = FirebaseDocumentPaths::GetLBTeamChatHistory(teamId);
  if (!MayUseChat() || !chat) return callback(false, {});
  chat.Get().Then(Forever(), [teamId, callback](const DocumentList& members) {
    MessageList messages;
    for (const Document& member : members) {
      const UserPtr sender = AllUsers::GetUserDetail(member.Id());
      if (!sender) continue;
      for (const auto& [name, value] : member.GetFields()) {
        if (const auto stored = StoredMessage::Read(name, value)) messages.push_back(stored->ToRecord(teamId, *sender));
      }
    }
    callback(members.IsFound(), messages);
  });
}

void Team_Chat_Operations::DeleteChat(const std::string& teamId) {
  if (!MayUseChat() || PlayerTexts::IsBlank(teamId)) return;
  if (const DocumentRef root = FirebaseDocumentPaths::GetLBTeamChatHistoryRoot(teamId)) {
    WriteAnswers::LogIfFailed(root.Delete(), "the end of a team's chat");
  }
  for (const UserPtr& member : AllTeams::GetTeamMembers(teamId)) {
    member->TeamID.clear();
    const DocumentRef record = FirebaseDocumentPaths::GetLBUserData(member->ID);
    const auto release = [record, teamId](Transaction& transaction) {
      // He may have moved on without this device having heard of it.
      if (transaction.Get(record)[LBUserDetail::TeamID_Path].Text() != teamId) return;
      transaction.Update(record, UserManager::Stamped({{LBUserDetail::TeamID_Path, ""}}));
    };
    WriteAnswers::LogIfFailed(Documents::Transact(release), "a member's team");
  }
}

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
  for (const Document& chat : *chats) WriteAnswers::LogIfFailed(roots.At(chat.Id()).Delete(), "the end of a chat");
  isDeleteSuccessCall(true);
}
