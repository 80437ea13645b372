#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

class LevelRepresentation;

// Base class for the ways in which the tiles of a new board can appear. The scene uses SimpleSpawnAnimation. The other
// three are in `shelf/`.
class LevelSpawnAnimation : public Component {
 public:
  void Play(LevelRepresentation& levelRepresentation, SimpleCallback onAnimationCompleted);
  // Stops the animation. Call this before the board is removed.
  void Clear();

 protected:
  virtual Routine SpawnLevelRoutine(LevelRepresentation* levelRepresentation, SimpleCallback onAnimationCompleted) = 0;

  std::vector<TweenPtr> tweenCases;

 private:
  Running animationRoutine;
};

}  // namespace tilematch
