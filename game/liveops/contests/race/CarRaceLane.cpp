#include "game/liveops/contests/race/CarRaceLane.h"

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/contests/race/CarRaceController.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/chat/screen/ViewTeamButtonController.h"

REGISTER(CarRace_RankButton);
REGISTER(CarRaceLane);

void CarRaceViews::ShowRacer(RankingRow& row, const CarRaceUser& racer) {
  const auto user = std::make_shared<LBUserDetail>(*racer.ToUser());
  if (racer.IsPlayer()) user->DisplayName = Terms::Get("You");
  row.Show(user, racer.HasMedal() ? racer.Rank - 1 : -1, racer.Progress(), racer.IsPlayer());
}

void CarRaceViews::SetGiftBoxSpine(SkeletonView& giftbox, int place) {
  const bool isPaid = place >= 1 && place <= CarRaceUser::kPaidPlaces;
  giftbox.Object().SetActive(isPaid);
  if (!isPaid) return;
  giftbox.SetSkin(Concat("Box", CarRaceUser::kPaidPlaces + 1 - place));
  giftbox.Play(0, "Idle", true);
}

void CarRaceViews::Pop(GameObject& object, float delay) {
  const auto step = [&](float x, float y, float seconds) {
    return Tween::Scale(object, Vec3(x, y, 1), seconds).SetEase(Ease::Linear);
  };
  Tween::Sequence(object)
      .Interval(delay)
      .Append(step(1.1f, 0.85f, 0.16f))
      .Append(step(0.85f, 1.2f, 0.16f))
      .Append(step(1, 1, 0.15f))
      .SetUnscaled();
}

void CarRace_RankButton::Describe(Description<CarRace_RankButton>& type) {
  type.Field("RewardPos", &CarRace_RankButton::RewardPos).Call("RankButtonClick", &CarRace_RankButton::RankButtonClick);
}

void CarRace_RankButton::RankButtonClick() {
  const CarRaceRankData* const place = CarRaceController::instance->RewardOf(Rank);
  const Ref<CommonPanelHandler> panel = CommonPanelHandler::instance;
  if (!place || !panel) return;
  panel->MessageRewardInfoPopup->OnShowPopUpInformation("@First place will get these Rewards", place->RewardsList,
                                                        RewardPos.Get(), InfoPopUpLayoutType::HORIZONTAL);
}

void CarRaceLane::Describe(Description<CarRaceLane>& type) {
  using Self = CarRaceLane;
  type.Field("card", &Self::card)
      .Field("who", &Self::who)
      .Field("driver", &Self::driver)
      .Field("track", &Self::track)
      .Field("carSpine", &Self::carSpine)
      .Field("roadSpine", &Self::roadSpine)
      .Field("carRace_RankButton", &Self::carRace_RankButton)
      .Field("giftboxSpine", &Self::giftboxSpine)
      .Call("ViewBtnClick", &Self::ViewBtnClick);
}

void CarRaceLane::SetCarRaceUser(const CarRaceUser& racer) {
  userId = racer.UserID;
  who->SetInteractable(TeamOfDriver() != nullptr);
  CarRaceViews::ShowRacer(*card, racer);
  driver->SetData(racer.ToUser());
  carRace_RankButton->Rank = racer.Rank;
  carRace_RankButton->Object().SetActive(racer.HasMedal());
  CarRaceViews::SetGiftBoxSpine(*giftboxSpine, racer.Rank);
  drive.Stop();
  drive = Run(CarMove(racer.Progress()));
}

Routine CarRaceLane::CarMove(int finalValue) {
  constexpr float kSecondsOfDrive = 1.5f;
  CarRunning();
  co_await Tween::Slide(track, float(finalValue), kSecondsOfDrive).SetEase(Ease::Linear).SetUnscaled();
  roadSpine->SetScrollSpeed({});
  const Playback stop = carSpine->Play("animation2");
  co_await stop;
  if (finalValue < CarRaceUser::kLevelsToFinish) CarRunning();
}

void CarRaceLane::CarRunning() {
  constexpr float kTilesInASecond = 1.2f;
  roadSpine->SetScrollSpeed({kTilesInASecond, 0});
  carSpine->Play("animation");
}

TeamPtr CarRaceLane::TeamOfDriver() const {
  const UserPtr known = APIHandler::IsLoadedUsersAndTeams() ? AllUsers::GetUserDetail(userId) : nullptr;
  return known && !known->TeamID.empty() ? AllTeams::GetTeamDetail(known->TeamID) : nullptr;
}

void CarRaceLane::ViewBtnClick() {
  if (TeamOfDriver()) ViewTeamButtonController::Show(AllUsers::GetUserDetail(userId)->TeamID, card->Object());
}
