/*
 * Draws one chest as open or closed and shows its rewards in a bubble while it is closed. SetLooks
 * has to run before InitChest, because InitChest picks its picture from the sprites that SetLooks
 * stores.
 */
#include "game/liveops/fortune/HenryFortuneChest.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/fortune/HenryFortuneData.h"

REGISTER(HenryFortuneChest);

void HenryFortuneChest::Describe(Description<HenryFortuneChest>& type) {
  using Self = HenryFortuneChest;
  type.Field("m_chestOpenSprite", &Self::m_chestOpenSprite)
      .Field("m_chestCloseSprite", &Self::m_chestCloseSprite)
      .Field("m_chestImage", &Self::m_chestImage)
      .Field("island", &Self::island)
      .Field("tick", &Self::tick)
      .Field("isGrand", &Self::isGrand)
      .Call("ShowRewards", &Self::ShowRewards);
}

void HenryFortuneChest::SetLooks(const HenryFortuneData& track) {
  island->SetSprite(track.island);
  // The last chest keeps the sprites from its described fields, so only its island follows the
  // track.
  if (isGrand) return;
  m_chestOpenSprite = Sprite::Named(track.chestOpen);
  m_chestCloseSprite = Sprite::Named(track.chestClosed);
}

void HenryFortuneChest::InitChest(bool isChestOpen, std::vector<ItemAmountPair> rewards) {
  m_rewards = std::move(rewards);
  m_isChestOpen = isChestOpen;
  m_chestImage->SetSprite(isChestOpen ? m_chestOpenSprite : m_chestCloseSprite);
  tick->SetActive(isChestOpen);
}

// InitChest takes the rewards by value, so m_rewards is copied before it is overwritten.
void HenryFortuneChest::ChestOpened() { InitChest(true, m_rewards); }

void HenryFortuneChest::ShowRewards() {
  if (!m_isChestOpen) EventClaim::ShowBubble(m_rewards, m_chestImage->Object());
}

Vec2 HenryFortuneChest::Mooring() const {
  // Scales with the chest: at scale 0.5 the balloon lands 58 to its left.
  constexpr float kLeftOfChest = 116;
  return Object().Get<Rect>()->AnchoredPosition() - Vec2(kLeftOfChest * Object().LocalScale().x, 0);
}
