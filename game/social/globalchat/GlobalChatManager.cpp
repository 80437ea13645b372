/*
 * Keeps this device's copy of the global chat in order of time, together with the lives that other
 * players gave the player in it. A login, or a new list of users, starts the setup: saved lives
 * are read first, then the listener brings the messages. Each accepted message is put in its
 * place, checked for a life and announced through an event, which the panel uses to draw rows.
 * Sending does not touch the held list, so a sent message enters it only when it comes back from
 * the database. Logging out, or a change of player, empties everything.
 */
#include "game/social/globalchat/GlobalChatManager.h"

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/Operator.h"
#include "engine/device/System.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/deeds/WorldDeeds.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/LostPosts.h"
#include "game/social/chat/RestTime.h"
#include "game/social/globalchat/GlobalChatListener.h"
#include "game/social/globalchat/GlobalChatUIPanel.h"

REGISTER(GlobalChatManager);

namespace {

// A message may be up to an hour ahead of the server's clock. At 3600 seconds ahead it keeps its
// own time, at 3601 PlaceInTime gives it 0.
constexpr int64_t kMaxSecondsAhead = 3600;
// How many messages stay when the oldest are forgotten. Nobody scrolls back further.
constexpr int kMaxEntriesHeld = 1000;

// Compares whole entries with ==, unlike EntryAt, which looks only at sender and time.
bool HoldsEntry(const GlobalChatManager::Entries& entries, const GlobalChatData& entry) {
  return std::ranges::find(entries, entry) != entries.end();
}

// Returns the time by which a message is sorted. A message from the future has a wrong time. It is sorted before all
// others, because otherwise it would stay below every new message.
int64_t PlaceInTime(const GlobalChatData& entry) {
  return entry.chatTime > ServerClockPort::Get().CloudTime().Unix() + kMaxSecondsAhead ? 0 : entry.chatTime;
}

// Returns null if there is no such message. The pointer leads into the vector, so it must not be
// used after entries are added or erased.
GlobalChatData* EntryAt(GlobalChatManager::Entries& entries, std::string_view sender, int64_t time) {
  const auto found = std::ranges::find_if(entries, [&](const GlobalChatData& held) { return held.IsAt(sender, time); });
  return found == entries.end() ? nullptr : &*found;
}

// The text of a HelpType message is the ID of the player who receives the life, not something to
// read.
bool IsOwnLife(const GlobalChatData& entry) {
  return entry.Is(MessageType::HelpType) && entry.chatMessage == GlobalChatManager::UserID();
}

bool CanUseGlobalChat() {
  return !PlayerTexts::IsBlank(GlobalChatManager::UserID()) && FirebaseDocumentPaths::GetGlobalChatCollection();
}

bool MayTestGlobalChat() { return System::IsDevelopmentBuild() && CanUseGlobalChat(); }

}  // namespace

void GlobalChatManager::Describe(Description<GlobalChatManager>& type) {
  type.Field("maxLivesUserCanRequest", &GlobalChatManager::maxLivesUserCanRequest)
      .Field("livesRequestRestTimeInMinutes", &GlobalChatManager::livesRequestRestTimeInMinutes)
      .Field("showMessages", &GlobalChatManager::showMessages)
      .Field("Tst_UserId", &GlobalChatManager::Tst_UserId)
      .Field("Tst_Message", &GlobalChatManager::Tst_Message)
      .Field("Tst_MessageType", &GlobalChatManager::Tst_MessageType)
      .Field("messagesToDelete", &GlobalChatManager::messagesToDelete)
      .Call("Tst_OnSendGlobalMessage", &GlobalChatManager::Tst_OnSendGlobalMessage)
      .Call("Tst_OnDeleteAllGlobalChatData", &GlobalChatManager::Tst_OnDeleteAllGlobalChatData)
      .Call("Tst_OnDeleteMessages", &GlobalChatManager::Tst_OnDeleteMessages);
}

std::string GlobalChatManager::UserID() { return CurrentUser::User()->ID; }

// Reads the clock through PlaceInTime, so the place of a message with a time far ahead can change
// while the game runs.
bool GlobalChatManager::StandsBefore(const GlobalChatData& a, const GlobalChatData& b) {
  return PlaceInTime(a) < PlaceInTime(b);
}

void GlobalChatManager::OnCreated() {
  // A second manager removes itself and leaves Instance pointing to the first.
  if (Instance) return Remove();
  Instance = this;
}

void GlobalChatManager::OnEnabled() {
  GameDelegates::onUpdateLeaderBoardUsers.AddWhileEnabled(this, &GlobalChatManager::InitializeGlobalChatManager);
  GameDelegates::onUserDataParsed.AddWhileEnabled(this, &GlobalChatManager::GameDelegates_onLogin);
  GameDelegates::onLogout.AddWhileEnabled(this, &GlobalChatManager::ClearManagerData);
}

void GlobalChatManager::OnDisabled() { ClearManagerData(); }

// Clears first, because InitializeGlobalChatManager does nothing while the chat counts as started.
// Without this, a new login of the same player would keep the old data.
void GlobalChatManager::GameDelegates_onLogin() {
  ClearManagerData();
  InitializeGlobalChatManager();
}

// Empties the lists in memory only. The saved lives stay on the device, and the next start reads
// them again. The flags are tested before they are reset, because they tell whether there are
// listeners to remove.
void GlobalChatManager::ClearManagerData() {
  if (isInitializing || isInitialized) GlobalChatListener::RemoveGlobalChatListeners();
  isInitializing = isInitialized = false;
  heartHelpsChats.clear();
  currentGlobalChatData.clear();
  usedHelpsChats.clear();
}

// May be called at any time and repeatedly. If the users are not loaded or nobody is signed in, it
// returns without starting, and a later event or the opening of the panel tries again. Data of
// another player is dropped first.
void GlobalChatManager::InitializeGlobalChatManager() {
  if (playerId != UserID()) ClearManagerData();
  if (!isInitializing && !isInitialized && !AllUsers::Users().empty() && CanUseGlobalChat()) InitializeGlobalChatData();
}

void GlobalChatManager::InitializeGlobalChatData() {
  isInitializing = true;
  playerId = UserID();
  // Must come before listening. CheckIfHeartHelpMessage compares arriving lives with both lists,
  // so a collected life that is not yet loaded would be given a second time.
  LoadHeartHelpRequestsLocalDB();
  GlobalChatListener::ListenGlobalChatData({this, &GlobalChatManager::OnInitializationFinished});
}

// From here on, a message missing from the list is really gone from the chat.
// SaveHeartHelpRequestLocalDB relies on this when it forgets collected lives.
void GlobalChatManager::OnInitializationFinished() {
  isInitializing = false;
  isInitialized = true;
}

void GlobalChatManager::GlobalChatDataAdded(const GlobalChatData& globalChatData) {
  Entries& held = currentGlobalChatData;
  if (HoldsEntry(held, globalChatData)) return;
  const bool isFull = std::ssize(held) >= kMaxEntriesHeld;
  // A full list refuses a message older than its oldest one, which would be the first to be
  // forgotten anyway. A life for the player is accepted at any age.
  if (isFull && !IsOwnLife(globalChatData) && PlaceInTime(globalChatData) < PlaceInTime(held.front())) return;
  // Trimming waits until 2000 messages are held and then goes down to 1000, so the costly erasing
  // runs about once in a thousand additions instead of at each one.
  if (std::ssize(held) >= 2 * kMaxEntriesHeld) ForgetOldestEntries();
  // The list must be sorted already. upper_bound places the message after those of the same
  // second, which keeps the order of arrival.
  held.insert(std::ranges::upper_bound(held, globalChatData, StandsBefore), globalChatData);
  // Runs before the event, so whoever handles the event already finds the life in heartHelpsChats.
  CheckIfHeartHelpMessage(globalChatData);
  RaiseOnGlobalChatDataAdded(globalChatData);
}

// Forgets the oldest messages, but none that gives the player a life. If the database sent such a message again, a
// collected life would count as a new one.
void GlobalChatManager::ForgetOldestEntries() {
  int surplus = int(currentGlobalChatData.size()) - kMaxEntriesHeld;
  // The list has the oldest first, so the count is used up from that end. The player's lives are
  // tested first and do not lower it: with 2000 messages and 3 lives among the oldest, the lives
  // are passed over and 1000 others go.
  std::erase_if(currentGlobalChatData, [&](const GlobalChatData& entry) { return !IsOwnLife(entry) && surplus-- > 0; });
}

void GlobalChatManager::GlobalChatDataModified(const GlobalChatData& globalChatData) {
  // Sender and time identify the message, while its text may be new. As the time is the same, the
  // entry can be replaced where it stands without sorting. A message that is not held is treated
  // as new.
  GlobalChatData* const held = EntryAt(currentGlobalChatData, globalChatData.chatUserID, globalChatData.chatTime);
  if (!held) return GlobalChatDataAdded(globalChatData);
  // When a sender's document changes, all of its messages come again. Report only those that are different.
  if (std::exchange(*held, globalChatData) != globalChatData) RaiseOnGlobalChatDataModified(globalChatData);
}

// Raises no event. A life that already waits in heartHelpsChats stays there even if its message is
// dropped here.
void GlobalChatManager::KeepOnly(const std::string& sender, const Fields& stayed) {
  std::erase_if(currentGlobalChatData, [&](const GlobalChatData& held) {
    return held.chatUserID == sender && !stayed.contains(held.FieldName());
  });
}

void GlobalChatManager::SortChatData() { std::ranges::stable_sort(currentGlobalChatData, StandsBefore); }

GlobalChatManager::Entries GlobalChatManager::GetGlobalChatMessagesData() const {
  // The clamp keeps the start inside the list: with showMessages at 50 and 30 messages held, all
  // 30 are returned, and a negative setting returns none.
  return {currentGlobalChatData.end() - std::clamp(showMessages, 0, int(currentGlobalChatData.size())),
          currentGlobalChatData.end()};
}

Promise<CloudResult> GlobalChatManager::OnSendGlobalChatMessage(const std::string& userID, const std::string& message,
                                                                MessageType messageType) {
  return OnSendGlobalChatMessage(GlobalChatData(userID, messageType, message));
}

// Passes on only the type and the text. The chatUserID of the entry is not sent.
Promise<CloudResult> GlobalChatManager::OnSendGlobalChatMessage(const GlobalChatData& globalChatData) {
  if (!CanUseGlobalChat()) {
    Log::Error("OnSendGlobalChatMessage:: globalChatData:: chatUserID:: Null or Empty");
    return Promise<CloudResult>::Done(CloudResult::Failed);
  }
  // The key consists of the type and the text, so sending the same text again as the same type
  // finds the note of the earlier try.
  const std::string post = Concat("world ", globalChatData.chatMessageType, ":", globalChatData.chatMessage);
  return Documents::Do(WorldDeeds::Say(MessageType(globalChatData.chatMessageType), globalChatData.chatMessage,
                                       LostPosts::EarlierTry(post)))
      .Then(Forever(), [post, second = globalChatData.chatTime](const DeedAnswer& answer) {
        // The time was copied into the lambda, because the entry is only a reference and may be
        // gone when the answer arrives.
        LostPosts::Note(post, second, answer.result);
        // The panel's RestLeft reads the same key to find out how long the player must wait before
        // asking again.
        return RestTime::ResultOf(answer, GlobalChatUIPanel::kAskTimeKey);
      });
}

Promise<CloudResult> GlobalChatManager::GiveLife(const GlobalChatData& request) {
  return Documents::Do(WorldDeeds::Help(request.chatUserID, request.chatTime))
      .Then(Forever(), [](const DeedAnswer& answer) { return answer.result; });
}

void GlobalChatManager::CheckIfHeartHelpMessage(const GlobalChatData& entry) {
  if (!IsOwnLife(entry)) return;
  // The database can send the same life again, for example after a restart. It counts only if it
  // is neither waiting nor collected.
  if (HoldsEntry(heartHelpsChats, entry) || HoldsEntry(usedHelpsChats, entry)) return;
  heartHelpsChats.push_back(entry);
  SaveHeartHelpRequestLocalDB();
}

// Does nothing if no such life is waiting, so a second call for the same life is harmless.
void GlobalChatManager::OnDeleteHeartHelpRequest(const std::string& sentFromUser, int64_t messageTime) {
  if (const GlobalChatData* const life = EntryAt(heartHelpsChats, sentFromUser, messageTime))
    OnDeleteHeartHelpRequest(*life);
}

// Takes a copy on purpose. The overload above passes an element of heartHelpsChats, and a
// reference to it would no longer be good after the erase.
void GlobalChatManager::OnDeleteHeartHelpRequest(GlobalChatData gameFriendChatData) {
  std::erase(heartHelpsChats, gameFriendChatData);
  if (!HoldsEntry(usedHelpsChats, gameFriendChatData)) usedHelpsChats.push_back(std::move(gameFriendChatData));
  SaveHeartHelpRequestLocalDB();
}

void GlobalChatManager::SaveHeartHelpRequestLocalDB() {
  // Forget a collected life when its message has been deleted. Before the whole chat has loaded, a missing message may
  // just not have arrived yet.
  if (isInitialized)
    std::erase_if(usedHelpsChats, [&](const GlobalChatData& used) { return !HoldsEntry(currentGlobalChatData, used); });
  // Both lists go into one value, so a life that moves from waiting to collected is saved in a
  // single write.
  SPrefs::SetString(HeartHelpsLocalDBKey, Json::Write(HeartHelpsLocalDB{heartHelpsChats, usedHelpsChats}));
}

// Adds to the lists without emptying them, so ClearManagerData must have run before. If nothing
// readable was saved, the lists stay as they are.
void GlobalChatManager::LoadHeartHelpRequestsLocalDB() {
  const std::optional<HeartHelpsLocalDB> saved = Json::Read<HeartHelpsLocalDB>(SPrefs::GetString(HeartHelpsLocalDBKey));
  if (!saved) return;
  // Another player may have been signed in on this device.
  const auto isOwn = [](const GlobalChatData& life) { return life.chatMessage == UserID(); };
  std::ranges::copy_if(saved->savedHeartHelps, std::back_inserter(heartHelpsChats), isOwn);
  // Collected lives need no filter, because this list only prevents a life from being counted
  // again and never gives one.
  std::ranges::copy(saved->usedHeartHelps, std::back_inserter(usedHelpsChats));
}

void GlobalChatManager::DeleteGlobalChatMessage(const Entries& globalChatMessages) {
  // All messages of a sender are fields of one document. Grouping them gives one update per
  // sender: five messages from two senders need two updates. The held list is not changed here.
  std::map<std::string, Fields> deletions;
  for (const GlobalChatData& entry : globalChatMessages)
    deletions[entry.chatUserID][entry.FieldName()] = FieldValue::DeleteField();
  for (auto& [sender, fields] : deletions)
    CloudErrors::LogIfFailed(
        AsOperator().At(FirebaseDocumentPaths::GetGlobalChatUserDoc(sender).Path()).Update(std::move(fields)),
        "messages to the world");
}

void GlobalChatManager::Tst_OnSendGlobalMessage() {
  if (MayTestGlobalChat())
    CloudErrors::LogIfFailed(OnSendGlobalChatMessage(Tst_UserId, Tst_Message, Tst_MessageType), "a test message");
}

void GlobalChatManager::Tst_OnDeleteAllGlobalChatData() {
  if (!MayTestGlobalChat()) return;
  FirebaseDocumentPaths::GetGlobalChatCollection().Get().Then(this, [this](const DocumentList& senders) {
    // Each sender has a document of their own, so the log line is written per document and not
    // once at the end.
    for (const Document& sender : senders) {
      AsOperator().At(sender.path).Delete().Then(this, [] { Log::Info("Delete Global Chat Data Completed"); });
    }
  });
}

void GlobalChatManager::Tst_OnDeleteMessages() {
  if (!MayTestGlobalChat()) return;
  Entries chosen;
  // The numbers are positions in currentGlobalChatData, where 0 is the oldest message. Positions
  // outside the list are skipped: with 10 messages held, -1 and 10 have no effect.
  for (const int index : messagesToDelete) {
    if (index >= 0 && index < int(currentGlobalChatData.size())) chosen.push_back(currentGlobalChatData[index]);
  }
  DeleteGlobalChatMessage(chosen);
}
