/*
 * Shows what leaving would cost and how far each goal has come. Init picks one of two info areas
 * from the state of the level and its life, then rebuilds the goal rows. Without goals, a single
 * row shows the collected coins.
 */
#include "game/level/leave/LevelTargetProgressPanel.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/goals/Match3TargetItemsView.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/level/leave/GoalProgressRows.h"
#include "game/level/lives/LifeManager.h"
#include "game/ports/UnlockPort.h"

REGISTER(LevelTargetProgressPanel);

namespace {

bool HasGoals() {
  // A missing manager counts as having no goals, so callers may use the manager once this is true.
  return Match3MyTargetItemManager::Instance && Match3MyTargetItemManager::Instance->isTargetItemExist;
}

}  // namespace

void LevelTargetProgressPanel::Describe(Description<LevelTargetProgressPanel>& type) {
  using Self = LevelTargetProgressPanel;
  type.Field("lifeInfoArea", &Self::lifeInfoArea)
      .Field("extraInfoText", &Self::extraInfoText)
      .Field("layout", &Self::layout)
      .Field("QuitPopupTargetItem", &Self::QuitPopupTargetItem);
}

void LevelTargetProgressPanel::Init() {
  // The day's extra level (a tip level) doesn't give its life back, even if it is won. So leaving it costs none, but
  // the player can't try it again today.
  const bool isTip = UnlockPort::Get().IsCurrentLevelTip();
  // All four conditions must hold. A normal level with goals still shows the other text if its
  // life hasn't been taken, since there is none to lose.
  const bool costsLife = !isTip && HasGoals() && LifeManager::Instance->HasLevelTakenLife() &&
                         LifeManager::CostsLife(MyCandyLevelMaster::Instance->currentLevelNo);
  // The two areas get opposite states, so exactly one of them is visible.
  lifeInfoArea->SetActive(costsLife);
  extraInfoText->SetActive(!costsLife);
  // For other levels that cost no life, the text is left as it is.
  if (isTip) extraInfoText->Get<Text>()->SetTerm("leave.tip");
  TargetViewInit();
}

void LevelTargetProgressPanel::TargetViewInit() {
  // Init runs each time the warning is prepared, so old rows must go before new ones are added.
  DestroyOldTargetItems();
  const auto addRow = [this] { return QuitPopupTargetItem->Spawn<LevelQuitPopupTargetItem>(layout); };
  const Ref<Match3MyTargetItemManager> goals = Match3MyTargetItemManager::Instance;
  // The coin count falls back to 0 if there is no manager. Past this line the manager exists.
  if (!HasGoals()) return addRow()->Init(goals ? goals->targetsItemView->extraCoinAmount : 0);
  for (const GoalModelPtr& goal : goals->currentItembaseTargetsItem) addRow()->Init(*goal);
}

void LevelTargetProgressPanel::DestroyOldTargetItems() {
  for (GameObject* const row : layout->Children()) row->Destroy();
}
