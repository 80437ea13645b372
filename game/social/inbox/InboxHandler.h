#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/time/Routine.h"
#include "game/social/inbox/InboxMessage.h"

// The notes to all players of a platform and the messages to this one. It lives as long as the process.
class InboxHandler final : public Component {
 public:
  using Messages = std::vector<InboxMessage>;

  static constexpr char claimUserFieldName[] = "claimedBy";
  static constexpr char patchNoteIdAndroidKey[] = "Android";
  static constexpr char patchNoteIdIOSKey[] = "IOS";

  // The first one made.
  static inline Ref<InboxHandler> instance;
  static inline Event<const InboxMessage&> onInboxMessageDataAdded;
  // Others are there, or what HasNews answers.
  static inline Event<> onLettersChanged;

  static void Describe(Description<InboxHandler>& type);
  static void RaiseOnInboxMessageDataChanged(const InboxMessage& inboxMessage) {
    onInboxMessageDataAdded.Raise(inboxMessage);
  }

  // The platform's notes and the player's own messages, newest first.
  void LoadInboxMessages(Callback<bool, const Messages&> callback);
  // What was loaded takes the place of all but this device's own notes.
  void TakeLoaded(const Messages& messages);
  // Whether there is a letter that he has not seen yet, or a gift in one that he has not taken.
  bool HasNews() const;
  void MarkSeen();
  // For this device only; a text that is there already is dropped.
  void AddMessage(const InboxMessage& inboxMessage);
  // Takes such a note away again, once it has nothing to say any more.
  void DropNote(std::string_view messageText);
  // The first claim also grants the rewards.
  void MakeUserMessageRewardClaimed(const std::string& userID, const std::string& messageID, Callback<bool> action);

  void SendInboxMessageTo(const InboxMessage& message, Callback<bool> callback = {});
  void UpdateMessage(const std::string& messageID, const InboxMessage& updatedMessageData);

  // For developers; those that write act in development builds only.
  void ReadMyInbox();
  void SendDummyMessage();
  void UpdateMessage();
  void DeleteMessage();

  void OnCreated() override;
  void OnStart() override;
  void OnEnabled() override;

  Messages inboxMessages;
  InboxMessage dummyMessage;
  std::vector<std::string> messageIDToDelete;
  std::string messageIDToUpdate;
  InboxMessage updateMessageData;

 private:
  // For claims that the database has taken while the game was ending.
  void PayInterruptedClaims();
  void OnLoginStateChanged();
  Routine ReadLetters(Callback<bool, const Messages&> callback);
  Routine LookForLetters();

  Messages localNotes;
  Running looking;
};
