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
  // These popups answer twice.
  const auto onClosed = [this, wasSkipping] {
    if (CurrentState != State::Started) return;
    CutsceneSkipController::ResumeIf(wasSkipping);
    Complete();
  };
  // They also answer when the scene is torn down, and then the story must not go on.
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
