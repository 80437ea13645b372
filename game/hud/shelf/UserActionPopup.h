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

// `delete` is a keyword.
NAMED_ENUM(UserPossibleAction, block, kick, promote, demote, delete_, usewildcard);

// Above or below the target; beside it.
enum class InfoPopUpLayoutType { HORIZONTAL, VERTICAL };

struct UserActionButton {
  UserPossibleAction buttonType{};
  Callback<> buttonClickAction;
};

// A bubble of actions on a member of a list. It turns to the free half of the screen, stays inside the safe area, and
// goes at the next touch, or when the screen turns. Its template is home/user-actions.
class UserActionPopup final : public Component {
 public:
  struct MyButton {
    static void Describe(Description<MyButton>& type);

    UserPossibleAction buttonType{};
    Ref<Button> button;
  };

  static inline Ref<UserActionPopup> Instance;

  static void Describe(Description<UserActionPopup>& type);

  // Does nothing while it shows.
  void ShowUserActionPopup(const std::vector<UserActionButton>& buttons, const Rect& target,
                           InfoPopUpLayoutType layout);
  void HidePopUp();
  // For a point counted from the screen's lower left: x is 1 in the left half, y is 1 in the upper half, else -1.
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
  // The end of the pointer.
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
