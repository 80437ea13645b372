#include "game/social/friends/data/FriendsDocuments.h"

#include "engine/cloud/Documents.h"
#include "engine/json/Json.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"

namespace {

using FriendsNames = FriendsDocuments::DataStructure;

Promise<bool> TransactFriends(std::function<void(Transaction&)> attempt) {
  const Promise<CloudResult> write = Documents::Transact(std::move(attempt));
  WriteAnswers::LogIfFailed(write, "friends' records");
  return write.Then(Forever(), [](CloudResult result) { return result == CloudResult::Done; });
}

// A player's record within a transaction: a new one while he has no document.
class StoredFriends {
 public:
  StoredFriends(Transaction& transaction, const std::string& userId)
      : transaction(transaction), place(FriendsDocuments::OfPlayer(userId)) {
    const Document read = transaction.Get(place);
    if (read.IsFound()) {
      const auto stored = UserGameFriendsData::Read(read[FriendsNames::DocumentGameFriendsData].Text());
      isReadable = stored.has_value();
      if (stored) record = *stored;
    }
    before = Json::Write(record);
  }

  void WriteIfChanged() const {
    std::string text = Json::Write(record);
    if (text != before) transaction.Merge(place, {{FriendsNames::DocumentGameFriendsData, std::move(text)}});
  }

  UserGameFriendsData record;
  // One that cannot be read counts as empty, and nothing may be added to it.
  bool isReadable = true;

 private:
  Transaction& transaction;
  DocumentRef place;
  std::string before;
};

std::optional<GameFriendshipData> ReadFriendship(Transaction& transaction, const std::string& id) {
  const Document read = transaction.Get(FriendsDocuments::OfFriendship(id));
  auto friendship = GameFriendshipData::Read(read[FriendsNames::DocumentGameFriendShipData].Text());
  // Anybody can point a friend list at a document of his own making, which he would read along.
  const bool isPrivate = friendship && friendship->friendIds.size() == 2 &&
                         read[FriendsDocuments::kFriendIdsField] == FieldValue::ListOf(friendship->friendIds);
  return isPrivate ? friendship : std::nullopt;
}

void ChangeStoredFriendship(Transaction& transaction, const std::string& id,
                            const std::function<bool(GameFriendshipData&)>& change) {
  std::optional<GameFriendshipData> stored = ReadFriendship(transaction, id);
  if (!stored) return transaction.Cancel();
  stored->FillEmptyMarks();
  if (!change(*stored)) return transaction.Cancel();
  transaction.Merge(FriendsDocuments::OfFriendship(id),
                    {{FriendsNames::DocumentGameFriendShipData, Json::Write(*stored)}});
}

void Befriend(StoredFriends& stored, const std::string& ownId, const GameFriend& other) {
  GameFriendsUtilities::RemoveGameFriendRequest(stored.record, {ownId, other.userID});
  GameFriendsUtilities::RemoveGameFriendRequest(stored.record, {other.userID, ownId});
  GameFriendsUtilities::RemoveGameFriend(stored.record, other.userID);
  stored.record.gameFriends.push_back(other);
  stored.WriteIfChanged();
}

}  // namespace

DocumentRef FriendsDocuments::OfPlayer(std::string_view userId) {
  return Documents::In(DataStructure::UserGameFriendDataBase).At(userId);
}

DocumentRef FriendsDocuments::OfFriendship(std::string_view friendshipId) {
  return Documents::In(DataStructure::UserGameFriendshipDataBase).At(friendshipId);
}

Promise<bool> FriendsDocuments::AddRequest(const GameFriendRequest& request) {
  using namespace GameFriendsUtilities;
  return TransactFriends([=](Transaction& transaction) {
    StoredFriends sender(transaction, request.sentFromUser);
    StoredFriends receiver(transaction, request.sentToUser);
    if (!sender.isReadable || !receiver.isReadable || DoesGameFriendExist(sender.record, request.sentToUser) ||
        DoesGameFriendRequestExist(sender.record, {request.sentToUser, request.sentFromUser}))
      return transaction.Cancel();
    for (StoredFriends* const side : {&sender, &receiver}) {
      if (!DoesGameFriendRequestExist(side->record, request)) side->record.gameFriendRequests.push_back(request);
      side->WriteIfChanged();
    }
  });
}

Promise<bool> FriendsDocuments::DeleteRequest(const GameFriendRequest& request) {
  return TransactFriends([=](Transaction& transaction) {
    for (const std::string& id : {request.sentFromUser, request.sentToUser}) {
      if (!OfPlayer(id)) continue;
      StoredFriends side(transaction, id);
      GameFriendsUtilities::RemoveGameFriendRequest(side.record, request);
      side.WriteIfChanged();
    }
  });
}

Promise<bool> FriendsDocuments::MakeFriends(const GameFriendRequest& request, const std::string& newFriendshipId) {
  return TransactFriends([=](Transaction& transaction) {
    StoredFriends sender(transaction, request.sentFromUser);
    StoredFriends receiver(transaction, request.sentToUser);
    if (!sender.isReadable || !receiver.isReadable) return transaction.Cancel();
    const GameFriend* known = GameFriendsUtilities::FindGameFriend(sender.record, request.sentToUser);
    if (!known) known = GameFriendsUtilities::FindGameFriend(receiver.record, request.sentFromUser);
    const bool keepsId = known && OfFriendship(known->friendshipUniqueID);
    const std::string id = keepsId ? known->friendshipUniqueID : newFriendshipId;

    Befriend(sender, request.sentFromUser, {request.sentToUser, id});
    Befriend(receiver, request.sentToUser, {request.sentFromUser, id});
    if (ReadFriendship(transaction, id)) return;
    GameFriendshipData friendship;
    friendship.friendshipUniqueID = id;
    friendship.friendIds = {request.sentFromUser, request.sentToUser};
    friendship.FillEmptyMarks();
    transaction.Merge(OfFriendship(id), {{DataStructure::DocumentGameFriendShipData, Json::Write(friendship)},
                                         {kFriendIdsField, FieldValue::ListOf(friendship.friendIds)}});
  });
}

Promise<bool> FriendsDocuments::PartFriends(const std::string& ownId, const std::string& friendId) {
  return TransactFriends([=](Transaction& transaction) {
    for (const auto& [id, other] : {std::pair(ownId, friendId), std::pair(friendId, ownId)}) {
      if (!OfPlayer(id)) continue;
      StoredFriends side(transaction, id);
      GameFriendsUtilities::RemoveGameFriend(side.record, other);
      side.WriteIfChanged();
    }
  });
}

Promise<bool> FriendsDocuments::ChangeFriendship(const std::string& friendshipId,
                                                 std::function<bool(GameFriendshipData&)> change) {
  return TransactFriends([=](Transaction& transaction) { ChangeStoredFriendship(transaction, friendshipId, change); });
}

Promise<bool> FriendsDocuments::GiveLife(const std::string& friendshipId, const GameFriendChatData& request,
                                         const LBUserDetail& helper) {
  return TransactFriends([=](Transaction& transaction) {
    ChangeStoredFriendship(transaction, friendshipId, [&](GameFriendshipData& stored) {
      GameFriendChatData* const entry = stored.Find(request);
      if (!entry) return false;
      LifeRequest lives = ChatHandler::GetHeartCountFromStringFormat(entry->chatMessage);
      if (lives.IsFull() || lives.HasHelpedToday(helper.ID)) return false;
      lives.AddGiver(helper.ID);
      entry->chatMessage = lives.ToText();
      LifeReqSendGetFunctionality::AddLifeRequest(transaction, request.chatUserID, helper);
      return true;
    });
  });
}
