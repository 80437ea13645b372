#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class ImageTextItem;
class InputTouchDetector;
class Rect;
class Text;
struct RewardableItemCollection;

// The bubble opens above or below its target; or to its left or right.
NAMED_ENUM(InfoPopUpLayoutType, HORIZONTAL = 0, VERTICAL = 1);

struct InfoMessageTheme {
  static void Describe(Description<InfoMessageTheme>& type);

  Color textColor = Color::Rgb(0x922C24);
  int textSize = 40;
  bool isUseOutline = false;
  Color outlineColor = Color::Rgb(0x922C24);
};

// The speech bubble beside an info button or a chest: rewards, a message, or both. It opens towards the free half of
// the screen, and closes after 2 s, at the next touch, when the screen turns, or with the back key, which closes the
// window below it too.
// Without a target nothing happens. A text is shown as a label
// takes it ("@Term"); with a sprite index it is a translated text whose {0} stands for that picture.
class RewardInfoPopUp final : public Component {
 public:
  using Rewards = std::span<const ItemAmountPair>;
  using Layout = InfoPopUpLayoutType;
  using Theme = std::optional<InfoMessageTheme>;

  static void Describe(Description<RewardInfoPopUp>& type);

  void OnShowPopUpInformation(Rewards rewards, const GameObject* target, Layout layout);
  void OnShowPopUpInformation(std::string_view text, Rewards rewards, const GameObject* target, Layout layout,
                              const Theme& theme = {});
  void OnShowPopUpInformation(std::string_view text, int spriteIndex, Rewards rewards, const GameObject* target,
                              Layout layout, const Theme& theme = {});
  void OnShowPopUpInformation(std::string_view text, const GameObject* target, Layout layout, const Theme& theme = {},
                              bool closeOnTouch = true);
  void OnShowPopUpInformation(std::string_view text, int spriteIndex, const GameObject* target, Layout layout,
                              const Theme& theme = {}, bool closeOnTouch = true);
  void HidePopUp();
  int ItemsInRow() const { return maxItemCountInRow; }
  const Rect& Area() const { return *totalWidthAndHeightParent; }

  void OnUpdate() override;
  void OnDisabled() override { StopListening(); }
  void OnResized() override;

 private:
  void Show(std::string_view text, Rewards rewards, const GameObject* target, Layout layout, const Theme& theme,
            bool closeOnTouch);
  bool IsInLeftHalf(const GameObject& target) const;
  // Answers the direction in which the bubble opens.
  Vec2 PointAt(const GameObject& target, Layout layout);
  // ShowRewards and ShowMessage answer the size of what they show.
  Vec2 ShowRewards(Rewards rewards);
  Vec2 ShowMessage(std::string_view text, const InfoMessageTheme& theme);
  void KeepInside(int axis);
  void PopIn();
  void StopListening();

  Ref<GameObject> mainParent;
  Ref<GameObject> mainPopUpTransform;
  Ref<GameObject> contentTarget;
  Ref<GameObject> contentParent;
  Ref<Rect> totalWidthAndHeightParent;
  Vec2 popUpContentOffset;
  Ref<Rect> bottomLeftPosition;
  Ref<Rect> topRightPosition;
  // The background, with the content on it.
  Ref<Rect> imageBgParent;
  Ref<Text> informationText;
  float maxTextWidth = 620;
  Ref<Rect> rewardsContentParent;
  // Each stands in the object of its row; rewards beyond the last are not listed.
  std::vector<Ref<ImageTextItem>> seasonPassInfoPopUpRewards;
  std::shared_ptr<RewardableItemCollection> m_imageCollection;
  std::vector<Ref<GameObject>> plusSigns;
  int maxItemCountInRow = 3;
  // Above or below its target it also turns towards the free side, with the tail near its end.
  bool turnsToSide = false;
  Ref<InputTouchDetector> inputTouchDetector;
  // For so many seconds a touch does not close it.
  float touchDelay = 0;
  Tween untilListening;
  Ref<GameObject> IMg;
  float Offset = 0;
  float OffsetDefault = 0;
  // The pop with the wait for the automatic close, or the closing.
  Tween motion;
};
