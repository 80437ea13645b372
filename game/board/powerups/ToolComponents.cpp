#include "game/board/powerups/ToolComponents.h"

#include "game/board/core/level/BoardRoles.h"
#include "game/board/powerups/Match3BoosterItem.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"

REGISTER(MalletUIComponent);
REGISTER(MagicWandUIComponent);
REGISTER(MultiRocketUIComponent);
REGISTER(TNTUIComponent);
REGISTER(Match3BoosterBGComponent);

void ToolKindComponent::Describe(Description<ToolKindComponent>& type) {
  type.Field("boosterItem", &ToolKindComponent::boosterItem);
}

void ToolKindComponent::OnStart() { boosterItem->SetType(kind); }

void Match3BoosterBGComponent::OnPressed(const Touch&) {
  MyMatch3BoosterManager* const boosters = MyMatch3BoosterManager::Instance;
  if (boosters && !FindRole<I_Lessons>()->HasTutorial()) boosters->PutArmedToolAway();
}
