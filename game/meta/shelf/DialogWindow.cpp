/*
 * Adapts the general chat window in two places: the speaker slots are cleared before each filling,
 * and closing the black screen also resets the makeover view, if there is one.
 */
#include "game/meta/shelf/DialogWindow.h"

#include "game/meta/cutscenes/dialogue/SpeakerImage.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"

REGISTER(DialogArea);
REGISTER(DialogWindow);

void DialogWindow::FillSlots(const ::Speech& speech) {
  // Has to come first, because it would otherwise wipe out sides set by the base class.
  for (const Ref<SpeakerImage>& slot : speakers) slot->SideOfClientCharacter = Side::None;
  MansionChatWindow::FillSlots(speech);
}

void DialogWindow::HideBlackScreen() {
  MansionChatWindow::HideBlackScreen();
  ResetSpineInMainScene();
}

void DialogWindow::ResetSpineInMainScene() {
  if (SpinesViewHandler* const view = MakeoverStage::View()) view->ResetSpinePos();
}
