/*
 * Places the OK button of the choice panel and decides when it and the close button can be seen.
 * While enabled, it gets the update event of VerticleScrollHandler, so each column that is shown
 * or hidden makes SetOkayButton check both buttons and count the visible columns. That count
 * selects the entry of AllPositions to which the button slides.
 */
#include "game/meta/makeover/choices/OkClosePositionMaintain.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/choices/VerticleScrollHandler.h"

REGISTER(OkClosePositionMaintain);

void OkClosePositionMaintain::OkayButtonPosition::Describe(Description<OkayButtonPosition>& type) {
  type.Field("ScrollID", &OkayButtonPosition::ScrollID).Field("OkayButtonXPos", &OkayButtonPosition::OkayButtonXPos);
}

void OkClosePositionMaintain::Describe(Description<OkClosePositionMaintain>& type) {
  type.InjectOptional(&OkClosePositionMaintain::_cutsceneManager)
      .Field("CloseButton", &OkClosePositionMaintain::CloseButton)
      .Field("OkayButton", &OkClosePositionMaintain::OkayButton)
      .Field("ScrollsObject", &OkClosePositionMaintain::ScrollsObject)
      .Field("AllPositions", &OkClosePositionMaintain::AllPositions)
      .Call("ResetOkButtonPos", &OkClosePositionMaintain::ResetOkButtonPos);
}

void OkClosePositionMaintain::OnEnabled() {
  // An x of 0 stands for a position that isn't recorded yet. Enabling again keeps a recorded one,
  // as the button may have slid away by then.
  if (OriginalPos.x == 0) OriginalPos = OkayButton->AnchoredPosition();
  VerticleScrollHandler::OnScrollViewUpdate.AddWhileEnabled(this, &OkClosePositionMaintain::SetOkayButton);
}

void OkClosePositionMaintain::SetOkayButton(bool) {
  const auto& panel = MakeOverChoiceScrollGenerator::Instance;
  OkayButton->Object().SetActive(panel && panel->IsAnyChoiceScrollIsAvalible());
  CloseButton->SetActive(!_cutsceneManager || !_cutsceneManager->IsAnyCutsceneRunning());
  const auto shown = std::ranges::count_if(ScrollsObject, [](const auto& view) { return view->IsActiveInTree(); });
  // With no column visible, the button goes to the place for one. With three or more it stays
  // where it is.
  if (shown <= 2) SlideToScroll(std::max(int(shown), 1));
}

void OkClosePositionMaintain::SlideToScroll(int ScrollID) {
  const auto place = std::ranges::find(AllPositions, ScrollID, &OkayButtonPosition::ScrollID);
  if (place == AllPositions.end()) return;
  slide.Kill();
  slide = Tween::MoveAnchoredX(OkayButton, place->OkayButtonXPos, kSlideSeconds);
}

void OkClosePositionMaintain::ResetOkButtonPos() {
  // A slide that is still running would overwrite the x set here.
  slide.Kill();
  OkayButton->SetAnchoredPosition({OriginalPos.x, OkayButton->AnchoredPosition().y});
}
