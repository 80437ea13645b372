#include "game/minigames/tray/popups/RewardPopup.h"

#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/popups/RewardItem.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

REGISTER(RewardPopup);

namespace {

constexpr float kItemSpacing = 320;
constexpr float kItemFlightSeconds = 0.8f;
constexpr float kItemFlightHeight = 8;
constexpr float kItemScaleAtCounter = 0.45f;
constexpr float kHideAfterLanding = 0.1f;
constexpr float kItemLingerSeconds = 5;

}  // namespace

void RewardPopup::Describe(Description<RewardPopup>& type) {
  type.Field("popup", &RewardPopup::popup)
      .Field("ground", &RewardPopup::ground)
      .Field("prompt", &RewardPopup::prompt)
      .Field("contentReward", &RewardPopup::contentReward)
      .Field("rewardItem_Template", &RewardPopup::rewardItem_Template)
      .Field("coin_Pos", &RewardPopup::coin_Pos)
      .Field("Undo_Booster_Pos", &RewardPopup::Undo_Booster_Pos)
      .Field("Suggest_Booster_Pos", &RewardPopup::Suggest_Booster_Pos)
      .Field("Shuffle_Booster_Pos", &RewardPopup::Shuffle_Booster_Pos)
      .Field("Extractor_Booster_Pos", &RewardPopup::Extractor_Booster_Pos)
      .Field("AddOneSlot_Booster_Pos", &RewardPopup::AddOneSlot_Booster_Pos)
      .Call("TouchClose", &RewardPopup::TouchClose);
}

void RewardPopup::OpenRewardPopup(std::vector<ConfigItemShopData> listDatas) {
  Tween::KillAll(this);
  popup->SetActive(true);
  ground->Play("In");
  prompt->SetActive(true);
  for (GameObject* const old : contentReward->Children()) old->Destroy();
  rewardTemplate.clear();
  for (const ConfigItemShopData& data : listDatas) {
    RewardItem& item = *rewardItem_Template->Spawn<RewardItem>(contentReward);
    item.Object().SetLocalPosition({(rewardTemplate.size() - (listDatas.size() - 1) / 2.f) * kItemSpacing, 0, 0});
    item.InitSpinItem(data);
    rewardTemplate.push_back(&item);
  }
  TileGames::Sound("reward");
}

bool RewardPopup::IsShown() const { return popup->IsActive(); }

void RewardPopup::TouchClose() {
  if (!prompt->IsActive()) return;
  ground->Play("Out");
  prompt->SetActive(false);
  for (const Ref<RewardItem>& item : rewardTemplate) {
    const Config::SHOPITEM kind = item->configItemShopData.shopItemType;
    item->TakeOff();
    Tween::Scale(item->Object(), kItemScaleAtCounter, kItemFlightSeconds);
    Tween::Jump(item->Object(), GetEndPos(kind), TileGames::ArcHeight(GetJumpValue(kind)), 1, kItemFlightSeconds)
        .SetEase(Ease::InSine)
        .OnComplete([item] {
          item->Land();
          TileGames::Sound("slot");
          Tween::After(item, kItemLingerSeconds, [item] { item->Object().Destroy(); });
        });
  }
  Tween::After(this, kItemFlightSeconds + kHideAfterLanding, &RewardPopup::HidePopup_Finished);
}

void RewardPopup::WatchAds_Finished() {
  if (!IsShown() || !prompt->IsActive()) return;
  for (const Ref<RewardItem>& item : std::exchange(rewardTemplate, {})) {
    Config::BuySucces_ItemShop(item->configItemShopData);
    item->Object().Destroy();
  }
  HidePopup_Finished();
}

float RewardPopup::GetJumpValue(Config::SHOPITEM shopItemType) {
  return shopItemType == Config::SHOPITEM::COIN ? -kItemFlightHeight : kItemFlightHeight;
}

Vec3 RewardPopup::GetEndPos(Config::SHOPITEM shopItemType) const {
  switch (shopItemType) {
    case Config::SHOPITEM::COIN: return coin_Pos->Position();
    case Config::SHOPITEM::UNDO: return Undo_Booster_Pos->Position();
    case Config::SHOPITEM::SUGGEST: return Suggest_Booster_Pos->Position();
    case Config::SHOPITEM::SHUFFLE: return Shuffle_Booster_Pos->Position();
    case Config::SHOPITEM::Extractor: return Extractor_Booster_Pos->Position();
    case Config::SHOPITEM::AddOneSlot: return AddOneSlot_Booster_Pos->Position();
    default: return {};
  }
}

void RewardPopup::HidePopup_Finished() {
  popup->SetActive(false);
  GamePlayManager::instance->SetRewardPpopup_Finished();
}
