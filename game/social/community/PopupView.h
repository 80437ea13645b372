#pragma once

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Enum.h"
#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class Group;

// The base of the team and community popups. It adds the state "shown", and animations that a template can call.
// Overrides must call the base function first. `IsClosing` is the field below. GamePopup has a function of the same
// name; call it as `GamePopup::IsClosing()`.
class PopupView : public GamePopup {
 public:
  NAMED_ENUM_IN_CLASS(SelectPopupAnimation, None, Scale, Fade, MoveTopToBottom, MoveBottomToTop, MoveLeftToRight,
                      MoveRightToLeft);

  static constexpr Vec3 TopPos{0, 1100, 0};
  static constexpr Vec3 BottomPos{0, -1100, 0};
  static constexpr Vec3 LeftPos{-3000, 0, 0};
  static constexpr Vec3 RightPos{3000, 0, 0};
  static constexpr Vec3 CenterPos{0, 0, 0};

  static void Describe(Description<PopupView>& type);

  // Overrides must allow a second call. If the popup is shown before its OnStart, both call this.
  virtual void Initilized() { IsInitilized = true; }
  virtual void Show();
  virtual void Hide();
  virtual void CloseClick();
  // Call this in OnEnabled. The popup then closes when the player is removed from the team.
  void CloseWithTeam();
  virtual void UpdatePopup() {}
  virtual void SaveData() {}

  void SetBackBtn(bool interactable);
  void BackBtnOn() { SetBackBtn(true); }
  // Moves the popup's body to the position and the size with which its animation begins.
  void PopupInitilized();
  void ShowPopup();
  void HidePopup();

  void NoAnim(bool IsShow);
  void FadeInPopupAnim();
  void FadeOutPopupAnim();
  void ScaleUpPopupAnim();
  void ScaleDownPopupAnim();
  void PopupMoveCenterAnim();
  void MoveTopToCenterPopupAnim() { SlideIn(TopPos); }
  void MoveBottomToCenterPopupAnim() { SlideIn(BottomPos); }
  void MoveLeftToCenterPopupAnim() { SlideIn(LeftPos); }
  void MoveRightToCenterPopupAnim() { SlideIn(RightPos); }
  void MoveCenterToTopPopupAnim() { SlideOut(TopPos); }
  void MoveCenterToBottomPopupAnim() { SlideOut(BottomPos); }
  void MoveCenterToLeftPopupAnim() { SlideOut(LeftPos); }
  void MoveCenterToRightPopupAnim() { SlideOut(RightPos); }

  void OnStart() override;
  void OnQuit() override { StopAll(); }

  Vec3 initialPopupPosition;
  bool hasFadeAnim = true;
  SelectPopupAnimation popupAnim = SelectPopupAnimation::Scale;
  float animationduration = 0.4f;
  float PopupUpScale = 0.7f;
  Ref<GameObject> Popup;
  Ref<GameObject> Background;
  Ref<Button> CloseBtn;
  bool IsBack = true;
  bool IsClosing = false;
  bool IsInitilized = false;
  bool isPopupOn = false;
  Ref<GamePopup> BasePopup;
  bool isCloseClick = false;

 private:
  Group* BackgroundGroup() const;
  Routine InitializeNextFrame();
  Routine ScaleAnim();
  void SlideIn(Vec3 from);
  void SlideOut(Vec3 to);

  Running effect;
  Tween bounce;
};
