/*
 * Keeps one static list of the enabled tutorials and searches it by id. Tutorials enter and leave
 * the list through their component callbacks, and a lookup initialises the one it finds.
 */
#include "game/minigames/tilematch/tutorial/TutorialController.h"

#include <algorithm>

#include "game/minigames/tilematch/tutorial/TutorialCanvasController.h"

namespace tilematch {

REGISTER(TutorialController);

void TutorialController::Describe(Description<TutorialController>& type) {
  type.Field("tutorialCanvasController", &TutorialController::tutorialCanvasController);
}

void TutorialController::Initialise() { tutorialCanvasController->Initialise(); }

void TutorialController::RegisterTutorial(ITutorial& tutorial) {
  // Keeps a tutorial from being listed twice if it is registered again.
  if (std::ranges::count(registeredTutorials, &tutorial, &Ref<ITutorial>::Get) == 0)
    registeredTutorials.push_back(&tutorial);
}

void TutorialController::RemoveTutorial(ITutorial& tutorial) {
  // Also sweeps out references that have become null.
  std::erase_if(registeredTutorials, [&](const ITutorial* known) { return !known || known == &tutorial; });
}

ITutorial* TutorialController::GetTutorial(TutorialID tutorialID) {
  for (ITutorial* const tutorial : registeredTutorials) {
    // A null entry can stay in the list until the next removal, so it is skipped here.
    if (!tutorial || tutorial->GetTutorialID() != tutorialID) continue;
    ActivateTutorial(*tutorial);
    return tutorial;
  }
  return nullptr;
}

void TutorialController::ActivateTutorial(ITutorial& tutorial) {
  // Tutorials are set up at the first lookup; later lookups leave their state alone.
  if (!tutorial.IsInitialised()) tutorial.Initialise();
}

}  // namespace tilematch
