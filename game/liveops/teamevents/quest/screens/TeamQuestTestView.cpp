#include "game/liveops/teamevents/quest/screens/TeamQuestTestView.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/ui/InputField.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestAnimations.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestMainPopUp.h"

REGISTER(TeamQuestTestView);

void TeamQuestTestView::Describe(Description<TeamQuestTestView>& type) {
  using Self = TeamQuestTestView;
  type.Field("input", &Self::input)
      .Call("Increase", &Self::Increase)
      .Call("Clear", &Self::Clear)
      .Call("Complete", &Self::Complete)
      .Call("FillChest", &Self::FillChest)
      .Call("Show", &Self::Show)
      .Call("Hide", &Self::Hide)
      .Call("PlayStep", &Self::PlayStep);
}

int TeamQuestTestView::Number() const {
  return int(KovrinExtensionsMethods::TryParseLong(input->GetText()).value_or(0));
}

void TeamQuestTestView::Refresh() {
  TeamQuestController::Instance->InitializeTeamQuestEventCalculationData();
  TeamQuestMainPopUp::Instance->UpdateView();
}

void TeamQuestTestView::Increase() {
  TeamQuestEvent::Instance->ForceAddProgress(Number());
  Refresh();
}

void TeamQuestTestView::Clear() {
  if (System::IsDevelopmentBuild()) TeamQuestEvent::Instance->ClearData();
  Refresh();
}

void TeamQuestTestView::Complete() {
  TeamQuestEvent::Instance->ForceCompleteQuestWithID(Number() - 1);
  Refresh();
}

void TeamQuestTestView::FillChest() {
  TeamQuestEvent::Instance->SetRewardChestIDToCollect(Number() - 1);
  Refresh();
}

void TeamQuestTestView::SetShown(bool shown) {
  for (GameObject* const part : Object().Children()) part->SetActive(shown);
}

void TeamQuestTestView::PlayStep() {
  if (const auto step = TeamQuestEvent::Instance->OnProgressAnimationFetched()) {
    TeamQuestMainPopUp::Instance->teamQuestMainPopUpUIAnimation->OnPlayProgressAnimation(*step);
  }
}
