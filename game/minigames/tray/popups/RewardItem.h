#pragma once

#include <string_view>

#include "engine/objects/Component.h"
#include "game/minigames/tray/Config.h"

class Image;
class Text;

// One reward in the reward popup. Its children are 0 light, 1 amount, 2 picture, 3 the sparks when it lands.
class RewardItem final : public Component {
 public:
  static void Describe(Description<RewardItem>& type);
  static std::string_view PictureOf(Config::SHOPITEM item);

  void InitSpinItem(const ConfigItemShopData& item);
  void TakeOff();
  void Land();

  ConfigItemShopData configItemShopData;

 private:
  Ref<Text> txtCountItem;
  Ref<Image> view;
};
