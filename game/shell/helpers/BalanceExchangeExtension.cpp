/*
 * Finds the icon of a reward or price, writes its amount as label text and decides whether it can
 * be offered yet. The icon comes from the sprite collection, the decision from the tutorials. No
 * state is kept here between calls.
 */
#include "game/shell/helpers/BalanceExchangeExtension.h"

#include "engine/files/Assets.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/helpers/BalaceExchangeSpriteCollection.h"

namespace {

// The tutorials in which the player gets each booster. The first one is for SubType 1.
constexpr std::string_view kClaimTutorials[] = {"BoosterBombRocketClaim", "BoosterDoublePropellerClaim",
                                                "BoosterMultiColorBoosterClaim", "BoosterHammerClaim",
                                                "BoosterMagicWandClaim"};

}  // namespace

SpritePtr BalanceExchangeExtension::GetSprite(const ExchangeDataBase& exchange) {
  const auto collection = Assets::Load<BalaceExchangeSpriteCollection>(BalaceExchangeSpriteCollection::kPath);
  if (!collection) return nullptr;
  // Both Type and SubType must match. The first match wins, so the list needn't be sorted for
  // this.
  for (const auto& entry : collection->ExchangeSprites) {
    if (entry.Type == exchange.Type && entry.SubType == exchange.SubType) return entry.Sprite;
  }
  return nullptr;
}

std::string BalanceExchangeExtension::GetValueAsLocalizedKey(const ExchangeDataBase& exchange) {
  // Checked first, so that the Value of a timed item never appears as a count.
  if (IsTimeSpanValue(exchange)) return "[[timespan]]";
  // SubType has a different meaning for each Type, so the star's number only counts together with
  // Score.
  const bool isStar = exchange.Type == ExchangeTypeEnum::Score && exchange.SubType == int(ScoreTypeEnum::Star);
  return Concat(isStar || exchange.Type == ExchangeTypeEnum::Booster ? "x" : "",
                KovrinExtensionsMethods::ToFormat(exchange.Value));
}

bool BalanceExchangeExtension::IsUnlocked(const ExchangeDataBase& exchange) {
  // These bounds protect the array index below: SubType 1 reads entry 0, SubType 5 reads entry 4.
  // A booster with SubType 0 or 6 has no tutorial here and counts as unlocked.
  const bool hasTutorial = exchange.Type == ExchangeTypeEnum::Booster && exchange.SubType >= 1 &&
                           exchange.SubType <= std::ssize(kClaimTutorials);
  return !hasTutorial || TutorialPort::Get().IsTutorialComplete(kClaimTutorials[exchange.SubType - 1]);
}
