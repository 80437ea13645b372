#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class Button;
class InputTouchDetector;
class Rect;
enum class InfoPopUpLayoutType;

// `delete_` has an underscore because `delete` is a C++ keyword.
NAMED_ENUM(UserPossibleAction, block, kick, promote, demote, delete_, usewildcard);

struct UserActionButton {
  UserPossibleAction buttonType{};
  Callback<> buttonClickAction;
};

// A speech bubble with buttons for a member of a list, such as "kick" and "promote". It opens towards the middle of the
// screen and stays inside the safe area. It closes at the next touch, or when the screen turns. Its template is
// home/user-actions.
class UserActionPopup final : public Component {
 public:
  struct MyButton {
    static void Describe(Description<MyButton>& type);

    UserPossibleAction buttonType{};
    Ref<Button> button;
  };

  static inline Ref<UserActionPopup> Instance;

  static void Describe(Description<UserActionPopup>& type);

  // Does nothing if the bubble is already open.
  void ShowUserActionPopup(const std::vector<UserActionButton>& buttons, const Rect& target,
                           InfoPopUpLayoutType layout);
  void HidePopUp();
  // Tells in which part of the screen a point lies. x is 1 in the left half and -1 in the right one, y is 1 in the
  // upper half and -1 in the lower one. The point is counted from the lower left corner.
  Vec3 GetScaleAccordingToUIPosition(float x, float y) const;

  void OnCreated() override { Instance = this; }
  void OnEnabled() override { pendingHide.Kill(); }
  void OnDisabled() override { StopListening(); }
  void OnResized() override;

 private:
  void ShowButtons(const std::vector<UserActionButton>& buttons);
  void Place(Vec3 target);
  void Shrink();
  void StopListening();

  std::vector<MyButton> AllButtons;
  Ref<GameObject> mainParent;
  Ref<GameObject> mainPopUpTransform;
  // The end of the bubble's tail, at which the buttons are placed.
  Ref<GameObject> contentTarget;
  Ref<Rect> contentParent;
  Ref<Rect> totalWidthAndHeightParent;
  Vec2 popUpContentOffset;
  Ref<GameObject> bottomLeftPosition;
  Ref<GameObject> topRightPosition;
  Ref<GameObject> imageBgParent;
  Ref<Rect> popUpBGImage;
  Ref<InputTouchDetector> inputTouchDetector;
  bool isIn = false;
  InfoPopUpLayoutType infoPopUpLayoutType{};
  Tween pendingHide;
  Tween motion;
};
