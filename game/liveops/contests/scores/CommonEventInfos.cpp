#include "game/liveops/contests/scores/CommonEventInfos.h"

#include "game/core/items/RewardableItemEnum.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SpringSeasonInfoPopUp);
REGISTER(BlastFeverInfoPopUp);
REGISTER(SpringSeasonHintPopUp);
REGISTER(BlastFeverHintPopUp);

void CommonEventInfos::Describe(Description<CommonEventInfos>& type) {
  type.Base<EventStartPopup>()
      .Field("EventType", &CommonEventInfos::EventType)
      .Field("m_rewardData", &CommonEventInfos::m_rewardData);
}

void CommonEventInfos::OnPopupOpen() {
  EventName = EventController().EventNameKey;
  hintPopup = EventController().HintPopupName();
  EventStartPopup::OnPopupOpen();
  if (!IsEventOver()) EventController().DeleteEndedGroup();
  OpenInfoPopup(!IsEventOver());
}

void CommonEventInfos::OpenInfoPopup(bool isPlay) {
  ShowState(isPlay, EventController().HasDataKey(), m_rewardData.Item(0).value());
}

void CommonEventInfos::StartButtonClick() {
  if (!TakePress()) return;
  if (!isPlayMode) return Close();
  if (isInfiniteHeartLifeAvailble) EventController().StartEvent(m_rewardData.ItemCollection());
  Join(m_rewardData.Item(0).value());
  // Pass this window's callback on to the next window, so that it runs only when that one closes.
  const PopupOptions options{.callback = std::exchange(Data.Callback, {})};
  Close();
  PopupManager->Show(EventController().MainPopupName(), options);
}

void CommonEventInfos::ClosePopupClickTimeEventStart() {
  constexpr int kMinutesOfLives = 15;
  if (!TakePress()) return;
  if (!isPlayMode) return Close();
  // An old group is usually deleted when the ranking is closed. The ranking will not open now, so delete the group
  // here. Otherwise the player could not join the running contest.
  CommonEventController& controller = EventController();
  if (!controller.CheckIsClaimRewardAvalible() && !controller.IsTodaysData()) controller.ClearDataKey();
  Join({RewardableItemEnum::Unlimited_Life, kMinutesOfLives});
  Close();
}

// Joins the contest. The start gift is only for players without a group, so the new group also proves that the gift was
// given.
void CommonEventInfos::Join(const ItemAmountPair& gift) {
  if (isInfiniteHeartLifeAvailble) {
    EventController().ClearDataKey();
    CheckEventActivateDeActivate::DeleteEventKeys(EventName, true, true);
    GiveStartGift(EventName, gift, *HeartIcon);
  }
  CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
  EventController().ActivateEvent(true);
}
