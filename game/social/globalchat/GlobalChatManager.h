#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"
#include "game/social/globalchat/GlobalChatData.h"

// The one chat of all players, and the lives that it has brought this one. It starts by itself once players are
// known, and lives as long as the process.
class GlobalChatManager final : public Component {
 public:
  using Entries = std::vector<GlobalChatData>;

  static constexpr char HeartHelpsLocalDBKey[] = "HeartHelpsLocalDB";

  static inline Ref<GlobalChatManager> Instance;
  static inline Event<const GlobalChatData&> onGlobalChatDataAdded;
  static inline Event<const GlobalChatData&> onGlobalChatDataModified;

  static void Describe(Description<GlobalChatManager>& type);
  static void RaiseOnGlobalChatDataAdded(const GlobalChatData& entry) { onGlobalChatDataAdded.Raise(entry); }
  static void RaiseOnGlobalChatDataModified(const GlobalChatData& entry) { onGlobalChatDataModified.Raise(entry); }
  static std::string UserID();
  // Lines of one second stand in the order of their arrival.
  static bool StandsBefore(const GlobalChatData& a, const GlobalChatData& b);

  void InitializeGlobalChatManager();
  void OnInitializationFinished();
  void GlobalChatDataAdded(const GlobalChatData& globalChatData);
  void GlobalChatDataModified(const GlobalChatData& globalChatData);
  // Of that sender these lines have stayed. Whoever talks too much loses some, and they must not hide what others say.
  void KeepOnly(const std::string& sender, const Fields& stayed);
  void SortChatData();
  // The newest ones, oldest first.
  Entries GetGlobalChatMessagesData() const;

  // What is sent comes back through the listener. It stands in the first free second from its own on.
  [[nodiscard]] Promise<CloudResult> OnSendGlobalChatMessage(const std::string& userID, const std::string& message,
                                                             MessageType messageType);
  [[nodiscard]] Promise<CloudResult> OnSendGlobalChatMessage(const GlobalChatData& globalChatData);
  // Adds the player to the givers of that request and posts his life, in one step. Cancelled when the request is
  // gone or full, or has had his help today.
  [[nodiscard]] Promise<CloudResult> GiveLife(const GlobalChatData& request);

  // The life has been collected.
  void OnDeleteHeartHelpRequest(const std::string& sentFromUser, int64_t messageTime);
  void OnDeleteHeartHelpRequest(GlobalChatData gameFriendChatData);
  void SaveHeartHelpRequestLocalDB();
  void LoadHeartHelpRequestsLocalDB();

  void DeleteGlobalChatMessage(const Entries& globalChatMessages);

  // The Tst_ operations act in development builds only.
  void Tst_OnSendGlobalMessage();
  void Tst_OnDeleteAllGlobalChatData();
  void Tst_OnDeleteMessages();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // Oldest first.
  Entries currentGlobalChatData;
  bool isInitializing = false;
  bool isInitialized = false;
  int maxLivesUserCanRequest = 3;
  int livesRequestRestTimeInMinutes = 120;
  int showMessages = 50;
  // The lives that wait for the player, and those that he has collected.
  Entries heartHelpsChats;
  Entries usedHelpsChats;
  std::string Tst_UserId;
  std::string Tst_Message;
  MessageType Tst_MessageType = MessageType::ChatType;
  std::vector<int> messagesToDelete;

 private:
  void InitializeGlobalChatData();
  void CheckIfHeartHelpMessage(const GlobalChatData& entry);
  void ForgetOldestEntries();
  void GameDelegates_onLogin();
  void ClearManagerData();

  // For whom it was started.
  std::string playerId;
};
