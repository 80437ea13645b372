#include "game/board/powerups/ToolComponents.h"

#include "game/board/powerups/Match3BoosterItem.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/level/tutorials/Match3TutorialController.h"

REGISTER(MalletUIComponent);
REGISTER(MagicWandUIComponent);
REGISTER(MultiRocketUIComponent);
REGISTER(TNTUIComponent);
REGISTER(Match3BoosterBGComponent);

namespace {

using Boosters = MyMatch3BoosterManager;

struct Tool {
  bool Boosters::* isSelected;
  void (Boosters::*setSelection)(bool);
  Ref<Match3BoosterItem> Boosters::* button;
};

constexpr Tool kTools[] = {
    {&Boosters::isHammerItemSelected, &Boosters::SetHammerBoosterSelection, &Boosters::hammerBoosterUIitem},
    {&Boosters::isMultiColorBoosterHammerSelected, &Boosters::SetMultiColorBoosterHammerBoosterSelection,
     &Boosters::MultiColorBoosterHammerUIitem},
    {&Boosters::isCrossBoosterSelected, &Boosters::SetCrossBoosterSelection, &Boosters::crossBoosterUIitem},
    {&Boosters::isBombBoosterSelected, &Boosters::SetBombBoosterSelection, &Boosters::bombBoosterUIitem},
};

}  // namespace

void ToolKindComponent::Describe(Description<ToolKindComponent>& type) {
  type.Field("boosterItem", &ToolKindComponent::boosterItem);
}

void ToolKindComponent::OnStart() { boosterItem->SetType(kind); }

void Match3BoosterBGComponent::OnPressed(const Touch&) {
  Boosters* const boosters = Boosters::Instance;
  if (!boosters || (Match3TutorialController::Instance && Match3TutorialController::Instance->HasTutorial())) return;
  for (const Tool& tool : kTools) {
    if (!(boosters->*tool.isSelected)) continue;
    (boosters->*tool.setSelection)(false);
    (boosters->*tool.button)->ResetView();
  }
}
