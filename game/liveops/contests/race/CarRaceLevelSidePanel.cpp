#include "game/liveops/contests/race/CarRaceLevelSidePanel.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/contests/race/CarRaceController.h"
#include "game/liveops/contests/race/CarRaceLane.h"
#include "game/liveops/contests/race/CarRacePlayAreaPopup.h"
#include "game/liveops/contests/race/CarRacePopups.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(CarRaceLevelSidePanel);

void CarRaceLevelSidePanel::Describe(Description<CarRaceLevelSidePanel>& type) {
  using Self = CarRaceLevelSidePanel;
  type.Base<EventSidePanel>()
      .Inject(&Self::m_popupManager)
      .Field("rows", &Self::rows)
      .Field("StartButton", &Self::StartButton)
      .Field("StartText", &Self::StartText)
      .Field("Content", &Self::Content)
      .Field("StartPop", &Self::StartPop)
      .Field("FinishedPart", &Self::FinishedPart)
      .Field("Rank", &Self::Rank)
      .Field("RankInText", &Self::RankInText)
      .Field("giftboxSpine", &Self::giftboxSpine)
      .Field("RemainingObjects", &Self::RemainingObjects)
      .Call("StartButtonClick", &Self::StartButtonClick)
      .Call("HintButtonClicked", &Self::HintButtonClicked);
}

void CarRaceLevelSidePanel::OnStart() { UserManager::UpdatedUserIfRequire(); }

bool CarRaceLevelSidePanel::CheckConditions() {
  return !CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::CarRaceEvent);
}

void CarRaceLevelSidePanel::Init() {
  OpenCarRaceLevelPanel();
  CarRaceController::instance->LoadData() ? SetCarRaceUsers() : SetStartText(false);
}

void CarRaceLevelSidePanel::SetCarRaceUsers() {
  CarRaceController& controller = *CarRaceController::instance;
  controller.UpdateCarRaceUsers();
  if (controller.CheckIsClaimedReward()) return ShowClaim(controller.carRaceUsersClass->Player()->Rank);
  if (controller.IsEventFinished()) return SetStartText(true);
  ShowView(View::Racers);
  const std::vector<CarRaceUser> racers = controller.carRaceUsersClass->eventGrpUsers;
  for (size_t i = 0; i < rows.size(); ++i) {
    CarRaceViews::ShowRacer(*rows[i], racers[i]);
    rows[i]->SetScoreText(Concat(racers[i].Progress(), "/", CarRaceUser::kLevelsToFinish));
  }
}

void CarRaceLevelSidePanel::ShowView(View view) {
  IsClaimAvalible = view == View::Claim;
  FinishedPart->SetActive(IsClaimAvalible);
  for (const Ref<GameObject>& object : RemainingObjects) object->SetActive(!IsClaimAvalible);
  view == View::Racers ? ShowInstead(*Content, *StartPop) : ShowInstead(*StartPop, *Content);
  StartButton->SetInteractable(true);
}

void CarRaceLevelSidePanel::SetStartText(bool isFinished) {
  ShowView(View::Start);
  const char* const goOn = CheckConditions() ? "Continue" : "Play";
  StartText->SetTerm(isFinished ? "Finished" : goOn);
}

void CarRaceLevelSidePanel::ShowClaim(int place) {
  constexpr const char* kPlaces[] = {"first!", "second!", "third!"};
  ShowView(View::Claim);
  CarRaceViews::SetGiftBoxSpine(*giftboxSpine, place);
  Rank->SetText(Concat(place));
  RankInText->SetTerm(kPlaces[place - 1]);
  StartText->SetTerm("Claim");
}

void CarRaceLevelSidePanel::StartButtonClick() {
  if (IsClaimAvalible) return CarRaceController::instance->OnClaimClick({this, [this] { SetStartText(false); }});
  CheckEventActivateDeActivate::SetIsOpenOnce(DBKeys::CarRaceEvent);
  CarRaceController::instance->ActivateCarRace(true);
  StartButton->SetInteractable(false);
  Run(OpenRace());
}

Routine CarRaceLevelSidePanel::OpenRace() {
  constexpr float kSecondsToRace = 0.4f;
  co_await UnscaledSeconds(kSecondsToRace);
  // The player has started the level in the meantime, so don't open the race.
  if (myPopup && myPopup->IsClosing()) co_return;
  if (!CheckConditions()) CarRaceController::StartEvent();
  m_popupManager->Show<CarRacePlayAreaPopup>();
  co_await NextFrame();
  if (myPopup) myPopup->Close();
}

void CarRaceLevelSidePanel::HintButtonClicked() { m_popupManager->Show<CarRaceHintPopUp>(); }
