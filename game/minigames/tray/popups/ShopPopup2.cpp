#include "game/minigames/tray/popups/ShopPopup2.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

REGISTER(ShopPopup2);

namespace {

constexpr float kShopCloseDelay = 0.5f;

}  // namespace

void ShopPopup2::Describe(Description<ShopPopup2>& type) {
  type.Field("popup", &ShopPopup2::popup).Call("TouchClose", &ShopPopup2::TouchClose);
}

void ShopPopup2::OpenPopup() { popup->SetActive(true); }

void ShopPopup2::TouchClose() { popup->SetActive(false); }

bool ShopPopup2::IsShown() const { return popup->IsActive(); }

void ShopPopup2::BuyPackSuccess(const ConfigPackData& pack) {
  for (const ConfigItemShopData& item : pack.configItemShopDatas) Config::BuySucces_ItemShop(item);
  GamePlayManager::instance->OpenRewardPopup(pack.configItemShopDatas);
  Tween::After(this, kShopCloseDelay, &ShopPopup2::TouchClose);
}
