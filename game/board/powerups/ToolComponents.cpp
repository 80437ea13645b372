/*
 * Connects the tool buttons and the area behind the board to MyMatch3BoosterManager: a button
 * announces its tool when it starts, and a press on the background puts the armed tool away.
 */
#include "game/board/powerups/ToolComponents.h"

#include "engine/objects/Template.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/powerups/Match3BoosterItem.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"

REGISTER(ToolKindComponent);
REGISTER(MalletUIComponent);
REGISTER(MagicWandUIComponent);
REGISTER(MultiRocketUIComponent);
REGISTER(TNTUIComponent);
REGISTER(Match3BoosterBGComponent);

void ToolKindComponent::Describe(Description<ToolKindComponent>& type) {
  using Self = ToolKindComponent;
  type.Field("kind", &Self::kind)
      .Field("boosterItem", &Self::boosterItem)
      .Field("placeholder", &Self::placeholder)
      .Field("strike", &Self::strike)
      .Field("refusal", &Self::refusal);
}

// `boosterItem` must be set for every tool, while the manager must already exist only if `strike`
// is set.
void ToolKindComponent::OnStart() {
  if (strike) MyMatch3BoosterManager::Instance->AddTool(kind, {boosterItem, placeholder, strike, refusal});
  boosterItem->SetType(kind);
}

void Match3BoosterBGComponent::OnPressed(const Touch&) {
  MyMatch3BoosterManager* const boosters = MyMatch3BoosterManager::Instance;
  if (boosters && !FindRole<I_BoardTutorial>()->HasTutorial()) boosters->PutArmedToolAway();
}

// Without a manager no tool can be armed, so the answer is false.
bool Match3BoosterBGComponent::IsInteractable() const {
  return MyMatch3BoosterManager::Instance && MyMatch3BoosterManager::Instance->IsAnyToolArmed();
}
