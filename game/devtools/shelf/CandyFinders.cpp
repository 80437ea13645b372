/*
 * Registers both finder components, and describes the candy number and search call of one.
 */
#include "game/devtools/shelf/CandyFinders.h"

REGISTER(LevelNewCandyFinder);
REGISTER(CandyFinderFromLevels);

void LevelNewCandyFinder::Describe(Description<LevelNewCandyFinder>& type) {
  type.Field("CandyCode", &LevelNewCandyFinder::CandyCode)
      .Call("FindCandyLevels", &LevelNewCandyFinder::FindCandyLevels);
}
