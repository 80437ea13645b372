#include "game/liveops/teamevents/quest/screens/TeamQuestRewardChestUI.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"

REGISTER(TeamQuestRewardChestUI);

void TeamQuestRewardChestUI::Describe(Description<TeamQuestRewardChestUI>& type) {
  using Self = TeamQuestRewardChestUI;
  type.Field("targetFillAmount", &Self::targetFillAmount)
      .Field("targetText", &Self::targetText)
      .Field("inProgressObjectParent", &Self::inProgressObjectParent)
      .Field("claimObjectParent", &Self::claimObjectParent)
      .Field("claimedObjectParent", &Self::claimedObjectParent);
}

void TeamQuestRewardChestUI::SetTargetScore(int score) {
  targetScore = score;
  targetText->SetText(KovrinExtensionsMethods::ToFormat(score));
}

void TeamQuestRewardChestUI::SetState(State state) {
  inProgressObjectParent->SetActive(state == State::InProgress);
  claimObjectParent->SetActive(state == State::Claim);
  claimedObjectParent->SetActive(state == State::Claimed);
}
