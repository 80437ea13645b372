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

// Where the bubble opens. HORIZONTAL: above or below its target. VERTICAL: to the left or right of it.
NAMED_ENUM(InfoPopUpLayoutType, HORIZONTAL = 0, VERTICAL = 1);

struct InfoMessageTheme {
  static void Describe(Description<InfoMessageTheme>& type);

  Color textColor = Color::Rgb(0x922C24);
  int textSize = 40;
  bool isUseOutline = false;
  Color outlineColor = Color::Rgb(0x922C24);
};

// A speech bubble beside an info button or a chest. It shows rewards, a message, or both, and opens towards the middle
// of the screen. It closes after 2 seconds, at the next touch, or when the screen turns. The back key closes it too,
// together with the window below.
// A text may be a text key with "@" ("@Lives"). With a sprite index, pass a translated text instead: its {0} is
// replaced by that picture. Without a target, nothing is shown.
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
  // Turns the bubble's tail to the target. Returns the direction in which the bubble opens.
  Vec2 PointAt(const GameObject& target, Layout layout);
  // These two return the size of what they show.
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
  // The bubble's background. The message and the rewards are its children.
  Ref<Rect> imageBgParent;
  Ref<Text> informationText;
  float maxTextWidth = 620;
  Ref<Rect> rewardsContentParent;
  // The places for the rewards, each a child of its row. If there are more rewards than places, the rest isn't shown.
  std::vector<Ref<ImageTextItem>> seasonPassInfoPopUpRewards;
  std::shared_ptr<RewardableItemCollection> m_imageCollection;
  std::vector<Ref<GameObject>> plusSigns;
  int maxItemCountInRow = 3;
  // If true, a bubble above or below its target is also moved towards the middle of the screen. The tail is then near
  // the bubble's end.
  bool turnsToSide = false;
  Ref<InputTouchDetector> inputTouchDetector;
  // For this many seconds after opening, a touch doesn't close the bubble.
  float touchDelay = 0;
  Tween untilListening;
  Ref<GameObject> IMg;
  float Offset = 0;
  float OffsetDefault = 0;
  // The running animation. Either the bubble opens, waits and closes by itself, or it is closing.
  Tween motion;
};
