#include "game/liveops/contests/duel/DavazuzevIvezaLevelSidePanel.h"

#include "engine/ui/Slider.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/liveops/contests/duel/DuelSide.h"

REGISTER(DavazuzevIvezaLevelSidePanel);

void DavazuzevIvezaLevelSidePanel::Describe(Description<DavazuzevIvezaLevelSidePanel>& type) {
  using Self = DavazuzevIvezaLevelSidePanel;
  type.Base<EventSidePanel>()
      .Field("CurrentProfilePic", &Self::CurrentProfilePic)
      .Field("OpponentProfilePic", &Self::OpponentProfilePic)
      .Field("CurrentSlider", &Self::CurrentSlider)
      .Field("OpponentSlider", &Self::OpponentSlider);
}

void DavazuzevIvezaLevelSidePanel::Init() {
  SlideIn();
  UpdateScore();
}

void DavazuzevIvezaLevelSidePanel::UpdateScore() {
  DavazuzevIvezaController& duel = *DavazuzevIvezaController::instance;
  duel.UpdateScore();
  SetSlider(duel.CurrentScore, duel.OppponentScore);
  DuelSide::ShowDuel(*CurrentProfilePic, *OpponentProfilePic);
}

void DavazuzevIvezaLevelSidePanel::SetSlider(int currentScore, int oppponentScore) {
  constexpr float kSeconds = 0.5f;
  const float share = DuelSide::ShareOf(currentScore, oppponentScore);
  Tween::Slide(CurrentSlider, share, kSeconds).SetUnscaled();
  Tween::Slide(OpponentSlider, 1 - share, kSeconds).SetUnscaled();
}
