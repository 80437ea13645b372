/*
 * Owns the player's achievement records: loads them, keeps them in step with the counters and the
 * storage, stores claims, and opens and closes the list. UpdateScoreData is the hub. It reloads
 * the records if the stored text has changed, saves them with fresh counts, and tells the list and
 * the claim signal. It does nothing until Initlized has loaded the records. Announcements run
 * beside this: HasNewAchievementAvailable picks a reached tier that isn't yet in the stored string
 * of announced ones, and AddAchievedString puts it there.
 */
#include "game/liveops/achievements/AchievementPopupController.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/ui/Terms.h"
#include "game/core/items/AllEvents.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/achievements/AchievementPopAnimation.h"
#include "game/liveops/achievements/AchievementPopup.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/achievements/AchievementSystemHandler.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManagerExtansions.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(AchievementPopupController);

const LiveEvents::Row kAchievements({.id = AllEvents::Achievements,
                                     .claimReached = &LiveEvents::OwesNothing,
                                     .noteReached = &AchievementPopupController::NoteReached,
                                     .hasClaim = [] {
                                       const Ref<AchievementPopupController> list =
                                           AchievementPopupController::instance;
                                       return list && list->HasClaimAvailable();
                                     }});

namespace {

constexpr float kCloseAfterResetSeconds = 0.2f;

// Returns the stored records. If they are unreadable, returns the copy in the player's public record. May be null.
std::optional<AchievementProgressClass> ReadRecords() {
  const std::string stored = SPrefs::GetString(AchievementStaticClass::AchievementDataKey);
  // Empty text must not lead to the public copy. A reset deletes the key too, and the copy could
  // then bring the finished records back.
  if (stored.empty()) return {};
  if (auto records = Json::Read<AchievementProgressClass>(stored)) return records;
  Log::Error("Error:", Json::Error());
  if (!CurrentUser::IsCurrentUserLoaded()) return {};
  return Json::Read<AchievementProgressClass>(PlayerTexts::Unescape(CurrentUser::User()->AchievementDataKey));
}

bool IsAnnounced(std::string_view entry) {
  const std::string stored = SPrefs::GetString(AchievementPopupController::AlreadyAchievedStringsKey);
  // The slashes on both sides make whole entries match. With "/coins12" stored, "/coins1/" is not
  // found in "/coins12/", so tier 1 doesn't count as announced because of tier 12.
  return Concat(stored, "/").find(Concat("/", entry, "/")) != std::string::npos;
}

}  // namespace

void AchievementPopupController::Describe(Description<AchievementPopupController>& type) {
  using Self = AchievementPopupController;
  type.Field("achievementData", &Self::achievementData)
      .Field("rewardSpriteDataSO", &Self::rewardSpriteDataSO)
      .Field("Tst_Achievement", &Self::Tst_Achievement)
      .Field("Tst_Progress", &Self::Tst_Progress)
      .Inject(&Self::m_popupManager)
      .Call("CheckForAhivementComplete", &Self::CheckForAhivementComplete)
      .Call("Tst_AddProgress", &Self::Tst_AddProgress);
}

bool AchievementPopupController::IsUnlocked() { return AchievementStaticClass::IsUnlocked(); }

// Stays true until ClosePopup ends an opening made through InitialPanelOpenCall. A list opened by
// OpenPopup alone doesn't set the flag.
bool AchievementPopupController::IsFirstTimeUnlocked() {
  return IsUnlocked() && !SPrefs::GetBool(IsFirstTimeOpenAchievementPopup);
}

void AchievementPopupController::OnCreated() {
  instance = this;
  GameDelegates::OnDataSync.Add(this, &AchievementPopupController::UpdateScoreData);
}

void AchievementPopupController::OnStart() {
  Initlized();
  // Wait a frame. The buttons add their entries to the inbox in their own OnStart, which may run after this one.
  Tween::After(this, 0, &AchievementPopupController::SetNewsFeed);
}

void AchievementPopupController::SetNewsFeed() {
  const Ref<NewsFeedPopupController> feed = NewsFeedPopupController::instance;
  NewsFeedEventBtnState* const entry = feed ? feed->GetBtnScript(AllEvents::Achievements) : nullptr;
  if (!entry) return;
  entry->checkEventClaim = [] { return instance && instance->HasClaimAvailable(); };
}

void AchievementPopupController::Initlized() {
  // While locked, _isInitialized stays false, which keeps UpdateScoreData from saving an empty
  // list over the stored records.
  if (!IsUnlocked()) return;
  LoadRecords();
  _isInitialized = true;
  UpdateScoreData();
}

// Fits the stored records to the content. An achievement without a record gets one, and missing
// flags are added as unclaimed: with 2 flags stored and 5 tiers, 3 false ones follow. Surplus
// flags are kept, so claims survive if the content shrinks.
void AchievementPopupController::LoadRecords() {
  achievementProgressClass = ReadRecords().value_or(AchievementProgressClass{AchievementStaticClass::NowAsText(), {}});
  knownText = SPrefs::GetString(AchievementStaticClass::AchievementDataKey);
  for (const AchievemtCellData& data : achievementData->achievemtCellDatas) {
    if (!RecordOf(data.type)) achievementProgressClass.achivementProgressDatas.push_back({data.type, 0, {}});
    // Looks the record up again after the push_back, which can move the records in memory.
    std::vector<bool>& flags = RecordOf(data.type)->Claimed;
    if (int(flags.size()) < data.TierCount()) flags.resize(data.TierCount());
  }
}

void AchievementPopupController::UpdateScoreData() {
  if (!_isInitialized) return;
  // Something else, such as a data sync, may have replaced the stored text. Saving without this
  // reload would overwrite it with the old records.
  if (SPrefs::GetString(AchievementStaticClass::AchievementDataKey) != knownText) LoadRecords();
  SaveData();
  AchievementStaticClass::RaiseOnPanelUpdate();
  SetNotificantion();
}

// The counters in AchievementStaticClass are the source, and CurrentProgress is overwritten from
// them at each save. knownText takes the very text being stored, so the next UpdateScoreData
// doesn't mistake it for a foreign change.
void AchievementPopupController::SaveData() {
  for (AchivementProgressData& record : achievementProgressClass.achivementProgressDatas)
    record.CurrentProgress = AchievementStaticClass::GetAmount(record.type);
  knownText = Json::Write(achievementProgressClass);
  AchievementStaticClass::SaveRecords(knownText);
  AchievementStaticClass::SaveProgress();
}

void AchievementPopupController::ClearData() {
  SPrefs::DeleteKey(AchievementStaticClass::AchievementDataKey);
  AchievementStaticClass::ClearKeys();
}

// Refuses a claim that can't be made now, changing nothing. Suppose targets of 10, 20 and 30, the
// first tier claimed and a count of 25: tier 1 is claimed because 25 >= 20, and the counter goes
// to 0. The surplus of 5 is not carried over.
bool AchievementPopupController::StoreClaim(AchievementType type) {
  AchivementProgressData* const record = RecordOf(type);
  if (!record || !record->IsReachedAndUnclaimed(GetAchievemtCellData(type), record->ClaimedInARow())) return false;
  // Read before the flag is set, since ClaimedInARow then moves on to the next tier.
  const int tier = record->ClaimedInARow();
  record->Claimed[tier] = true;
  // Has to come before SaveData, which copies the counter into the record. Otherwise the old count
  // would be stored, and could reach the next tier too.
  AchievementStaticClass::SetAmount(type, 0, false);
  SaveData();
  NoteClaim(*record, tier, achievementProgressClass.StartDate);
  return true;
}

void AchievementPopupController::NoteClaim(const AchivementProgressData& record, int tier,
                                           const std::string& start) const {
  // The key joins type, tier and start date. A reset gives the records a new StartDate, so the
  // same tier in a later round gets another key.
  Payouts::NoteClaimed(Concat("Achievement ", EnumName(record.type), " ", tier, " ", start), Payouts::Round::ForGood(),
                       {GetAchievemtCellData(record.type).achievementTargetDatas[tier].rewardData});
}

// Notes the reached but unclaimed tiers just as StoreClaim would. Works from the stored text and
// its StartDate, so the keys belong to the round that is in the storage.
void AchievementPopupController::NoteReached() {
  const std::optional<AchievementProgressClass> stored =
      Json::Read<AchievementProgressClass>(SPrefs::GetString(AchievementStaticClass::AchievementDataKey));
  if (!instance || !stored) return;
  for (const AchivementProgressData& record : stored->achivementProgressDatas) {
    const int tier = record.FirstReachedAndUnclaimed(instance->GetAchievemtCellData(record.type));
    if (tier >= 0) instance->NoteClaim(record, tier, stored->StartDate);
  }
}

// An achievement that the game no longer has counts as finished, because nobody can claim it.
bool AchievementPopupController::IsAllAchieved() const {
  return std::ranges::all_of(achievementProgressClass.achivementProgressDatas, [this](const auto& record) {
    return record.ClaimedInARow() >= GetAchievemtCellData(record.type).TierCount();
  });
}

void AchievementPopupController::ResetIfAllAchievementsFinished() {
  // The test of _isInitialized matters: before loading, the list is empty, and IsAllAchieved is
  // true for an empty list.
  if (!_isInitialized || !IsUnlocked() || !IsAllAchieved()) return;
  AchievementStaticClass::ClearProgressDictionary();
  AchievementStaticClass::TurnOffIsLoaded();
  ClearData();
  // The key is deleted by now, so LoadRecords makes unclaimed records with a new StartDate.
  Initlized();
  Tween::After(achievementPopup, kCloseAfterResetSeconds, Callback<>(this, &AchievementPopupController::ClosePopup));
  DebugClass::DebugErrorMessage("All Reset Success");
}

bool AchievementPopupController::HasClaimAvailable() const {
  return IsUnlocked() &&
         std::ranges::any_of(achievementProgressClass.achivementProgressDatas, [this](const auto& record) {
           return record.FirstReachedAndUnclaimed(GetAchievemtCellData(record.type)) >= 0;
         });
}

// More than a query: it also prepares the announcement, with the text key in ClaimHeader and the
// translated text in AchievementPopAnimation. It stops at the first unannounced tier. Others wait
// for a later call, once this one has been stored as announced.
bool AchievementPopupController::HasNewAchievementAvailable() {
  if (!IsUnlocked()) return false;
  const auto& records = achievementProgressClass.achivementProgressDatas;
  for (int index = 0; index < int(records.size()); ++index) {
    const AchievemtCellData& data = GetAchievemtCellData(records[index].type);
    const int tier = records[index].FirstReachedAndUnclaimed(data);
    if (tier < 0 || HasAlreadyAdded(data.header, tier)) continue;
    ClaimHeader = data.header;
    ClaimAchievementIndex = index;
    AchievementPopAnimation::SetTextStatic(Terms::Get(data.header), tier);
    return true;
  }
  return false;
}

void AchievementPopupController::CheckForAhivementComplete() {
  if (HasNewAchievementAvailable()) AchievementSystemHandler::Instance->OpenAchievementAnimationPopup();
}

// An unknown type gets an empty achievement with no tiers, so the callers' tier checks reject it
// without a special case.
const AchievemtCellData& AchievementPopupController::GetAchievemtCellData(AchievementType type) const {
  static const AchievemtCellData kNone;
  const auto found = std::ranges::find(achievementData->achievemtCellDatas, type, &AchievemtCellData::type);
  return found == achievementData->achievemtCellDatas.end() ? kNone : *found;
}

std::string AchievementPopupController::GetDescription(AchievementType type, int targetAmuont) const {
  const std::string& term = GetAchievemtCellData(type).description;
  return term.empty() ? term : Terms::Get(term, {targetAmuont});
}

AchivementProgressData* AchievementPopupController::RecordOf(AchievementType type) {
  auto& records = achievementProgressClass.achivementProgressDatas;
  const auto found = std::ranges::find(records, type, &AchivementProgressData::type);
  return found == records.end() ? nullptr : &*found;
}

bool AchievementPopupController::HasAlreadyAdded(std::string_view header, int claimNo) {
  return IsAnnounced(Concat(header, claimNo));
}

void AchievementPopupController::AddAchievedString(std::string_view headerstring, std::string_view ClaimNo,
                                                   bool isTesting) {
  if (isTesting) return;
  lastAddedString = Concat(SPrefs::GetString(AlreadyAchievedStringsKey), "/", headerstring, ClaimNo);
  SPrefs::SetString(AlreadyAchievedStringsKey, lastAddedString);
}

void AchievementPopupController::AddClaimNotificanString(std::string_view header, int claimNo) {
  std::string entry = Concat(header, claimNo);
  if (std::ranges::count(ClaimNotificanList, entry) == 0) ClaimNotificanList.push_back(std::move(entry));
}

void AchievementPopupController::SaveAllRemaingNotification() {
  // AddAchievedString appends without looking for duplicates, so entries already stored are
  // dropped first. The list isn't emptied afterwards; the next call drops what this one stored.
  std::erase_if(ClaimNotificanList, IsAnnounced);
  for (const std::string& entry : ClaimNotificanList) AddAchievedString(entry, "", false);
}

void AchievementPopupController::OnListOpened(AchievementPopup& list) {
  achievementPopup = &list;
  UpdateScoreData();
  // A list opened with a callback is not reset. InitialPanelOpenCall keeps its callback in
  // panelCloseCall instead, so a reset is still possible there.
  if (!list.Data.Callback) ResetIfAllAchievementsFinished();
}

void AchievementPopupController::OpenPopup(Callback<> OncloseAction) {
  if (!IsUnlocked()) {
    const std::string text = Terms::Get("It will unlocked at level-", {AchievementStaticClass::UnlockedAt});
    return ToastMessageController::Show(text, false);
  }
  PopupManagerExtansions::Show<AchievementPopup>(m_popupManager, {.callback = OncloseAction});
}

void AchievementPopupController::InitialPanelOpenCall(Callback<> closeCallback) {
  isAutoOpen = true;
  OpenPopup();
  panelCloseCall = std::move(closeCallback);
}

void AchievementPopupController::PanelCloseCallback() {
  // Empties the member before the call, so the callback runs once, and a new one that it stores
  // isn't wiped.
  std::exchange(panelCloseCall, {})();
  isAutoOpen = false;
}

void AchievementPopupController::OnListHidden() { achievementPopup = nullptr; }

void AchievementPopupController::ClosePopup() {
  achievementPopup = nullptr;
  if (m_popupManager->IsOpen<AchievementPopup>()) m_popupManager->Hide<AchievementPopup>();
  // Has to precede PanelCloseCallback, which clears isAutoOpen.
  if (isAutoOpen) SPrefs::SetBool(IsFirstTimeOpenAchievementPopup, true);
  PanelCloseCallback();
  UpdateScoreData();
  SaveAllRemaingNotification();
  UserManager::UpdatedUserIfRequire();
  AchievementSystemHandler::Instance->CloseAchievementAnimationPopup();
}

void AchievementPopupController::SetNotificantion() { BridgeSignals::OnClaimChanged.Raise(AllEvents::Achievements); }

void AchievementPopupController::Tst_AddProgress() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  AchievementStaticClass::AddAmount(Tst_Achievement, Tst_Progress, true);
  // AddAmount changes the counter; this brings the records and an open list up to date.
  UpdateScoreData();
}
