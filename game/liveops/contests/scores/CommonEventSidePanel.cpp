/*
 * Drives the contest panel beside a level's window. Init slides it in if the conditions allow,
 * loads stored data, and picks one of three views: start, group or prize. ShowView sets the two
 * mode flags that the start button relies on later. A press gives the start gift if it is due,
 * then opens the main contest window and closes the level's window, while a delayed call destroys
 * the panel.
 */
#include "game/liveops/contests/scores/CommonEventSidePanel.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/liveops/common/EventStartPopup.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(CommonEventSidePanel);
REGISTER(SpringSeasonLevelSidePanel);
REGISTER(BlastFeverLevelSidePanel);

namespace {

constexpr int kMinutesOfPanelGift = 60;
constexpr float kSecondsToMainPopup = 0.4f;
constexpr float kSecondsToVanish = 1.5f;
constexpr const char* kPlaceTerms[] = {"first!", "second!", "third!"};

}  // namespace

void CommonEventSidePanel::Describe(Description<CommonEventSidePanel>& type) {
  using Self = CommonEventSidePanel;
  type.Base<EventSidePanel>()
      .Inject(&Self::m_popupManager)
      .Field("EventType", &Self::EventType)
      .Field("rows", &Self::rows)
      .Field("Content", &Self::Content)
      .Field("StartPop", &Self::StartPop)
      .Field("StartButton", &Self::StartButton)
      .Field("StartText", &Self::StartText)
      .Field("HeartIcon", &Self::HeartIcon)
      .Field("RemainingObjects", &Self::RemainingObjects)
      .Field("FinishedPart", &Self::FinishedPart)
      .Field("Rank", &Self::Rank)
      .Field("RankInText", &Self::RankInText)
      .Field("giftboxSpine", &Self::giftboxSpine)
      .Field("IsGamePlayScene", &Self::IsGamePlayScene)
      .Call("StartButtonClick", &Self::StartButtonClick)
      .Call("HintButtonClicked", &Self::HintButtonClicked);
}

void CommonEventSidePanel::OnStart() { UserManager::UpdatedUserIfRequire(); }

void CommonEventSidePanel::Init() {
  OpenSpringSeasonLevelPanel();
  EventController().LoadOldDataIfAvalible();
  // The stored group must be loaded before this check. Otherwise a player who already has one
  // could be offered the start view and its gift.
  EventController().CheckIsNotNull() ? SetSpringFeverUsers() : SetStartText();
}

bool CommonEventSidePanel::CheckConditions() const {
  const WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(EventController().EventNameKey);
  // The timer is tested for null first, because the next test uses it. Each of these reasons is
  // enough to keep the panel hidden.
  return !timer || !timer->IsEventActiveAndUnlocked() || !APIHandler::THIS || IsGamePlayScene;
}

void CommonEventSidePanel::OpenSpringSeasonLevelPanel() {
  if (!CheckConditions()) SlideIn();
}

void CommonEventSidePanel::ShowView(View view) {
  // A prize can still be claimed after the contest has ended, so the finished view counts as play
  // mode whatever the schedule says. Without this, StartButtonClick would only remove the panel.
  isPlayMode = view == View::Finished || EventController().IsEventActiveAndUnlocked();
  isInfiniteHeartLifeAvailble = view == View::Start && isPlayMode;
  // The prize uses the start card too, so only the group view brings up Content.
  view == View::Group ? ShowInstead(*Content, *StartPop) : ShowInstead(*StartPop, *Content);
  FinishedPart->SetActive(view == View::Finished);
  for (const Ref<GameObject>& object : RemainingObjects) object->SetActive(view != View::Finished);
  HeartIcon->SetActive(isInfiniteHeartLifeAvailble);
  StartButton->SetInteractable(true);
}

void CommonEventSidePanel::SetStartText() {
  ShowView(View::Start);
  StartText->SetTerm(isPlayMode ? "Start" : "Finished");
}

void CommonEventSidePanel::SetSpringFeverUsers() {
  CommonEventController& controller = EventController();
  controller.UpdateEventUsers();
  // A waiting prize goes before the group view. GetMyRank counts from 0 and ShowPrize from 1, so
  // rank 0 becomes place 1.
  if (controller.HasNewsFeedClaim()) return ShowPrize(controller.GetMyRank() + 1);
  ShowView(View::Group);
  const std::vector<EventUsers>& users = controller._EventClass->eventGrpUsers;
  // Stop at the shorter list: there may be more users than rows, or fewer.
  for (size_t i = 0; i < std::min(rows.size(), users.size()); ++i) {
    // Rank counts from 1 here, but the row takes a position from 0, as in the ranking window.
    rows[i]->Show(users[i].ToUser(), users[i].Rank - 1, users[i].Gain(), users[i].IsPlayer());
  }
}

// `place` must be at least 1, because place - 1 is used as an array index.
void CommonEventSidePanel::ShowPrize(int place) {
  constexpr int kPlaces = std::size(kPlaceTerms);
  ShowView(View::Finished);
  StartText->SetTerm("Claim");
  Rank->SetText(Concat(place));
  RankInText->SetTerm(kPlaceTerms[std::min(place, kPlaces) - 1]);
  // The number falls as the place gets worse: place 1 gives "Box3" and place 3 gives "Box1".
  giftboxSpine->SetSkin(Concat("Box", kPlaces + 1 - place));
  giftboxSpine->Play(0, "Idle", true);
}

void CommonEventSidePanel::StartButtonClick() {
  StartButton->SetInteractable(false);
  // This also runs if the contest is over, so a press then just removes the panel. The 1.5 seconds
  // must stay longer than the 0.4 seconds that OpenMainPopup waits, because it still uses this
  // object afterwards.
  Tween::After(this, kSecondsToVanish, [this] { Object().Destroy(); });
  if (!isPlayMode) return;
  // Clear the flag while reading it, so that the gift can't be given twice.
  if (std::exchange(isInfiniteHeartLifeAvailble, false)) {
    CheckEventActivateDeActivate::DeleteEventKeys(EventController().EventNameKey, true, true);
    // Make the group together with the gift. Only players without a group get the gift, so the group proves that it was
    // given.
    EventController().ActivateEvent(true);
    EventStartPopup::GiveStartGift(EventController().EventNameKey,
                                   {RewardableItemEnum::Unlimited_Life, kMinutesOfPanelGift}, *HeartIcon);
  }
  Run(OpenMainPopup());
}

Routine CommonEventSidePanel::OpenMainPopup() {
  co_await UnscaledSeconds(kSecondsToMainPopup);
  // The player has started the level in the meantime, so don't open the contest.
  if (myPopup && myPopup->IsClosing()) co_return;
  // Mark the running contest as seen, but not if the window shows the last one's prize. Otherwise the player would
  // never be invited to the running one.
  if (EventController().IsTodaysData()) CheckEventActivateDeActivate::SetIsOpenOnce(EventController().EventNameKey);
  // Show the contest window first and close the level's window one frame later. myPopup is tested
  // again, since it may have gone during that frame.
  m_popupManager->Show(EventController().MainPopupName());
  co_await NextFrame();
  if (myPopup) myPopup->Close();
}

void CommonEventSidePanel::HintButtonClicked() { m_popupManager->Show(EventController().HintPopupName()); }
