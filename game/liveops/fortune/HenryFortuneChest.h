#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
struct HenryFortuneData;

// One chest on its island.
class HenryFortuneChest final : public Component {
 public:
  static void Describe(Description<HenryFortuneChest>& type);

  void SetLooks(const HenryFortuneData& track);
  void InitChest(bool isChestOpen, std::vector<ItemAmountPair> rewards);
  void ChestOpened();
  // Shows what is in the chest. Does nothing once the chest is open.
  void ShowRewards();
  SpritePtr GetChestCloseImage() const { return m_chestCloseSprite; }
  // Returns the place beside the chest where the balloon lands.
  Vec2 Mooring() const;

 private:
  SpritePtr m_chestOpenSprite;
  SpritePtr m_chestCloseSprite;
  Ref<Image> m_chestImage;
  Ref<Image> island;
  Ref<GameObject> tick;
  // True for the last chest, which looks the same on all tracks.
  bool isGrand = false;
  std::vector<ItemAmountPair> m_rewards;
  bool m_isChestOpen = false;
};
