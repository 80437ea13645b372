/*
 * Fills one icon with a picture and either a duration or an amount. Init also keeps a copy of the
 * reward, which RewardsArea and UITweenHelper read back when the icon is to fly.
 */
#include "game/hud/shelf/RewardsAreaItem.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/shell/helpers/BalanceExchangeExtension.h"
#include "game/shell/localisation/UI_TimeSpan.h"

REGISTER(RewardsAreaItem);

void RewardsAreaItem::Describe(Description<RewardsAreaItem>& description) {
  using Self = RewardsAreaItem;
  description.Field("root", &Self::root)
      .Field("animator", &Self::animator)
      .Field("type", &Self::type)
      .Field("text", &Self::text)
      .Field("icon", &Self::icon)
      .Field("timeSpanUI", &Self::timeSpanUI);
}

void RewardsAreaItem::Init(const ExchangeDataBase& shown) {
  reward = shown;
  // Without a sprite for this reward, the icon keeps the picture it already has.
  if (SpritePtr sprite = BalanceExchangeExtension::GetSprite(reward)) icon->SetSprite(std::move(sprite));
  const bool isTimed = BalanceExchangeExtension::IsTimeSpanValue(reward);
  timeSpanUI->SetEnabled(isTimed);
  // For timed rewards Value is in seconds, so 3600 shows one hour. The return keeps the amount
  // below from being written as well.
  if (isTimed) return timeSpanUI->SetTimeSpan(TimeSpan::FromSeconds(reward.Value));
  const bool isCoins = reward.Type == ExchangeTypeEnum::Score && reward.SubType == int(ScoreTypeEnum::Coin);
  // Coins show the bare number, and other amounts get an x in front.
  text->SetText(Concat(isCoins ? "" : "x", KovrinExtensionsMethods::ToFormat(reward.Value)));
}
