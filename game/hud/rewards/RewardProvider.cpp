/*
 * Forwards reward requests to the side panel, the shared speech bubble, the item pictures and the
 * jump animations. It keeps no state, and looks up the bubble and the jump manager at each call
 * because a scene may have neither.
 */
#include "game/hud/rewards/RewardProvider.h"

#include "engine/objects/GameObject.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/movers/ObjJumpManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"

RewardProvider::RewardProvider() { Provide(this); }

void RewardProvider::MoveItemInScreen(const std::vector<ItemAmountPair>& item, Callback<> action,
                                      std::string_view title, bool CanShowWatchAd) {
  SidePanelPopUp::MoveItemInScreen(item, std::move(action), title, CanShowWatchAd);
}

void RewardProvider::MoveItemsIn(const std::vector<ItemAmountPair>& items, GameObject& origin) {
  // One receipt covers the whole list. It is made before the loop because each item's move is
  // given the same one.
  const Payouts::Receipt receipt = Payouts::AddReceipt(items, {});
  for (const ItemAmountPair& item : items) SidePanelPopUp::MoveItemInSidePanel(item, origin.Position(), 1, receipt);
}

void RewardProvider::MoveItemOut(const ItemAmountPair& price, GameObject& target, Callback<> action) {
  // The caller passes the price as a positive amount, and the side panel gets it negated: a price
  // of 300 becomes -300.
  SidePanelPopUp::MoveItemOutSidePanel({price.itemType, -price.amount}, target.Position(), 1, std::move(action));
}

bool RewardProvider::ShowInfoBubble(std::string_view text, GameObject& anchor) {
  // The result tells the caller whether there was a bubble to show the text in.
  if (!CommonPanelHandler::instance) return false;
  CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(text, &anchor,
                                                                               InfoPopUpLayoutType::HORIZONTAL);
  return true;
}

std::shared_ptr<const Sprite> RewardProvider::GetRewardSprite(RewardableItemEnum item) const {
  return RewardableItemCollection::Standard()->GetItemImage(item);
}

void RewardProvider::JumpTogether(const std::vector<RewardJump>& jumps, Callback<> onComplete, float delay) {
  // Without a manager nothing jumps, but the callback still runs, at once and without the delay,
  // so that a caller waiting for it can go on.
  if (!ObjJumpManager::instance) return onComplete();
  std::vector<MoverData> movers;
  for (const RewardJump& jump : jumps)
    movers.emplace_back(jump.startPos, jump.targetPos, jump.seconds, JumpType{jump.kind, jump.amount}, jump.height);
  ObjJumpManager::instance->JumpTogether(movers, std::move(onComplete), delay);
}
