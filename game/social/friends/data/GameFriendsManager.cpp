#include "game/social/friends/data/GameFriendsManager.h"

#include <algorithm>
#include <array>

#include "engine/cloud/Documents.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/deeds/FriendDeeds.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/chat/LostPosts.h"
#include "game/social/chat/RestTime.h"
#include "game/social/friends/chat/GameFriendChatPopUpController.h"
#include "game/social/friends/data/MyGameFriendListener.h"

REGISTER(GameFriendsManager);

namespace {

constexpr int kMinIdSuffix = 10000;
constexpr int kEndOfIdSuffixes = 99999;

// The events after which somebody else may be signed in. A sign-out raises only `onUserProfileChange`.
std::array<Event<>*, 3> PlayerChanges() {
  return {&GameDelegates::onUserDataParsed, &GameDelegates::onUserDataChaged, &GameDelegates::onUserProfileChange};
}

Promise<DeedAnswer> NotDone() { return Promise<DeedAnswer>::Done({}); }

Promise<DeedAnswer> Do(DeedCall deed) {
  const Promise<DeedAnswer> answer = Documents::Do(std::move(deed));
  CloudErrors::LogIfFailed(answer, "friends' records");
  return answer;
}

// Sends a friend request. If the other player has just sent one too, accepts theirs instead.
Promise<DeedAnswer> AskOrAccept(const std::string& player) {
  return Do(FriendDeeds::SendRequest(player)).Then(Forever(), [player](const DeedAnswer& answer) {
    if (answer.Why() != "asked") return Promise<DeedAnswer>::Done(answer);
    return Do(FriendDeeds::Accept(player, GameFriendsManager::GenerateUniqueFriendShipID()));
  });
}

Promise<DeedAnswer> DropRequest(const GameFriendRequest& request) {
  return Do(FriendDeeds::DropRequest(request.sentFromUser, request.sentToUser));
}

// Deletes requests whose sender's account no longer exists. Such requests have no row, so the player could never answer
// them, and the badge would go on counting them.
void DeleteRequestsOfTheGone() {
  for (const GameFriendRequest& request : GameFriendsManager::Instance->userGameFriendsData.gameFriendRequests) {
    if (request.sentToUser != GameFriendsManager::UserID() || AllUsers::GetUserDetail(request.sentFromUser)) continue;
    const DocumentRef sender = FirebaseDocumentPaths::GetLBUserData(request.sentFromUser);
    if (!sender) {
      DropRequest(request);
      continue;
    }
    // The list of requests may have changed since the players were loaded. So look for the document itself.
    sender.Await().Then(GameFriendsManager::Instance, [request](const Document& record) {
      if (record.result == CloudResult::Missing) DropRequest(request);
    });
  }
}

void LoadPlayersNamedIn(const UserGameFriendsData& record) {
  std::vector<std::string> ids;
  for (const GameFriendRequest& request : record.gameFriendRequests) ids.push_back(request.sentFromUser);
  for (const GameFriendRequest& request : record.gameFriendRequests) ids.push_back(request.sentToUser);
  for (const GameFriend& gameFriend : record.gameFriends) ids.push_back(gameFriend.userID);
  if (std::ranges::all_of(ids, [](const std::string& id) { return AllUsers::GetUserDetail(id) != nullptr; })) return;
  LoadTeamUsersFromFirebase::AwaitUsersData(ids).Then(GameFriendsManager::Instance, [] {
    DeleteRequestsOfTheGone();
    GameFriendsManager::onPlayersLoaded.Raise();
  });
}

}  // namespace

void GameFriendsManagerData::Describe(Description<GameFriendsManagerData>& type) {
  type.Field("heartRequestRestTimeInMinutes", &GameFriendsManagerData::heartRequestRestTimeInMinutes)
      .Field("teammateRequestRestTimeInMinutes", &GameFriendsManagerData::teammateRequestRestTimeInMinutes);
}

void GameFriendsManager::Describe(Description<GameFriendsManager>& type) {
  type.Field("gameFriendsManagerData", &GameFriendsManager::gameFriendsManagerData);
}

DateTime GameFriendsManager::Now() { return ServerClockPort::Get().GetServerDateTime(); }

std::string GameFriendsManager::UserID() { return CurrentUser::User()->ID; }

std::string GameFriendsManager::GenerateUniqueFriendShipID() {
  return Concat(Now().ToText("yyMMddHHmmssff"), Random::Range(kMinIdSuffix, kEndOfIdSuffixes));
}

bool GameFriendsManager::IsReady() { return !PlayerTexts::IsBlank(UserID()) && FirebaseInit::IsInitSuccess(); }

void GameFriendsManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
}

void GameFriendsManager::OnEnabled() {
  for (Event<>* const event : PlayerChanges()) event->AddWhileEnabled(this, &GameFriendsManager::FollowPlayer);
}

void GameFriendsManager::OnDisabled() {
  // If a second manager is created, OnCreated destroys it. It must not stop the listeners of the first one.
  if (!Instance || Instance.Get() == this) RemoveAllFirebaseListerners();
}

void GameFriendsManager::FollowPlayer() {
  if (listenedId != UserID()) {
    ClearManagerData();
    listenedId = UserID();
    RaiseOnGameFriendsDataChanged();
  }
  if (MyLoginManager::IsLoggedIn() && !listening.IsActive()) LoadData();
}

void GameFriendsManager::LoadData() {
  if (!isInitialized) InitializeGameFriendsManagerData(true);
}

void GameFriendsManager::InitializeGameFriendsManagerData(bool wantLoad) {
  DebugClass::DebugErrorMessage("InitializeGameFriendsManagerData: ", wantLoad ? "True" : "False");
  if (!MyLoginManager::IsLoggedIn() || UserID().empty()) return;
  isInitializing = true;
  ListenGameFriendsData({this, &GameFriendsManager::OnInitializationFinished});
}

void GameFriendsManager::OnInitializationFinished() {
  isInitializing = false;
  isInitialized = true;
}

void GameFriendsManager::ClearManagerData() {
  isInitializing = isInitialized = false;
  userGameFriendsData = storedFriends = {};
  myGameFriendshipsData.clear();
  storedFriendships.clear();
  heartHelpsChats.clear();
  RemoveAllFirebaseListerners();
}

void GameFriendsManager::RemoveAllFirebaseListerners() {
  listening.Stop();
  MyGameFriendListener::RemoveFirebaseListerners();
}

void GameFriendsManager::ListenGameFriendsData(Callback<> onFirstSnapshot) {
  if (!IsReady()) return;
  listening.Stop();
  listenedId = UserID();
  listening =
      FriendsDocuments::OfPlayer(listenedId).Listen(this, [this, onFirstSnapshot](const DocumentChanges& heard) {
        if (const Document document = heard.Single(); document.IsFound()) {
          if (!MyLoginManager::IsLoggedIn()) return RemoveAllFirebaseListerners();
          SetUserGameFriendsData(document[DataStructure::DocumentGameFriendsData].Text());
        }
        if (heard.isFirst) onFirstSnapshot();
      });
}

FriendshipPtr GameFriendsManager::GetGameFriendshipDataWithUser(std::string_view userId) const {
  const std::string own = UserID();
  const auto found = std::ranges::find_if(myGameFriendshipsData, [&](const FriendshipPtr& held) {
    return std::ranges::count(held->friendIds, userId) > 0 && std::ranges::count(held->friendIds, own) > 0;
  });
  return found == myGameFriendshipsData.end() ? nullptr : *found;
}

FriendshipPtr GameFriendsManager::GetGameFriendshipDataWithFriendShipId(std::string_view friendshipId) const {
  const auto found = std::ranges::find(myGameFriendshipsData, friendshipId, &GameFriendshipData::friendshipUniqueID);
  return found == myGameFriendshipsData.end() ? nullptr : *found;
}

int GameFriendsManager::GetRequestToRespondCount() const {
  return int(std::ranges::count(userGameFriendsData.gameFriendRequests, UserID(), &GameFriendRequest::sentToUser));
}

bool GameFriendsManager::IsUserFriend(std::string_view userId) const {
  return GameFriendsUtilities::DoesGameFriendExist(userGameFriendsData, userId);
}

bool GameFriendsManager::IsAlreadyRequestSent(std::string_view userId) const {
  return std::ranges::count(userGameFriendsData.gameFriendRequests, userId, &GameFriendRequest::sentToUser) > 0;
}

bool GameFriendsManager::IsUserRequested(std::string_view userId) const {
  return std::ranges::count(userGameFriendsData.gameFriendRequests, userId, &GameFriendRequest::sentFromUser) > 0;
}

void GameFriendsManager::SetUserGameFriendsData(std::string_view json) {
  if (auto record = Json::Read<UserGameFriendsData>(json)) {
    storedFriends = std::move(*record);
    SetFriendsRecord(storedFriends);
  } else {
    SetFriendsRecord(userGameFriendsData);
  }
}

void GameFriendsManager::SetFriendsRecord(UserGameFriendsData record) {
  const std::string own = UserID();
  GameFriendsUtilities::RemoveGameFriendRequest(record, {own, own});
  for (const GameFriend& gameFriend : record.gameFriends) {
    GameFriendsUtilities::RemoveGameFriendRequest(record, {own, gameFriend.userID});
    GameFriendsUtilities::RemoveGameFriendRequest(record, {gameFriend.userID, own});
  }
  userGameFriendsData = std::move(record);

  // Remove the chats of friendships that have ended. Their documents have no listener any more, so nothing else would
  // report the end.
  bool hasLostOne = false;
  for (const FriendshipPtr& held : std::vector(myGameFriendshipsData)) {
    if (!GameFriendsUtilities::DoesGameFriendExistWithFriendShipId(userGameFriendsData, held->friendshipUniqueID))
      hasLostOne |= DropFriendship(held->friendshipUniqueID);
  }
  // Read the friends before their chats. There can be many chats, and they are read one by one.
  LoadPlayersNamedIn(userGameFriendsData);
  MyGameFriendListener::StartListenerIfNot();
  if (hasLostOne) RaiseOnGameFriendshipDataRemoved();
  RaiseOnGameFriendsDataChanged();
}

Promise<DeedAnswer> GameFriendsManager::RevertUnlessDone(const Promise<DeedAnswer>& deed) {
  return deed.Then(this, [this](const DeedAnswer& answer) {
    if (!answer.IsDone()) SetFriendsRecord(storedFriends);
    return answer;
  });
}

bool GameFriendsManager::DropFriendship(const std::string& friendshipId) {
  const FriendshipPtr held = GetGameFriendshipDataWithFriendShipId(friendshipId);
  storedFriendships.erase(friendshipId);
  return std::erase(myGameFriendshipsData, held) > 0;
}

void GameFriendsManager::SetUserGameFriendShipData(std::string_view json) {
  std::optional<GameFriendshipData> friendship = Json::Read<GameFriendshipData>(json);
  if (!friendship) return;
  DropFriendship(friendship->friendshipUniqueID);
  friendship->FillEmptyMarks();
  storedFriendships[friendship->friendshipUniqueID] = *friendship;
  myGameFriendshipsData.push_back(std::make_shared<GameFriendshipData>(*friendship));
  SetHeartHelpChats(*friendship);
  RaiseOnGameFriendshipDataChaged();
}

void GameFriendsManager::RemoveFriendShipData(std::string_view json) {
  const std::optional<GameFriendshipData> friendship = Json::Read<GameFriendshipData>(json);
  if (!friendship) return;
  DropFriendship(friendship->friendshipUniqueID);
  RaiseOnGameFriendshipDataRemoved();
}

Promise<DeedAnswer> GameFriendsManager::SendFriendRequest(const std::string& userId) {
  return SendFriendRequest(GameFriendRequest{UserID(), userId});
}

Promise<DeedAnswer> GameFriendsManager::SendFriendRequest(GameFriendRequest request) {
  using GameFriendsUtilities::DoesGameFriendRequestExist;
  if (!IsReady() || request.sentToUser.empty() || request.sentToUser == UserID() ||
      DoesGameFriendRequestExist(userGameFriendsData, request) ||
      DoesGameFriendRequestExist(userGameFriendsData, {request.sentToUser, request.sentFromUser}))
    return NotDone();
  const Promise<DeedAnswer> deed = RevertUnlessDone(AskOrAccept(request.sentToUser));
  if (request.sentFromUser == UserID()) userGameFriendsData.gameFriendRequests.push_back(std::move(request));
  RaiseOnGameFriendsDataChanged();
  return deed;
}

Promise<DeedAnswer> GameFriendsManager::AcceptGameFriendRequest(const std::string& senderId) {
  return AcceptGameFriendRequest(GameFriendRequest{senderId, UserID()});
}

Promise<DeedAnswer> GameFriendsManager::AcceptGameFriendRequest(GameFriendRequest request) {
  if (!IsReady() || !GameFriendsUtilities::DoesGameFriendRequestExist(userGameFriendsData, request) ||
      IsUserFriend(request.sentFromUser))
    return NotDone();
  const std::string friendshipId = GenerateUniqueFriendShipID();
  GameFriendsUtilities::RemoveGameFriendRequest(userGameFriendsData, request);
  userGameFriendsData.gameFriends.push_back({request.sentFromUser, friendshipId});
  const Promise<DeedAnswer> deed = RevertUnlessDone(Do(FriendDeeds::Accept(request.sentFromUser, friendshipId)));
  MyGameFriendListener::StartListenerIfNot();
  return deed.Then(this, [](const DeedAnswer& answer) {
    if (answer.IsDone()) RaiseOnGameFriendsDataChanged();
    return answer;
  });
}

Promise<DeedAnswer> GameFriendsManager::AddNewGameFriend(const std::string& userId) {
  if (userId == UserID() || IsUserFriend(userId)) return NotDone();
  return IsUserRequested(userId) ? AcceptGameFriendRequest(userId) : SendFriendRequest(userId);
}

Promise<DeedAnswer> GameFriendsManager::DeleteGameFriendRequest(const std::string& senderId) {
  const auto& requests = userGameFriendsData.gameFriendRequests;
  const auto first = std::ranges::find(requests, senderId, &GameFriendRequest::sentFromUser);
  return first == requests.end() ? NotDone() : DeleteGameFriendRequest(*first);
}

Promise<DeedAnswer> GameFriendsManager::DeleteGameFriendRequest(GameFriendRequest request) {
  if (!IsReady() || !GameFriendsUtilities::DoesGameFriendRequestExist(userGameFriendsData, request)) return NotDone();
  GameFriendsUtilities::RemoveGameFriendRequest(userGameFriendsData, request);
  const Promise<DeedAnswer> deed = RevertUnlessDone(DropRequest(request));
  RaiseOnGameFriendsDataChanged();
  return deed;
}

Promise<DeedAnswer> GameFriendsManager::RemoveFriend(const std::string& userId) {
  const GameFriend* const held = GameFriendsUtilities::FindGameFriend(userGameFriendsData, userId);
  return held ? RemoveFriend(*held) : NotDone();
}

Promise<DeedAnswer> GameFriendsManager::RemoveFriend(GameFriend gameFriend) {
  if (!IsReady() || !GameFriendsUtilities::DoesGameFriendExist(userGameFriendsData, gameFriend)) return NotDone();
  GameFriendsUtilities::RemoveGameFriend(userGameFriendsData, gameFriend.userID);
  const Promise<DeedAnswer> deed = RevertUnlessDone(Do(FriendDeeds::Unfriend(gameFriend.userID)));
  RaiseOnGameFriendsDataChanged();
  return deed.Then(this, [this, gameFriend](const DeedAnswer& answer) {
    if (answer.IsDone() && DropFriendship(gameFriend.friendshipUniqueID)) RaiseOnGameFriendshipDataChaged();
    return answer;
  });
}

Promise<bool> GameFriendsManager::SendChatToGameFriend(const GameFriendChatData& entry,
                                                       const std::string& friendshipId) {
  return Post(entry, friendshipId).Then(Forever(), [](CloudResult result) { return result == CloudResult::Done; });
}

Promise<CloudResult> GameFriendsManager::Post(const GameFriendChatData& entry, const std::string& friendshipId) {
  if (!IsReady()) return Promise<CloudResult>::Done(CloudResult::Failed);
  const std::string post = Concat(friendshipId, " ", entry.chatMessageType, ":", entry.chatMessage);
  return Documents::Do(FriendDeeds::Say(friendshipId, MessageType(entry.chatMessageType), entry.chatMessage,
                                        LostPosts::EarlierTry(post)))
      .Then(Forever(), [post, second = ServerClockPort::Get().CloudTime().Unix()](const DeedAnswer& answer) {
        LostPosts::Note(post, second, answer.result);
        return RestTime::ResultOf(answer, GameFriendChatPopUpController::kAskTimeKey);
      });
}

Promise<bool> GameFriendsManager::SendTeamInviteToFriend(const std::string& userId) {
  const std::string teamId = CurrentUser::User()->TeamID;
  const FriendshipPtr friendship = GetGameFriendshipDataWithUser(userId);
  if (teamId.empty() || !IsUserFriend(userId) || !friendship) return Promise<bool>::Done(false);
  return SendChatToGameFriend({UserID(), 0, int(MessageType::RequestInviteToJoinTeam), teamId},
                              friendship->friendshipUniqueID);
}

Promise<CloudResult> GameFriendsManager::GiveLife(const GameFriendChatData& request, const std::string& friendshipId) {
  if (!IsReady()) return Promise<CloudResult>::Done(CloudResult::Failed);
  return Documents::Do(FriendDeeds::Help(friendshipId, request.chatUserID, request.chatTime))
      .Then(Forever(), [](const DeedAnswer& answer) { return answer.result; });
}

Promise<DeedAnswer> GameFriendsManager::UpdateGameFriendshipDataWithGameFriendshipId(const std::string& friendshipId) {
  const FriendshipPtr held = GetGameFriendshipDataWithFriendShipId(friendshipId);
  if (!IsReady() || !held) return NotDone();
  const int64_t mark = held->MarkOf(UserID());
  if (mark == storedFriendships[friendshipId].MarkOf(UserID())) return NotDone();
  return Do(FriendDeeds::MarkSeen(friendshipId, mark));
}

Promise<DeedAnswer> GameFriendsManager::DeleteFriendChatData(int64_t messageTime, const std::string& friendshipId) {
  return IsReady() ? Do(FriendDeeds::Delete(friendshipId, UserID(), messageTime)) : NotDone();
}

void GameFriendsManager::SetHeartHelpChats(const GameFriendshipData& friendship) {
  // Remove lives that are no longer in the chat. A life that the player has taken can come back into the list while its
  // deletion is still being stored.
  std::erase_if(heartHelpsChats, [&](const GameFriendChatData& held) {
    return std::ranges::count(friendship.friendIds, held.chatUserID) > 0 && !friendship.Find(held);
  });
  for (const GameFriendChatData& entry : friendship.gameFriendChatDatas) {
    if (!entry.Is(MessageType::HelpType) || entry.chatMessage != UserID()) continue;
    if (std::ranges::none_of(heartHelpsChats, [&](const GameFriendChatData& held) { return held.IsEqual(entry); }))
      heartHelpsChats.push_back(entry);
  }
}

void GameFriendsManager::OnDeleteHeartHelpRequest(const std::string& senderId, int64_t messageTime) {
  const auto help = std::ranges::find_if(heartHelpsChats, [&](const GameFriendChatData& held) {
    return held.chatUserID == senderId && held.chatTime == messageTime;
  });
  if (help != heartHelpsChats.end()) OnDeleteHeartHelpRequest(*help);
}

void GameFriendsManager::OnDeleteHeartHelpRequest(GameFriendChatData help) {
  const auto isIt = [&](const GameFriendChatData& entry) { return entry.IsEqual(help); };
  std::erase_if(heartHelpsChats, isIt);
  const FriendshipPtr friendship = GetGameFriendshipDataWithUser(help.chatUserID);
  if (friendship && std::erase_if(friendship->gameFriendChatDatas, isIt) > 0)
    Do(FriendDeeds::Delete(friendship->friendshipUniqueID, help.chatUserID, help.chatTime));
}
