#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/minigames/tilematch/tutorial/BaseTutorial.h"

namespace tilematch {

class TutorialCanvasController;

// Finds the scene's tutorials by their ids.
class TutorialController final : public Component {
 public:
  static void Describe(Description<TutorialController>& type);

  void Initialise();
  static void RegisterTutorial(ITutorial& tutorial);
  static void RemoveTutorial(ITutorial& tutorial);
  // Returns null if there is no tutorial with this id. Initialises the tutorial if necessary.
  static ITutorial* GetTutorial(TutorialID tutorialID);
  static void ActivateTutorial(ITutorial& tutorial);

 private:
  static inline std::vector<Ref<ITutorial>> registeredTutorials;
  Ref<TutorialCanvasController> tutorialCanvasController;
};

}  // namespace tilematch
