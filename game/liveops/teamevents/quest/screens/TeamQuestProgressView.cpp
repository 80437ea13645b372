#include "game/liveops/teamevents/quest/screens/TeamQuestProgressView.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(TeamQuestProgressView);

void TeamQuestProgressView::Describe(Description<TeamQuestProgressView>& type) {
  type.Field("progressFill", &TeamQuestProgressView::progressFill)
      .Field("progressText", &TeamQuestProgressView::progressText);
}

void TeamQuestProgressView::InitializeProgressView(int maxVal, int currentValue) {
  maxProgressValue = maxVal;
  SetProgress(float(currentValue));
}

void TeamQuestProgressView::SetProgress(float currentValue) {
  progressText->SetText(Concat(int(currentValue), "/", maxProgressValue));
  progressFill->SetFill(maxProgressValue == 0 ? 0 : currentValue / float(maxProgressValue));
}

Tween TeamQuestProgressView::SetProgressAnimation(int currentValue, int targetValue, float animationTime, float delay) {
  SetProgress(float(currentValue));
  const auto show = [this](float value) { SetProgress(value); };
  return Tween::Value(this, float(currentValue), float(targetValue), animationTime, show).SetDelay(delay).SetUnscaled();
}
