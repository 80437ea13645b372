#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/minigames/tilematch/tutorial/BaseTutorial.h"

namespace tilematch {

class TutorialCanvasController;

// Knows the scene's lessons by their ids.
class TutorialController final : public Component {
 public:
  static void Describe(Description<TutorialController>& type);

  void Initialise();
  static void RegisterTutorial(ITutorial& tutorial);
  static void RemoveTutorial(ITutorial& tutorial);
  // Initialised; none when no lesson has that id.
  static ITutorial* GetTutorial(TutorialID tutorialID);
  static void ActivateTutorial(ITutorial& tutorial);

 private:
  static inline std::vector<Ref<ITutorial>> registeredTutorials;
  Ref<TutorialCanvasController> tutorialCanvasController;
};

}  // namespace tilematch
