/*
 * Fills and drives a contest's ranking window and the rows in it. Opening either shows the ranking
 * or hands over to the invitation window. The ranking path activates the group, loads the sorted
 * participants into the rows, writes the player's place and picks a running or a finished layout.
 * The claim and close buttons share one method, which pays a waiting prize first and is entered
 * again once the payment is done. The group, its points and the prize live in the shared
 * controller, which is looked up by event type.
 */
#include "game/liveops/contests/scores/CommonEventPlayAreaPop.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/RankingList.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/contests/scores/CommonEventInfos.h"
#include "game/liveops/contests/scores/CommonEventStartCheck.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(CommonEventUserDetails);
REGISTER(SpringSeasonLbUserDetails);
REGISTER(BlastFeverUserDetail);
REGISTER(CommonEventPlayAreaPop);
REGISTER(SpringSeasonPlayAreaPopUp);
REGISTER(BlastFeverPlayAreaPopup);

void CommonEventUserDetails::Describe(Description<CommonEventUserDetails>& type) {
  type.Field("RewardObject", &CommonEventUserDetails::RewardObject)
      .Field("token", &CommonEventUserDetails::token)
      .Call("GiftInfoClick", &CommonEventUserDetails::GiftInfoClick);
}

void CommonEventUserDetails::SetData(const EventUsers& user, int index, const GenericRewardHolder& prize) {
  // Keep the prize for a later press on the gift, since GiftInfoClick gets no data of its own.
  reward = prize;
  Object().Get<RankingRow>()->Show(user.ToUser(), index, user.Gain(), user.IsPlayer());
  RewardObject->SetActive(index == 0);
}

void CommonEventUserDetails::GiftInfoClick() { EventClaim::ShowBubble(reward.ItemCollection(), *RewardObject); }

void CommonEventUserDetails::TurnToken() {
  constexpr float kTurnSeconds = 0.8f;
  constexpr float kOpeningSeconds = 0.4f;
  // A turn of 360 degrees ends at the angle where it began. With the delay of 0.4 seconds, it ends
  // 1.2 seconds after the call.
  Tween::TurnBy(token, -360.f, kTurnSeconds).SetEase(Ease::OutBack).SetDelay(kOpeningSeconds).SetUnscaled();
}

void CommonEventPlayAreaPop::Describe(Description<CommonEventPlayAreaPop>& type) {
  using Self = CommonEventPlayAreaPop;
  type.Base<EventPopup>()
      .Field("EventType", &Self::EventType)
      .Field("ranking", &Self::ranking)
      .Field("BoosterAnimObject", &Self::BoosterAnimObject)
      .Field("sentence", &Self::sentence)
      .Field("placeText", &Self::placeText)
      .Field("GiftBoxParent", &Self::GiftBoxParent)
      .Field("topQuote", &Self::topQuote)
      .Field("RankObjectParent", &Self::RankObjectParent)
      .Field("RankText", &Self::RankText)
      .Field("chestTitle", &Self::chestTitle)
      .Call("ClaimButtonClick", &Self::ClaimButtonClick)
      .Call("NewSetUp", &Self::NewSetUp)
      .Call("GiftInfoClick", &Self::GiftInfoClick);
}

std::string CommonEventPlayAreaPop::RankLabel(int rank) { return rank < 0 ? "--" : Concat("0", rank + 1); }

void CommonEventPlayAreaPop::OnPopupOpen() {
  // OpenPopup reads EventName to find the timer, so set it first.
  EventName = EventController().EventNameKey;
  hintPopup = EventController().HintPopupName();
  EventPopup::OnPopupOpen();
  OpenPopup();
}

void CommonEventPlayAreaPop::OpenPopup() {
  // Without a timer nothing is known about the end, so the event then counts as not over.
  const bool isOver = TimerOf(EventName) && !IsEventRunning();
  // If the next round has begun while this window was open, the old group was deleted. Show the invitation, because
  // players who join there get a start gift.
  const bool hasLostGroup = std::exchange(hasShownGroup, true) && !EventController().HasDataKey();
  // On the first call the exchange returns false, so a missing group doesn't count as lost:
  // ActivateEvent is still to come. After the end, the ranking opens only if HasNewsFeedClaim
  // returns true.
  if (!hasLostGroup && (!isOver || EventController().HasNewsFeedClaim())) return OpenPlayAreaPopup();
  // Wait for the next frame: this window is still opening, and can't close yet.
  Tween::After(this, 0, [this, isOver] { GiveWayToStart(isOver); });
}

void CommonEventPlayAreaPop::GiveWayToStart(bool isOver) {
  Close();
  auto* const info = dynamic_cast<CommonEventInfos*>(PopupManager->Show(EventController().InfoPopupName()));
  // The invitation picks its own mode in OnPopupOpen. Force the finished mode if the event was
  // already over when OpenPopup checked it, one frame ago. The cast gives null if no window of
  // that type was shown.
  if (info && isOver) info->OpenInfoPopup(false);
}

void CommonEventPlayAreaPop::OpenPlayAreaPopup() {
  // This must come before NewSetUp, which reads the participants and the rank from the group.
  EventController().ActivateEvent(true);
  NewSetUp();
}

// Also runs when the event ends while the window is open. Both lists of parts are therefore set
// each time, so that nothing of the other layout stays visible.
void CommonEventPlayAreaPop::NewSetUp() {
  SetEventUsers();
  SetUsersRank();
  // The layout follows the stored group, not the timer that OpenPopup asks.
  const bool isRunning = EventController().IsTodaysData();
  for (GameObject* const part : {BoosterAnimObject.Get(), sentence.Get(), &placeText->Object()})
    part->SetActive(isRunning);
  for (GameObject* const part : {GiftBoxParent.Get(), topQuote.Get(), RankObjectParent.Get()})
    part->SetActive(!isRunning);
  if (isRunning) return ranking->ClaimButtonHide();
  ShowFinished();
  const bool hasWon = EventController().CheckIsClaimRewardAvalible();
  ranking->ClaimButtonShow(hasWon ? "Claim" : "Continue");
  if (!hasWon) return SoundMissed();
  AudioManager::Play(UIAudioClipEnum::TaskComplete);
}

// Leaves the layout and the button alone. Calling NewSetUp here would play the closing sound again
// at each refresh after the end.
void CommonEventPlayAreaPop::UpdateRivals() {
  SetEventUsers();
  SetUsersRank();
}

void CommonEventPlayAreaPop::SetEventUsers() {
  constexpr int kShownRows = 5;
  EventController().UpdateEventUsers();
  const std::vector<EventUsers> sorted = EventController().GetSortedParticipantDatas();
  int firstWithoutPoints = -1;
  // Participants beyond the fifth are not shown. In a smaller group, the rows that are left over
  // are not touched.
  for (int index = 0; index < std::min(int(sorted.size()), kShownRows); ++index) {
    const EventUsers& user = sorted[index];
    CommonEventUserDetails& row = *ranking->Row(index).Get<CommonEventUserDetails>();
    row.SetData(user, index, EventController().rewardData);
    // Turn the token only if the player has gained points since they were last shown. If
    // shownPoints is 30 and the player has 45, the exchange stores 45 and returns 30, so the token
    // turns. The next refresh compares 45 with 45 and does nothing.
    if (user.IsPlayer() && std::exchange(EventController().shownPoints, user.Gain()) < user.Gain()) row.TurnToken();
    // Gains of 50, 20, 0, 0 and 0 give index 2. The value stays -1 if everyone shown has points.
    if (firstWithoutPoints < 0 && user.Gain() == 0) firstWithoutPoints = index;
  }
  // The strip tells players without points how to join. Hide it after the end, when the claim button needs the room.
  ranking->SetNotGetingRewardStrip(EventController().IsTodaysData() ? firstWithoutPoints : -1);
}

void CommonEventPlayAreaPop::SetUsersRank() {
  const int rank = EventController().GetMyRank();
  RankText->SetText(RankLabel(rank));
  rank < 0 ? placeText->SetTerm("contest.noPlace") : placeText->SetTerm("contest.yourPlace", rank + 1);
  if (CommonEventStartCheck* const startCheck = CommonEventStartCheck::Of(EventType)) startCheck->UpdateRank();
}

void CommonEventPlayAreaPop::GiftInfoClick() {
  EventClaim::ShowBubble(EventController().rewardData.ItemCollection(), *BoosterAnimObject->Parent());
}

void CommonEventPlayAreaPop::ClosePlayAreaPopup() {
  // A second press must not start another claim during the payment, nor close a window that is
  // already closing.
  if (isPaying || IsClosing()) return;
  // The window stays open here. Claim calls this method again after the payment, so OnClaimed must
  // have made this check false by then.
  if (EventController().CheckIsClaimRewardAvalible())
    return EventClaim::ClaimOnClose(*this, {this, &CommonEventPlayAreaPop::Claim});
  // Only a group of an ended round is deleted. The group of a running contest must survive the
  // closing of the window.
  if (!EventController().IsTodaysData()) EventController().ClearDataKey();
  if (CommonEventStartCheck* const startCheck = CommonEventStartCheck::Of(EventType)) startCheck->UpdateRank();
  // Raise this after the deletion, so that listeners who ask the controller find its new state.
  BridgeSignals::OnClaimChanged.Raise(EventController().Event());
  Close();
}

void CommonEventPlayAreaPop::Claim() {
  CommonEventController& controller = EventController();
  const EventClaim claim{controller.Event(), controller.rewardData.ItemCollection(), chestTitle,
                         ChestBoxColor::RedWood};
  controller.CollectTargetEvent(0, claim.rewards);
  // Set before Pay starts, because it blocks ClosePlayAreaPopup. For the same reason `leave`
  // clears it first: otherwise its own call would return at once and the window would stay open.
  isPaying = true;
  const auto leave = [this] {
    isPaying = false;
    ClosePlayAreaPopup();
  };
  claim.Pay([&] { controller.OnClaimed(); }, {this, leave});
}
