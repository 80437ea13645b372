#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/time/Routine.h"
#include "game/social/inbox/InboxMessage.h"

// Loads the player's letters and pays what they contain. Some letters go to all players of a platform, others to this
// player only. The handler lives as long as the process.
class InboxHandler final : public Component {
 public:
  using Messages = std::vector<InboxMessage>;

  static constexpr char claimUserFieldName[] = "claimedBy";
  static constexpr char patchNoteIdAndroidKey[] = "Android";
  static constexpr char patchNoteIdIOSKey[] = "IOS";

  // The handler that was created first.
  static inline Ref<InboxHandler> instance;
  static inline Event<const InboxMessage&> onInboxMessageDataAdded;
  // Raised when the list of letters or the result of HasNews may have changed.
  static inline Event<> onLettersChanged;

  static void Describe(Description<InboxHandler>& type);
  static void RaiseOnInboxMessageDataChanged(const InboxMessage& inboxMessage) {
    onInboxMessageDataAdded.Raise(inboxMessage);
  }

  // Reads the letters from the database: first those to the whole platform, newest first, then the player's own, oldest
  // first. The callback gets false if that failed.
  void LoadInboxMessages(Callback<bool, const Messages&> callback);
  // Replaces the list by letters that LoadInboxMessages has read. The letters that this device has added stay.
  void TakeLoaded(const Messages& messages);
  // Whether the player has an unread letter, or one with rewards to claim.
  bool HasNews() const;
  void MarkSeen();
  // Adds a letter that only this device has, and only until the game ends. Does nothing if there is one with the same
  // text.
  void AddMessage(const InboxMessage& inboxMessage);
  // Removes a letter that AddMessage has added, for example once the player has answered the friend request that it is
  // about.
  void DropNote(std::string_view messageText);
  // Claims a letter's rewards and pays them. `action` gets true even if they were claimed before, but then nothing is
  // paid again.
  void MakeUserMessageRewardClaimed(const std::string& userID, const std::string& messageID, Callback<bool> action);

  void SendInboxMessageTo(const InboxMessage& message, Callback<bool> callback = {});
  void UpdateMessage(const std::string& messageID, const InboxMessage& updatedMessageData);

  // The developer tools can call these four. Those that write do nothing outside development builds.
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
  // Pays for letters whose claim was stored, although its answer never arrived, for example because the game was
  // killed. Call this with `mayArriveLater` if this run of the game may have sent the claim: it may still be on its
  // way, so a claim that isn't stored yet is kept.
  void PayInterruptedClaims(bool mayArriveLater = false);
  void OnLoginStateChanged();
  Routine ReadLetters(Callback<bool, const Messages&> callback);
  Promise<bool> ReadInbox();
  Routine LookForLetters();

  Messages localNotes;
  Running looking;
};
