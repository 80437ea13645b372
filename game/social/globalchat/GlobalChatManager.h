#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"
#include "game/social/globalchat/GlobalChatData.h"

// Holds the messages of the global chat, and the lives that the player was given in it. Starts by itself once players
// are loaded, and exists as long as the process.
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
  // Whether `a` comes before `b` in the chat. Messages of the same second count as equal, so a stable sort keeps them
  // in the order of their arrival.
  static bool StandsBefore(const GlobalChatData& a, const GlobalChatData& b);

  void InitializeGlobalChatManager();
  void OnInitializationFinished();
  void GlobalChatDataAdded(const GlobalChatData& globalChatData);
  void GlobalChatDataModified(const GlobalChatData& globalChatData);
  // Forgets the messages of this sender, except those in `stayed`. The database deletes the oldest messages of players
  // who write a lot. If these messages stayed here, they would take the place of other players' messages on the screen.
  void KeepOnly(const std::string& sender, const Fields& stayed);
  void SortChatData();
  // Returns the newest messages, at most `showMessages`. The oldest of them comes first.
  Entries GetGlobalChatMessagesData() const;

  // These two send a message. It appears in the chat when the listener receives it. The database chooses its second.
  [[nodiscard]] Promise<CloudResult> OnSendGlobalChatMessage(const std::string& userID, const std::string& message,
                                                             MessageType messageType);
  [[nodiscard]] Promise<CloudResult> OnSendGlobalChatMessage(const GlobalChatData& globalChatData);
  // Sends a life to the author of this request. Returns Cancelled if that is refused, for example because the request
  // is gone or full, or because the player has already given a life for it today.
  [[nodiscard]] Promise<CloudResult> GiveLife(const GlobalChatData& request);

  // Call one of these two when the player has collected the life.
  void OnDeleteHeartHelpRequest(const std::string& sentFromUser, int64_t messageTime);
  void OnDeleteHeartHelpRequest(GlobalChatData gameFriendChatData);
  void SaveHeartHelpRequestLocalDB();
  void LoadHeartHelpRequestsLocalDB();

  void DeleteGlobalChatMessage(const Entries& globalChatMessages);

  // The functions that begin with "Tst_" work in development builds only.
  void Tst_OnSendGlobalMessage();
  void Tst_OnDeleteAllGlobalChatData();
  void Tst_OnDeleteMessages();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // All messages that this device holds, oldest first.
  Entries currentGlobalChatData;
  bool isInitializing = false;
  bool isInitialized = false;
  int maxLivesUserCanRequest = 3;
  int livesRequestRestTimeInMinutes = 120;
  int showMessages = 50;
  // The first list has the lives that wait for the player, the second those that the player has collected.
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

  // The player for whom the chat was loaded.
  std::string playerId;
};
