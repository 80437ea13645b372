#pragma once

#include <map>

#include "engine/cloud/Deed.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/social/friends/data/FriendsDocuments.h"

struct GameFriendsManagerData {
  static void Describe(Description<GameFriendsManagerData>& type);

  float heartRequestRestTimeInMinutes = 0;
  float teammateRequestRestTimeInMinutes = 0;
};

// The signed-in player's friends, friend requests and private chats. Change them only through this class. It starts by
// itself when the player's record has been loaded.
//
// Changes of friends and requests show in `userGameFriendsData` at once, and are reverted if their deed fails. If a
// change isn't possible, for example because a request was sent before, the function returns a promise that is already
// resolved and not done.
class GameFriendsManager final : public Component {
 public:
  using DataStructure = FriendsDocuments::DataStructure;
  using OnGameFriendsManagerEvent = Event<>;

  static inline Ref<GameFriendsManager> Instance;
  static inline OnGameFriendsManagerEvent onGameFriendsDataChanged;
  static inline OnGameFriendsManagerEvent onGameFriendshipDataChanged;
  static inline OnGameFriendsManagerEvent onGameFriendshipDataRemoved;
  static inline OnGameFriendsManagerEvent onGameFriendsManagerInitialized;
  // Raised after the game has loaded missing records of friends or of players with open requests. Update lists of
  // players on this event too.
  static inline OnGameFriendsManagerEvent onPlayersLoaded;

  static void Describe(Description<GameFriendsManager>& type);
  static void RaiseOnGameFriendsDataChanged() { onGameFriendsDataChanged.Raise(); }
  static void RaiseOnGameFriendshipDataChaged() { onGameFriendshipDataChanged.Raise(); }
  static void RaiseOnGameFriendshipDataRemoved() { onGameFriendshipDataRemoved.Raise(); }
  static void RaiseOnGameFriendsManagerInitialized() { onGameFriendsManagerInitialized.Raise(); }
  static DateTime Now();
  static std::string UserID();
  static std::string GenerateUniqueFriendShipID();

  void InitializeGameFriendsManagerData(bool wantLoad);
  void LoadData();
  void ClearManagerData();
  void RemoveAllFirebaseListerners();
  void ListenGameFriendsData(Callback<> onFirstSnapshot);

  // These two return null if there is no such friendship. The record is replaced whenever its document changes, so get
  // it again after every `co_await`.
  FriendshipPtr GetGameFriendshipDataWithUser(std::string_view userId) const;
  FriendshipPtr GetGameFriendshipDataWithFriendShipId(std::string_view friendshipId) const;
  int GetRequestToRespondCount() const;
  bool IsUserFriend(std::string_view userId) const;
  bool IsAlreadyRequestSent(std::string_view userId) const;
  bool IsUserRequested(std::string_view userId) const;

  // The listeners call these three with the text of a document. If it isn't a valid record, nothing changes.
  void SetUserGameFriendsData(std::string_view json);
  void SetUserGameFriendShipData(std::string_view json);
  void RemoveFriendShipData(std::string_view json);

  [[nodiscard]] Promise<DeedAnswer> SendFriendRequest(const std::string& userId);
  [[nodiscard]] Promise<DeedAnswer> SendFriendRequest(GameFriendRequest request);
  [[nodiscard]] Promise<DeedAnswer> AcceptGameFriendRequest(const std::string& senderId);
  [[nodiscard]] Promise<DeedAnswer> AcceptGameFriendRequest(GameFriendRequest request);
  // Accepts the friend request from `userId`. If there is none, sends one to `userId`.
  [[nodiscard]] Promise<DeedAnswer> AddNewGameFriend(const std::string& userId);
  [[nodiscard]] Promise<DeedAnswer> DeleteGameFriendRequest(const std::string& senderId);
  [[nodiscard]] Promise<DeedAnswer> DeleteGameFriendRequest(GameFriendRequest request);
  [[nodiscard]] Promise<DeedAnswer> RemoveFriend(const std::string& userId);
  [[nodiscard]] Promise<DeedAnswer> RemoveFriend(GameFriend gameFriend);

  // Sends a message in a private chat. Its time is the next second that no other message of this chat has, because
  // chats find messages by their time. It appears in `myGameFriendshipsData` when the listener reports it.
  [[nodiscard]] Promise<CloudResult> Post(const GameFriendChatData& entry, const std::string& friendshipId);
  [[nodiscard]] Promise<bool> SendChatToGameFriend(const GameFriendChatData& entry, const std::string& friendshipId);
  [[nodiscard]] Promise<bool> SendTeamInviteToFriend(const std::string& userId);
  // Sends a life to the friend who has sent this request for lives.
  [[nodiscard]] Promise<CloudResult> GiveLife(const GameFriendChatData& request, const std::string& friendshipId);
  // Stores how far the player has read the chat. Does nothing if the stored record already says so.
  Promise<DeedAnswer> UpdateGameFriendshipDataWithGameFriendshipId(const std::string& friendshipId);
  // Deletes one of the player's own messages.
  [[nodiscard]] Promise<DeedAnswer> DeleteFriendChatData(int64_t messageTime, const std::string& friendshipId);

  void SetHeartHelpChats(const GameFriendshipData& friendship);
  void OnDeleteHeartHelpRequest(const std::string& senderId, int64_t messageTime);
  void OnDeleteHeartHelpRequest(GameFriendChatData help);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override { FollowPlayer(); }
  void OnDisabled() override;
  void OnQuit() override { RemoveAllFirebaseListerners(); }

  GameFriendsManagerData gameFriendsManagerData;
  std::vector<FriendshipPtr> myGameFriendshipsData;
  UserGameFriendsData userGameFriendsData;
  // Lives that friends have given and that wait in the mailbox.
  std::vector<GameFriendChatData> heartHelpsChats;
  bool isInitializing = false;
  bool isInitialized = false;

 private:
  static bool IsReady();
  void FollowPlayer();
  void OnInitializationFinished();
  void SetFriendsRecord(UserGameFriendsData record);
  Promise<DeedAnswer> RevertUnlessDone(const Promise<DeedAnswer>& deed);
  bool DropFriendship(const std::string& friendshipId);

  Listening listening;
  std::string listenedId;
  // These two hold the records as the listeners last reported them. A failed change is reverted to `storedFriends`.
  UserGameFriendsData storedFriends;
  std::map<std::string, GameFriendshipData> storedFriendships;
};
