/*
 * Binds the field names of a tutorial record to the members that hold the values. The record
 * describes its positions as whole values, and these in turn describe their own two coordinates,
 * which start at 1, not 0.
 */
#include "game/board/core/data/TutorialBaseData.h"

#include "engine/objects/Description.h"

void TutorialPositionData::Describe(Description<TutorialPositionData>& type) {
  type.Field("x", &TutorialPositionData::x).Field("y", &TutorialPositionData::y);
}

// The string is the name in the data, so renaming a member leaves it as it is.
void TutorialBaseData::Describe(Description<TutorialBaseData>& type) {
  type.Field("tutorialType", &TutorialBaseData::tutorialType)
      .Field("positions", &TutorialBaseData::positions)
      .Field("primaryPosition", &TutorialBaseData::primaryPosition)
      .Field("secondaryPosition", &TutorialBaseData::secondaryPosition)
      .Field("arrowPosition", &TutorialBaseData::arrowPosition)
      .Field("arrowAngle", &TutorialBaseData::arrowAngle)
      .Field("bubblePosition", &TutorialBaseData::bubblePosition)
      .Field("bubbleTranslationKey", &TutorialBaseData::bubbleTranslationKey)
      .Field("highlightTargets", &TutorialBaseData::highlightTargets)
      .Field("highlightMoves", &TutorialBaseData::highlightMoves)
      .Field("itemType", &TutorialBaseData::itemType)
      .Field("CustomTutorialWait", &TutorialBaseData::CustomTutorialWait);
}
