#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

class LevelRepresentation;

// How the tiles of a new board appear. The scene names one of its four kinds.
class LevelSpawnAnimation : public Component {
 public:
  void Play(LevelRepresentation& levelRepresentation, SimpleCallback onAnimationCompleted);
  // Before the board goes.
  void Clear();

 protected:
  virtual Routine SpawnLevelRoutine(LevelRepresentation* levelRepresentation, SimpleCallback onAnimationCompleted) = 0;

  std::vector<TweenPtr> tweenCases;

 private:
  Running animationRoutine;
};

}  // namespace tilematch
