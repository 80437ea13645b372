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

// The signed-in player's friends, requests and private chats, and the only writer of them. It starts by itself once his
// record is loaded. A change shows in the held records at once, and is taken back when its deed is not done;
// one that can't be done answers inside the call.
class GameFriendsManager final : public Component {
 public:
  using DataStructure = FriendsDocuments::DataStructure;
  using OnGameFriendsManagerEvent = Event<>;

  static inline Ref<GameFriendsManager> Instance;
  static inline OnGameFriendsManagerEvent onGameFriendsDataChanged;
  static inline OnGameFriendsManagerEvent onGameFriendshipDataChanged;
  static inline OnGameFriendsManagerEvent onGameFriendshipDataRemoved;
  static inline OnGameFriendsManagerEvent onGameFriendsManagerInitialized;
  // Records of friends or requesters, which were unknown at the last change, have been asked for and have come.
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

  // A friendship record is replaced whenever its document changes: ask again after every wait.
  FriendshipPtr GetGameFriendshipDataWithUser(std::string_view userId) const;
  FriendshipPtr GetGameFriendshipDataWithFriendShipId(std::string_view friendshipId) const;
  int GetRequestToRespondCount() const;
  bool IsUserFriend(std::string_view userId) const;
  bool IsAlreadyRequestSent(std::string_view userId) const;
  bool IsUserRequested(std::string_view userId) const;

  // From the listeners. A text that is no record changes nothing.
  void SetUserGameFriendsData(std::string_view json);
  void SetUserGameFriendShipData(std::string_view json);
  void RemoveFriendShipData(std::string_view json);

  [[nodiscard]] Promise<DeedAnswer> SendFriendRequest(const std::string& userId);
  [[nodiscard]] Promise<DeedAnswer> SendFriendRequest(GameFriendRequest request);
  [[nodiscard]] Promise<DeedAnswer> AcceptGameFriendRequest(const std::string& senderId);
  [[nodiscard]] Promise<DeedAnswer> AcceptGameFriendRequest(GameFriendRequest request);
  // At once if he has asked; else he is asked.
  [[nodiscard]] Promise<DeedAnswer> AddNewGameFriend(const std::string& userId);
  [[nodiscard]] Promise<DeedAnswer> DeleteGameFriendRequest(const std::string& senderId);
  [[nodiscard]] Promise<DeedAnswer> DeleteGameFriendRequest(GameFriendRequest request);
  [[nodiscard]] Promise<DeedAnswer> RemoveFriend(const std::string& userId);
  [[nodiscard]] Promise<DeedAnswer> RemoveFriend(GameFriend gameFriend);

  // The entry gets the next second that is free, as marks and rows know entries by their time. The held record follows
  // with the listener.
  [[nodiscard]] Promise<CloudResult> Post(const GameFriendChatData& entry, const std::string& friendshipId);
  [[nodiscard]] Promise<bool> SendChatToGameFriend(const GameFriendChatData& entry, const std::string& friendshipId);
  [[nodiscard]] Promise<bool> SendTeamInviteToFriend(const std::string& userId);
  // Answers a request for a life, as it is stored now.
  [[nodiscard]] Promise<CloudResult> GiveLife(const GameFriendChatData& request, const std::string& friendshipId);
  // Writes how far the player has read, if that has changed in the held record since it arrived.
  Promise<DeedAnswer> UpdateGameFriendshipDataWithGameFriendshipId(const std::string& friendshipId);
  // Of his own words.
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
  // Lives from friends that wait in the mailbox.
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
  // The records as the store last had them.
  UserGameFriendsData storedFriends;
  std::map<std::string, GameFriendshipData> storedFriendships;
};
