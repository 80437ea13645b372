/*
 * Ties a tutorial's place in the TutorialController list to its component's life: enabling the
 * component adds it, disabling removes it.
 */
#include "game/minigames/tilematch/tutorial/BaseTutorial.h"

#include "game/minigames/tilematch/tutorial/TutorialController.h"

namespace tilematch {

void BaseTutorial::Describe(Description<BaseTutorial>& type) { type.Field("tutorialId", &BaseTutorial::tutorialId); }

void BaseTutorial::OnEnabled() { TutorialController::RegisterTutorial(*this); }

void BaseTutorial::OnDisabled() { TutorialController::RemoveTutorial(*this); }

}  // namespace tilematch
