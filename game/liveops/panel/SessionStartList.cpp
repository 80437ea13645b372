#include "game/liveops/panel/SessionStartList.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementSystemHandler.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/contests/duel/DavazuzevIvezaStartCheck.h"
#include "game/liveops/daily/WelcomeBackManager.h"
#include "game/liveops/fortune/HenryFortuneMainPopUp.h"
#include "game/liveops/fortune/HenryFortunePanelHandler.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"
#include "game/liveops/lava/FrozenQuestAnimationPlayer.h"
#include "game/liveops/panel/ManageEventSidePanel.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/SeasonPassProvider.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/monetisation/ads/LevelCompleteAds.h"
#include "game/services/monetisation/offers/StarterPackOpen.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/messages/UpdateClaimPopup.h"
#include "game/shell/screens/rating/RateUs.h"
#include "game/shell/screens/rating/RateUsSupport.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(SessionStartList);

namespace {

// Adds this window to the list of those that open by themselves, if it is due. Returns whether it was due.
bool Add(const AutoOpenData& entry) {
  if (!entry.isStillDue()) return false;
  PopUpAutoOpenManager::Instance->InsertInQueue(entry);
  return true;
}

Callback<> ThenNext() { return {PopUpAutoOpenManager::Instance, &PopUpAutoOpenManager::OpenNextPanel}; }

MyEventsInitializer* StartCheckBeside(std::string_view timer) {
  const WeekMonthlyEventTimer* const found = EventPopup::TimerOf(timer);
  return found ? found->Object().Get<MyEventsInitializer>() : nullptr;
}

// Returns the events whose windows may open by themselves. When one of them has opened, the rest of the list waits
// until the player returns to the main screen.
std::vector<AutoOpenData> Events() {
  std::vector<AutoOpenData> events;
  for (const auto& [timer, sidePanel] : ManageEventSidePanel::kSelfOpeningContests) {
    events.push_back({std::string(timer), [=] { StartCheckBeside(timer)->UnlockedBtnClick(); },
                      [=] {
                        const MyEventsInitializer* const event = StartCheckBeside(timer);
                        return event && event->CanEnterNow() && event->IsToBeShown();
                      }});
  }
  events.push_back({"DavazuzevIvezaEvent", [] { DavazuzevIvezaStartCheck::instance->ShowDuel(); },
                    [] {
                      const Ref<DavazuzevIvezaStartCheck> duel = DavazuzevIvezaStartCheck::instance;
                      return duel && duel->CanEnterNow() && duel->HasDuelToShow();
                    }});
  events.push_back({"FrozenQuestEvent", &FrozenQuestAnimationPlayer::OnPlayAnimation,
                    &FrozenQuestAnimationPlayer::CheckForAnimationPlay});
  return events;
}

const AutoOpenData kComeBackGift{"FreeCoinFromNotification", {}, [] {
                                   return !TimeCheck::IsTimeMismatchFound() &&
                                          LocalNotificationManager::IsComeBackGiftWaiting();
                                 }};
// Only "Claim" closes this window. While the clock can't be trusted, nothing can be claimed, so don't open it then.
const AutoOpenData kUpdateGift{
    "UpdateClaimPopup", {}, [] { return !TimeCheck::IsTimeMismatchFound() && UpdateClaimPopup::IsDue(); }};
const AutoOpenData kEndedPass{
    "SeasonPassEnded", [] { SeasonPassController::instance->CheckForOldSeasonPassCollectionRewards(ThenNext()); },
    [] {
      const Ref<SeasonPassController> passes = SeasonPassController::instance;
      return passes && passes->HasEndedPeriodToShow();
    }};
const AutoOpenData kNewTrophy{"AchievementPopAnimation",
                              [] { AchievementSystemHandler::Instance->OpenAchievementAnimationPopup(ThenNext()); },
                              [] {
                                const Ref<AchievementPopupController> list = AchievementPopupController::instance;
                                return list && list->HasNewAchievementAvailable();
                              }};
const AutoOpenData kWelcomeBack{"WelcomebackPopup", [] { WelcomeBackManager::Instance->ShowWelcomeReward(ThenNext()); },
                                &WelcomeBackManager::IsTimerExpired};
// Don't ask CheckRateUsPopupOn again: it returns true only once for a won level. If the player has lost a level since,
// the question would come at the wrong moment.
const AutoOpenData kRating{"RateUs",
                           [] {
                             RateUs::SaveTimeToPref();
                             PopupManager::Instance->Show<RateUs>({.callback = ThenNext()});
                           },
                           [] { return !PopUpAutoOpenManager::IsLevelFailed; }};
const AutoOpenData kDailyReward{"DailyRewardInitilizer", {}, [] {
                                  return RewardClaimManger::IsClaimAvailable(AllEvents::Daily_Reward) &&
                                         InternetChecker::IsConnectedtoInternet();
                                }};
// The wheel needs a network.
const AutoOpenData kFreeSpin{"JackpotSpinerPopUp", {}, [] {
                               return RewardClaimManger::IsClaimAvailable(AllEvents::Spinner) &&
                                      InternetChecker::IsConnectedtoInternet();
                             }};
const AutoOpenData kReminders{"NotificationAllowPopup", {}, [] {
                                const Ref<LocalNotificationManager> reminders = LocalNotificationManager::Instance;
                                return reminders && reminders->OpenNotificationAllowance();
                              }};
const AutoOpenData kTasks{"TasksPopup", [] { TasksPopup::Open(); },
                          [] {
                            const Ref<QuestTaskController> story = QuestTaskController::Instance;
                            return story && !story->IsStoryOver();
                          }};

void AddOfferAfterAds() {
  const Ref<LevelCompleteAds> ads = LevelCompleteAds::instance;
  const bool isDue = ads && ads->isWatched_InterstitialAd && StarterPackOpen::IsUnlocked() &&
                     GlobalVariable::StarterPackAfterNoOfInterstialAds >= ads->WatchAdCount;
  if (!isDue) return;
  ads->ForgetWatched();
  StarterPackOpen::AddToAutoOpenList();
}

bool IsWheelsTurn() {
  using namespace GlobalVariable;
  const bool isSoon = CurrentSessionLevelChange < SpinWheelPopupOpenLevelCount && IsFirstTimeDailyRewardPopupOpen;
  return !IsFirstTimeSpinWheelPopupOpen && !isSoon && InternetChecker::IsConnectedtoInternet();
}

// From here on: what opens after a lost level.

const AutoOpenData kPassGift{
    "LostLevelGift", [] { SeasonPassController::instance->OnSeasonPassButtonClick(ThenNext()); },
    [] {
      const Ref<SeasonPassController> passes = SeasonPassController::instance;
      return PopUpAutoOpenManager::IsLevelFailed && passes && passes->IsUnlocked() && passes->IsAnyRewardClaimable();
    }};

bool HasFortune() { return SeasonPassProvider::CanOpenPopup("HenryFortuneMainPopUp"); }

bool HasWheel() {
  return SpinWheelDataHandler::Instance && SpinWheelDataHandler::Instance->IsUnlocked() &&
         InternetChecker::IsConnectedtoInternet();
}

void OfferFortune() {
  auto* const popup = PopupManager::Instance->Show<HenryFortuneMainPopUp>({.callback = ThenNext()});
  if (!popup) return;
  // Wait a frame, because the popup's tabs are not there yet.
  HenryFortunePanelHandler* const tabs = popup->Object().Get<HenryFortunePanelHandler>();
  const bool hasCoinChests = HenryFortune::GetRewardClaimPendingType() == FortuneType::CoinFortune;
  Tween::After(
      tabs, 0,
      hasCoinChests ? &HenryFortunePanelHandler::CoinButtonClicked : &HenryFortunePanelHandler::BoosterButtonClicked);
}

// Offers the fortune or the wheel after a lost level, but only once until the player closes the game. If both are
// available, chance decides. But if the player has bought a track of the fortune and a chest waits there, it is always
// the fortune.
void AddOfferAfterLoss() {
  if (!PopUpAutoOpenManager::IsLevelFailed || !(HasFortune() || HasWheel())) return;
  if (std::exchange(SessionStartList::HasOfferedComfort, true)) return;
  const bool isFortune =
      HasFortune() && (!HasWheel() || HenryFortune::IsAnyRewardClaimPending() || Random::Range(0, 2) == 0);
  PopUpAutoOpenManager::Instance->InsertInQueue(
      isFortune
          ? AutoOpenData{"HenryFortuneMainPopUp", &OfferFortune,
                         [] { return PopUpAutoOpenManager::IsLevelFailed && HasFortune(); }}
          : AutoOpenData{"JackpotSpinerPopUp", {}, [] { return PopUpAutoOpenManager::IsLevelFailed && HasWheel(); }});
}

}  // namespace

void SessionStartList::OnCreated() {
  SessionStartPort::Provide(this);
  DataDeletion::OnWipe.Add(this, [] { HasOfferedComfort = false; });
}

void SessionStartList::AddFromReminder() {
  const auto add = [] {
    using enum LocalNotificationID;
    const std::optional<LocalNotificationID> reminder = LocalNotificationManager::UnhandledReminder();
    if (!reminder) return false;
    switch (*reminder) {
      case After_Day1_Free_Reward_Available: return Add(kComeBackGift);
      case After_Day2_Free_Spin: return Add(kFreeSpin);
      case After_Day2_New_Event: return std::ranges::any_of(Events(), &Add);
      // An offer usually ends the list. But this player has come because a reminder promised the offer, so let the list
      // go on.
      case After_Day7_Special_Offer: return StarterPackOpen::AddToAutoOpenList(ThenNext());
      case After_Day14_New_Truck: return Add(kTasks);
      case After_Day32_Daily_rewards: return Add(kDailyReward);
      default: return false;
    }
  };
  if (add()) LocalNotificationManager::MarkReminderHandled();
}

void SessionStartList::AddEvents() {
  for (const AutoOpenData& event : Events()) Add(event);
}

void SessionStartList::AddRewards() {
  const bool isFirst = !std::exchange(GlobalVariable::IsFirstTimePopupOpen, true);
  for (const AutoOpenData* const owed : {&kComeBackGift, &kUpdateGift, &kEndedPass, &kNewTrophy}) Add(*owed);
  DebugClass::DebugMessageWithColor("AutoPopup : PopUpAutoOpenManager :CheckForRewardClaimPopup", "yellow");
  PopUpAutoOpenManager::RaiseOnPopUpAlwaysAddCheck();
  // Don't welcome the player twice.
  if (!kUpdateGift.isStillDue()) Add(kWelcomeBack);
  AddOfferAfterAds();
  if (RateUsSupport::CheckRateUsPopupOn()) PopUpAutoOpenManager::Instance->InsertInQueue(kRating);
  if (isFirst && Add(kDailyReward)) GlobalVariable::IsFirstTimeDailyRewardPopupOpen = true;
  if (IsWheelsTurn()) {
    GlobalVariable::IsFirstTimeSpinWheelPopupOpen = true;
    Add(kFreeSpin);
  }
  const bool isSession = SPrefs::GetInt(DBKeys::SessionCount) >= GlobalVariable::PremiumPackPopupOpenSessionCount;
  if (isFirst && isSession) StarterPackOpen::AddToAutoOpenList();
  Add(kReminders);
  Add(kPassGift);
  AddOfferAfterLoss();
}
