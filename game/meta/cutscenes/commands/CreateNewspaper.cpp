#include "game/meta/cutscenes/commands/CreateNewspaper.h"

#include <algorithm>
#include <stdexcept>

#include "engine/motion/Tween.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/cutscenes/pages/NewspaperManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(CreateNewspaper);

void CreateNewspaper::Describe(Description<CreateNewspaper>& type) {
  type.Inject(&CreateNewspaper::_newspaperManager).Inject(&CreateNewspaper::_popupManager);
}

void CreateNewspaper::Execute() {
  constexpr int kLetterLayout = 5;
  const NewspaperData& page = AddNewspaper();
  const bool wasSkipping = CutsceneSkipController::Interrupt();
  // Letter and newspaper popups call back twice when they close. Ignore the second call.
  const auto onClosed = [this, wasSkipping] {
    if (CurrentState != State::Started) return;
    CutsceneSkipController::ResumeIf(wasSkipping);
    Complete();
  };
  // These popups also call back when the main scene is destroyed, and the story must not go on then. So wait a frame:
  // by that time this command is destroyed too, and `onClosed` isn't called.
  const auto onAnswer = [this, onClosed] { Tween::After(this, 0, onClosed); };
  _popupManager->Show(int(page.Layout) == kLetterLayout ? "LetterPopup" : "NewspaperPopup",
                      {.callback = {this, onAnswer}, .quickParams = {page}});
}

void CreateNewspaper::ExecuteInstant() {
  AddNewspaper();
  Complete();
}

const NewspaperData& CreateNewspaper::AddNewspaper() {
  const NewspaperData* const page = _newspaperManager->GetNewspaperData(_id);
  if (!page) throw std::invalid_argument(Concat("There is no newspaper ", _id));
  const auto hasItsTitle = [page](const auto& kept) { return kept.Title == page->Title; };
  if (std::ranges::none_of(_newspaperManager->CutsceneNewspapers, hasItsTitle)) {
    _newspaperManager->AddCutsceneNewspaperFromData(*page);
  }
  return *page;
}
