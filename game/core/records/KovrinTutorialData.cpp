/*
 * Describes the map of tutorials as the single field "tui".
 */
#include "game/core/records/KovrinTutorialData.h"

#include "engine/objects/Description.h"

void KovrinTutorialData::Describe(Description<KovrinTutorialData>& type) {
  type.Field("tui", &KovrinTutorialData::tutorialInfo);
}
