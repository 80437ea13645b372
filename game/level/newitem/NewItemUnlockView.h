#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class Text;
enum class ObstacleItemType;

struct ItemUnlockInfo {
  static void Describe(Description<ItemUnlockInfo>& type);

  ObstacleItemType obstacleItemType{};
  int level = 0;
};

struct ItemUnlockSpriteInfo {
  static void Describe(Description<ItemUnlockSpriteInfo>& type);

  SpritePtr itemSprite;
  int level = 0;
};

// The levels in which something new appears on the board.
struct NewItemUnlockData {
  static void Describe(Description<NewItemUnlockData>& type);

  std::vector<ItemUnlockInfo> itemUnlockInfos;
  std::vector<ItemUnlockSpriteInfo> itemUnlockSpriteInfos;
};

// The sign in the main scene that announces a new item, if the current level or one of the next five brings one.
class NewItemUnlockView final : public Component {
 public:
  static void Describe(Description<NewItemUnlockView>& type);

  void CheckForNewItemUnlockView();
  // These two show the sign for an entry. Without a picture they hide it.
  void ShowNextCandyUnlockView(const ItemUnlockInfo& info);
  void ShowNextCandyUnlockView(const ItemUnlockSpriteInfo& info);
  void RotateObject();
  void ShowInfoText();

  void OnEnabled() override { CheckForNewItemUnlockView(); }

  std::shared_ptr<NewItemUnlockData> newItemUnlockData;

 private:
  Ref<GameObject> mainRopeSceneObject;
  Ref<GameObject> _ropeBg;
  Ref<Image> itemImage;
  Ref<Text> popUpText;
  Ref<GameObject> RoateObj;
  // The sign swings by `target` degrees to each side. One swing takes twice `time`, in seconds.
  float target = 1.5f;
  float time = 0.8f;
  Ease easeCurve = Ease::Linear;
  int shownLevel = 0;
  Tween s;
};
