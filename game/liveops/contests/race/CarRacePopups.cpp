#include "game/liveops/contests/race/CarRacePopups.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/contests/race/CarRaceController.h"
#include "game/liveops/contests/race/CarRaceEventStartCheck.h"
#include "game/liveops/contests/race/CarRaceLane.h"
#include "game/liveops/contests/race/CarRacePlayAreaPopup.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(CarRaceInfoPopup);
REGISTER(CarRaceHintPopUp);
REGISTER(CarRaceClaimPopup);
REGISTER(CarRaceRewardInfoPop);

void CarRaceInfoPopup::Describe(Description<CarRaceInfoPopup>& type) {
  using Self = CarRaceInfoPopup;
  type.Base<EventPopup>()
      .Field("StartText", &Self::StartText)
      .Field("EndText", &Self::EndText)
      .Field("ButtonText", &Self::ButtonText)
      .Call("PlayButtonClick", &Self::PlayButtonClick);
}

void CarRaceInfoPopup::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  OpenInfoPopup(IsEventRunning());
}

void CarRaceInfoPopup::OpenInfoPopup(bool isPlay) {
  IsPlaying = false;
  StartText->SetActive(isPlay);
  EndText->SetActive(!isPlay);
  const char* const afterTheEnd = CarRaceController::instance->CheckIsClaimedReward() ? "Claim" : "Finished";
  ButtonText->SetTerm(isPlay ? "Play" : afterTheEnd);
}

void CarRaceInfoPopup::PlayButtonClick() {
  constexpr float kSecondsOfPress = 0.2f;
  if (IsClosing() || std::exchange(IsPlaying, true)) return;
  Tween::After(this, kSecondsOfPress, &CarRaceInfoPopup::WaitForNextPop);
}

void CarRaceInfoPopup::WaitForNextPop() {
  CarRaceController& race = *CarRaceController::instance;
  CarRaceController::StartEvent();
  if (!IsEventRunning() && !race.CheckIsClaimedReward()) return Close();
  race.AnswerInvitation(IsEventRunning());
  PopupManager->Show<CarRacePlayAreaPopup>({.callback = std::exchange(Data.Callback, {})});
  Close();
}

void CarRaceInfoPopup::OnCloseButtonClick() {
  if (IsPlaying || IsClosing()) return;
  CarRaceController::instance->AnswerInvitation(IsEventRunning());
  if (CarRaceEventStartCheck::instance) CarRaceEventStartCheck::instance->SetRankOnLevelScreen();
  EventPopup::OnCloseButtonClick();
}

void CarRaceHintPopUp::Describe(Description<CarRaceHintPopUp>& type) {
  type.Base<EventHintPopup>().Field("ownRow", &CarRaceHintPopUp::ownRow);
}

void CarRaceHintPopUp::OnPopupOpen() {
  EventHintPopup::OnPopupOpen();
  CarRaceController& controller = *CarRaceController::instance;
  ownRow->Object().SetActive(controller.LoadData());
  if (!controller.carRaceUsersClass) return;
  const CarRaceUser& player = *controller.carRaceUsersClass->Player();
  CarRaceViews::ShowRacer(*ownRow, player);
  // Show the medal for the player's place even before the first won level. ShowRacer leaves it out then.
  ownRow->SetRank(player.Rank);
}

void CarRaceClaimPopup::Describe(Description<CarRaceClaimPopup>& type) {
  using Self = CarRaceClaimPopup;
  type.Base<GamePopup>()
      .Field("trophy", &Self::trophy)
      .Field("animator", &Self::animator)
      .Call("TapToClaimClick", &Self::TapToClaimClick);
}

void CarRaceClaimPopup::Init(int rank) {
  if (const CarRaceRankData* const place = CarRaceController::instance->RewardOf(rank)) {
    trophy->SetSprite(place->TrophySprite);
  }
  CarRaceViews::Pop(trophy->Object(), 1);
}

void CarRaceClaimPopup::TapToClaimClick() {
  constexpr float kSecondsOfOpening = 0.5f;
  if (std::exchange(isTapped, true)) return;
  animator->Play("OpenTopPart");
  Tween::After(this, kSecondsOfOpening, [this] {
    CarRaceController& controller = *CarRaceController::instance;
    if (!controller.CheckIsClaimedReward() || TimeCheck::IsTimeMismatchFound()) Close();
    controller.OnClaimClick({this, [this] { Close(); }});
  });
}

void CarRaceRewardInfoPop::Describe(Description<CarRaceRewardInfoPop>& type) {
  using Self = CarRaceRewardInfoPop;
  type.Base<GamePopup>()
      .Field("Header", &Self::Header)
      .Field("RewardImgAr", &Self::RewardImgAr)
      .Field("RewardText", &Self::RewardText);
}

void CarRaceRewardInfoPop::OnPopupOpen() {
  // Long enough to read the prizes.
  constexpr float kSecondsInSight = 2.4f;
  SetData(1);
  Tween::After(this, kSecondsInSight, [this] { OnCloseButtonClick(); });
}

void CarRaceRewardInfoPop::SetData(int rank) {
  constexpr const char* kHeaders[] = {"First place will get these rewards!", "Second place will get these rewards!",
                                      "Third place will get these rewards!"};
  if (rank < 1 || rank > CarRaceUser::kPaidPlaces) rank = 1;
  Header->SetTerm(kHeaders[rank - 1]);
  const std::vector<ItemAmountPair>& rewards = CarRaceController::instance->RewardOf(rank)->RewardsList;
  for (size_t i = 0; i < RewardImgAr.size(); ++i) {
    RewardImgAr[i]->Object().Parent()->SetActive(i < rewards.size());
    if (i >= rewards.size()) continue;
    RewardImgAr[i]->SetSprite(RewardableItemCollection::Standard()->GetItemImage(rewards[i].itemType));
    RewardText[i]->SetText(rewards[i].AmountDisplayString());
  }
}
