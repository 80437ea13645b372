#include "game/social/inbox/InboxHandler.h"

#include <algorithm>

#include "engine/cloud/CloudResult.h"
#include "engine/cloud/Document.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/DocumentRef.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/FieldValue.h"
#include "engine/cloud/Operator.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "game/core/app/SceneNames.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/PlayerDeeds.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/inbox/InboxMessage.h"
#include "game/social/inbox/UnsettledClaims.h"

REGISTER(InboxHandler);

namespace {

constexpr char kInboxClaim[] = "inbox";

void CountInboxRead() { APIHandler::Count(&APIHandler::FirebaseReadRequestCount); }

void CountInboxUpdate() {
  CountInboxRead();
  APIHandler::Count(&APIHandler::FirebaseUpdateRequestCount);
}

// Returns the letter's document for writing. The database refuses the write unless an operator makes it.
DocumentRef OperatorsLetter(std::string_view id) {
  return AsOperator().At(FirebaseDocumentPaths::GetInboxDocument(id).Path());
}

std::string PlatformKey() {
  return Device::Current().platform == Platform::IOS ? InboxHandler::patchNoteIdIOSKey
                                                     : InboxHandler::patchNoteIdAndroidKey;
}

bool IsGiftWaiting(const InboxMessage& message) {
  return !message.IsPlatformNote() && !message.WalletItems().empty() && !message.IsClaimedBy(CurrentUser::User()->ID);
}

int64_t LastSeenLetter() {
  return KovrinExtensionsMethods::TryParseLong(SPrefs::GetString(ProgressDocuments::SeenLettersKey)).value_or(0);
}

// Stores that the player has seen all letters up to this one. `letter` is the time at which it was sent.
void NoteSeen(int64_t letter) {
  if (letter > LastSeenLetter()) SPrefs::SetString(ProgressDocuments::SeenLettersKey, Concat(letter));
}

std::vector<ItemAmountPair> GrantInboxLives(const InboxMessage& message) {
  std::vector<ItemAmountPair> items = message.WalletItems();
  for (const ItemAmountPair& item : items) {
    // Payouts adds all other items to the wallet, but no lives.
    if (item.itemType == RewardableItemEnum::Life) DataStoreManager::SetAmount(ScoreTypeEnum::Life, item.amount);
  }
  return items;
}

void GrantInboxRewards(const InboxMessage& message) {
  const std::vector<ItemAmountPair> items = GrantInboxLives(message);
  if (!items.empty()) SidePanelPopUp::MoveItemInScreen(items, {});
}

DocumentRef ClaimOf(const std::string& messageID, const std::string& playerId) {
  return FirebaseDocumentPaths::GetInboxDocument(messageID).In(DeedPaths::kClaims).At(playerId);
}

}  // namespace

void InboxHandler::Describe(Description<InboxHandler>& type) {
  type.Field("dummyMessage", &InboxHandler::dummyMessage)
      .Field("messageIDToDelete", &InboxHandler::messageIDToDelete)
      .Field("messageIDToUpdate", &InboxHandler::messageIDToUpdate)
      .Field("updateMessageData", &InboxHandler::updateMessageData)
      .Call("ReadMyInbox", &InboxHandler::ReadMyInbox)
      .Call("SendDummyMessage", &InboxHandler::SendDummyMessage)
      .Call("UpdateMessage", static_cast<void (InboxHandler::*)()>(&InboxHandler::UpdateMessage))
      .Call("DeleteMessage", &InboxHandler::DeleteMessage);
}

void InboxHandler::OnCreated() {
  if (!instance) instance = this;
}

void InboxHandler::OnStart() {
  FirebaseInit::AddOnlineAction(this, [this] { PayInterruptedClaims(); });
  looking = RunAlways(LookForLetters());
}

void InboxHandler::OnEnabled() {
  GameDelegates::onLogin.AddWhileEnabled(this, &InboxHandler::OnLoginStateChanged);
  GameDelegates::onLogout.AddWhileEnabled(this, &InboxHandler::OnLoginStateChanged);
  // The player may have read letters on another device.
  GameDelegates::OnDataSync.AddWhileEnabled(this, [] { onLettersChanged.Raise(); });
}

void InboxHandler::OnLoginStateChanged() {
  inboxMessages.clear();
  localNotes.clear();
  looking.Stop();
  looking = RunAlways(LookForLetters());
}

// Loads the letters every 20 minutes while the player is on the main screen, so that it can announce new ones.
Routine InboxHandler::LookForLetters() {
  constexpr double kSecondsBetweenLooks = 20 * 60;
  constexpr double kSecondsAfterFailure = 10;
  // SinceStart also counts the time in the background. Otherwise players with short visits would get their letters days
  // late if the phone keeps the game in memory.
  double nextLook = 0;
  while (true) {
    co_await Until([&] {
      return Clock::SinceStart() >= nextLook && FirebaseInit::IsInitSuccess() &&
             InternetChecker::IsConnectedtoInternet() && Scenes::Active().Name() == SceneNames::kMain &&
             (!MyLoginManager::IsLoggedIn() || CurrentUser::IsCurrentUserLoaded());
    });
    const bool isRead = (co_await ReadInbox()).value_or(false);
    nextLook = Clock::SinceStart() + (isRead ? kSecondsBetweenLooks : kSecondsAfterFailure);
  }
}

void InboxHandler::LoadInboxMessages(Callback<bool, const Messages&> callback) {
  RunAlways(ReadLetters(std::move(callback)));
}

Routine InboxHandler::ReadLetters(Callback<bool, const Messages&> callback) {
  // The player's record is still being loaded. Without it the game would find only the letters to everybody.
  if (CurrentUser::IsAwaited()) co_return callback(false, {});
  std::vector<std::string> receivers = {PlatformKey()};
  if (MyLoginManager::IsLoggedIn() && CurrentUser::IsCurrentUserLoaded()) receivers.push_back(CurrentUser::User()->ID);
  Messages mine;
  for (const std::string& receiver : receivers) {
    const std::optional<DocumentList> letters =
        co_await FirebaseDocumentPaths::GetInboxCollection().Where("sendTo", Is::Contains, receiver).Get();
    CountInboxRead();
    if (!letters || !letters->IsFound()) co_return callback(false, {});
    for (const Document& letter : *letters) {
      CountInboxRead();
      InboxMessage message = InboxMessage::From(letter.content);
      // A letter can name both the platform and the player. Both queries find it then, but it counts only as the
      // player's own.
      if (message.IsPlatformNote() != (receiver == PlatformKey())) continue;
      // The query returns the oldest letter first. Letters to the whole platform are shown newest first.
      mine.insert(message.IsPlatformNote() ? mine.begin() : mine.end(), std::move(message));
    }
  }
  // Over the years a player can get dozens of gifts. So ask only for claims that weren't found before, and with
  // `Await`, which reads them all in one request.
  for (InboxMessage& message : mine) {
    const auto known = std::ranges::find(inboxMessages, message.messageSendTime, &InboxMessage::messageSendTime);
    if (known != inboxMessages.end() && known->IsClaimedBy(receivers.back())) message.claimedBy = known->claimedBy;
  }
  std::vector<InboxMessage*> gifts;
  std::vector<Promise<Document>> claims;
  for (InboxMessage& message : mine) {
    if (!IsGiftWaiting(message)) continue;
    gifts.push_back(&message);
    claims.push_back(ClaimOf(message.Id(), receivers.back()).Await());
    CountInboxRead();
  }
  const std::optional<std::vector<Document>> read = co_await AllOf(claims);
  if (!read || !std::ranges::all_of(*read, &UnsettledClaims::IsKnown)) co_return callback(false, {});
  for (size_t i = 0; i < gifts.size(); ++i) {
    if ((*read)[i].IsFound()) gifts[i]->claimedBy = {receivers.back()};
  }
  callback(true, mine);
}

void InboxHandler::TakeLoaded(const Messages& messages) {
  inboxMessages = messages;
  inboxMessages.insert(inboxMessages.end(), localNotes.begin(), localNotes.end());
  // A new player needn't read the letters that were sent to everybody before. Mark them as seen.
  const auto note = std::ranges::find_if(inboxMessages, &InboxMessage::IsPlatformNote);
  if (LastSeenLetter() == 0 && note != inboxMessages.end()) NoteSeen(note->messageSendTime);
  onLettersChanged.Raise();
  // A letter whose claim was stored has no "Claim" button any more. If the claim's answer was lost, pay the gift now.
  // Otherwise the player would get nothing until the game is restarted.
  PayInterruptedClaims(/*mayArriveLater=*/true);
}

bool InboxHandler::HasNews() const {
  return std::ranges::any_of(inboxMessages, [seen = LastSeenLetter()](const InboxMessage& message) {
    return message.messageSendTime > seen || IsGiftWaiting(message);
  });
}

void InboxHandler::MarkSeen() {
  for (const InboxMessage& message : inboxMessages) NoteSeen(message.messageSendTime);
  onLettersChanged.Raise();
}

void InboxHandler::ReadMyInbox() { ReadInbox(); }

Promise<bool> InboxHandler::ReadInbox() {
  const auto isRead = Promise<bool>::OwnedBy(this);
  LoadInboxMessages({this, [this, isRead](bool success, const Messages& messages) {
                       if (success) TakeLoaded(messages);
                       isRead.Resolve(success);
                     }});
  return isRead;
}

void InboxHandler::AddMessage(const InboxMessage& inboxMessage) {
  if (std::ranges::count(inboxMessages, inboxMessage.messageText, &InboxMessage::messageText) > 0) return;
  inboxMessages.push_back(inboxMessage);
  localNotes.push_back(inboxMessage);
  onLettersChanged.Raise();
  RaiseOnInboxMessageDataChanged(inboxMessage);
}

void InboxHandler::DropNote(std::string_view messageText) {
  for (Messages* const list : {&inboxMessages, &localNotes})
    std::erase_if(*list, [&](const InboxMessage& message) { return message.messageText == messageText; });
  onLettersChanged.Raise();
}

void InboxHandler::MakeUserMessageRewardClaimed(const std::string& userID, const std::string& messageID,
                                                Callback<bool> action) {
  const std::string tryName = UnsettledClaims::NewTry();
  const std::string claim = Concat(messageID, "/", tryName);
  UnsettledClaims::Note(kInboxClaim, claim);
  Documents::Do(PlayerDeeds::ClaimLetter(messageID, tryName))
      .Then(this, [this, userID, messageID, claim, action](const DeedAnswer& answer) {
        CountInboxUpdate();
        UnsettledClaims::Settle(kInboxClaim, claim, answer.result);
        const bool isClaimed = answer.IsDone() || answer.Why() == "claimed";
        if (!isClaimed) return action(false);
        for (InboxMessage& message : inboxMessages) {
          if (message.Id() == messageID) message.claimedBy = {userID};
        }
        onLettersChanged.Raise();
        // If the deed was refused as "claimed", either another device was faster, or this device has claimed the letter
        // before and the answer was lost. Only in the second case PayInterruptedClaims pays.
        answer.IsDone() ? GrantInboxRewards(InboxMessage::From(answer.values["letter"])) : PayInterruptedClaims();
        action(true);
      });
}

void InboxHandler::PayInterruptedClaims(bool mayArriveLater) {
  for (const std::string& claim : UnsettledClaims::Left(kInboxClaim)) {
    const std::string messageID = claim.substr(0, claim.find('/'));
    const std::vector<Promise<Document>> both = {FirebaseDocumentPaths::GetInboxDocument(messageID).Get(),
                                                 UnsettledClaims::NotesOfTries().Get()};
    AllOf(both).Then(this, [claim, mayArriveLater](const std::vector<Document>& read) {
      if (!std::ranges::all_of(read, &UnsettledClaims::IsKnown)) return;
      const bool isStored = UnsettledClaims::WentThrough(read[1], claim);
      if ((mayArriveLater && !isStored) || !UnsettledClaims::Settle(kInboxClaim, claim) || !isStored) return;
      // The player has closed the letter long ago, so let the main screen show the payment.
      Payouts::Pay(GrantInboxLives(InboxMessage::From(read[0].content)), "Inbox");
    });
  }
}

void InboxHandler::SendInboxMessageTo(const InboxMessage& message, Callback<bool> callback) {
  OperatorsLetter(message.Id()).Set(message.ToFields()).Then(this, [callback](CloudResult result) {
    if (result != CloudResult::Done) ToastMessageController::Show("Failed To Send Message");
    callback(result == CloudResult::Done);
  });
}

void InboxHandler::SendDummyMessage() {
  if (!DebugClass::IsDebuggablePlatform() || dummyMessage.sendTo.empty()) return;
  dummyMessage.messageSendTime = GameUtilities::Now().Ticks();
  SendInboxMessageTo(dummyMessage, {this, [](bool sent) {
                                      if (sent) ToastMessageController::Show("Message Sent!");
                                    }});
}

void InboxHandler::UpdateMessage(const std::string& messageID, const InboxMessage& updatedMessageData) {
  const Promise<CloudResult> write = OperatorsLetter(messageID).Set(updatedMessageData.ToFields());
  write.Then(this, &CountInboxUpdate);
  CloudErrors::LogIfFailed(write, "the change of a letter");
}

void InboxHandler::UpdateMessage() {
  if (DebugClass::IsDebuggablePlatform()) UpdateMessage(messageIDToUpdate, updateMessageData);
}

void InboxHandler::DeleteMessage() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  for (const std::string& id : messageIDToDelete) {
    CloudErrors::LogIfFailed(OperatorsLetter(id).Delete(), "the end of a letter");
  }
}
