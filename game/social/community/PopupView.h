#pragma once

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Enum.h"
#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class Group;

// The base of the team and community popups: a show state of their own, and motions of the body that a template may
// call. An override runs the base first. `IsClosing` is the field below; the manager's is GamePopup::IsClosing().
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

  // Runs a second time for a popup that is shown before its start.
  virtual void Initilized() { IsInitilized = true; }
  virtual void Show();
  virtual void Hide();
  // Closes the topmost popup.
  virtual void CloseClick();
  // While it is shown, it closes as soon as the player is removed from his team.
  void CloseWithTeam();
  virtual void UpdatePopup() {}
  virtual void SaveData() {}

  void SetBackBtn(bool interactable);
  void BackBtnOn() { SetBackBtn(true); }
  // Puts the body into the start pose of its motion.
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
