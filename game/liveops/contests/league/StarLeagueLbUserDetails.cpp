#include "game/liveops/contests/league/StarLeagueLbUserDetails.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/contests/league/StarLeagueController.h"

REGISTER(StarLeagueLbUserDetails);

void StarLeagueLbUserDetails::Describe(Description<StarLeagueLbUserDetails>& type) {
  using Self = StarLeagueLbUserDetails;
  type.Field("ChestParent", &Self::ChestParent)
      .Field("chests", &Self::chests)
      .Field("BoosterParent", &Self::BoosterParent)
      .Field("BoosterAmountText", &Self::BoosterAmountText)
      .Call("ShowGiftDetailsClick", &Self::ShowGiftDetailsClick);
}

void StarLeagueLbUserDetails::SetData(const KeyLeagueUser& user, int index) {
  Object().GetAbove<RankingRow>()->Show(user.ToUser(), index, user.Gain(), user.IsPlayer());
  SetRank(index + 1, StarLeagueController::instance->RewardOf(user));
}

void StarLeagueLbUserDetails::SetRank(int rank, const GenericRewardHolder* reward) {
  place = rank;
  const int count = reward ? reward->RewardCount() : 0;
  ChestParent->Object().SetActive(count > 1);
  BoosterParent->Object().SetActive(count == 1);
  if (count > 1) ChestParent->SetSprite(chests[std::min(rank, int(chests.size())) - 1]);
  if (count != 1) return;
  const ItemAmountPair& item = reward->items.front();
  BoosterParent->SetSprite(RewardableItemCollection::Standard()->GetItemImage(item.itemType));
  BoosterAmountText->SetText(item.AmountDisplayString());
}

void StarLeagueLbUserDetails::ShowGiftDetailsClick() {
  const GenericRewardHolder* const reward = StarLeagueController::instance->RewardOf(place);
  if (reward) EventClaim::ShowBubble(reward->ItemCollection(), Object());
}
