#include "game/minigames/tray/popups/RewardItem.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(RewardItem);

namespace {

// The pictures of the items, in the order of SHOPITEM.
constexpr std::string_view kShopItemPictures[] = {
    "item/coin-large",  "tiles/booster-undo",     "tiles/booster-hint",      "tiles/booster-shuffle",
    "item/heart-large", "tiles/booster-move-out", "tiles/booster-extra-slot"};

}  // namespace

void RewardItem::Describe(Description<RewardItem>& type) {
  type.Field("txtCountItem", &RewardItem::txtCountItem).Field("view", &RewardItem::view);
}

std::string_view RewardItem::PictureOf(Config::SHOPITEM item) { return kShopItemPictures[int(item)]; }

void RewardItem::InitSpinItem(const ConfigItemShopData& item) {
  configItemShopData = item;
  txtCountItem->SetText(Concat("+", item.countItem));
  view->SetSprite(PictureOf(item.shopItemType));
}

void RewardItem::TakeOff() { Object().Child(1)->SetActive(false); }

void RewardItem::Land() {
  Object().Child(0)->SetActive(false);
  Object().Child(2)->SetActive(false);
  Object().Child(3)->SetActive(true);
}
