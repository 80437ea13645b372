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

// The levels that bring something new to the board.
struct NewItemUnlockData {
  static void Describe(Description<NewItemUnlockData>& type);

  std::vector<ItemUnlockInfo> itemUnlockInfos;
  std::vector<ItemUnlockSpriteInfo> itemUnlockSpriteInfos;
};

// The sign that hangs in the main scene while one of the next levels brings a new item.
class NewItemUnlockView final : public Component {
 public:
  static void Describe(Description<NewItemUnlockView>& type);

  void CheckForNewItemUnlockView();
  // An entry without a picture hides the sign.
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
  // Degrees to either side; one swing takes twice the time.
  float target = 1.5f;
  float time = 0.8f;
  Ease easeCurve = Ease::Linear;
  int shownLevel = 0;
  Tween s;
};
