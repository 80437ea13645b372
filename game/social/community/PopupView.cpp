#include "game/social/community/PopupView.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/time/Routine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(PopupView);

namespace {
constexpr float kFaintBackground = 0.1f;
}

void PopupView::Describe(Description<PopupView>& type) {
  type.Base<GamePopup>()
      .Field("hasFadeAnim", &PopupView::hasFadeAnim)
      .Field("popupAnim", &PopupView::popupAnim)
      .Field("animationduration", &PopupView::animationduration)
      .Field("PopupUpScale", &PopupView::PopupUpScale)
      .Field("Popup", &PopupView::Popup)
      .Field("Background", &PopupView::Background)
      .Field("CloseBtn", &PopupView::CloseBtn)
      .Field("IsBack", &PopupView::IsBack)
      .Field("BasePopup", &PopupView::BasePopup)
      .Call("Show", &PopupView::Show)
      .Call("Hide", &PopupView::Hide)
      .Call("CloseClick", &PopupView::CloseClick)
      .Call("PopupInitilized", &PopupView::PopupInitilized)
      .Call("ShowPopup", &PopupView::ShowPopup)
      .Call("HidePopup", &PopupView::HidePopup)
      .Call("BackBtnOn", &PopupView::BackBtnOn);
}

void PopupView::OnStart() { Run(InitializeNextFrame()); }

Routine PopupView::InitializeNextFrame() {
  co_await NextFrame();
  Initilized();
}

void PopupView::Show() {
  if (!IsInitilized) Initilized();
  isPopupOn = true;
  IsClosing = false;
}

void PopupView::Hide() {
  isPopupOn = IsClosing = isCloseClick = false;
  if (Background) Object().SetActive(false);
}

void PopupView::CloseClick() {
  isCloseClick = IsClosing = true;
  if (PopupManager && !GamePopup::IsClosing()) PopupManager->Hide(this);
}

void PopupView::CloseWithTeam() {
  AllUsersListener::onRemoveCurrentTeam.AddWhileEnabled(this, [this] { CloseClick(); });
}

void PopupView::SetBackBtn(bool interactable) {
  Button* const back = IsBack && Background ? Background->Get<Button>() : nullptr;
  if (back) back->SetInteractable(interactable);
}

Group* PopupView::BackgroundGroup() const { return Background ? Background->Get<Group>() : nullptr; }

void PopupView::PopupInitilized() {
  using enum SelectPopupAnimation;
  Group* const background = BackgroundGroup();
  if (background && (popupAnim == Fade || (hasFadeAnim && popupAnim != None))) background->SetAlpha(kFaintBackground);
  switch (popupAnim) {
    case Fade: break;
    case MoveTopToBottom: Popup->SetLocalPosition(TopPos); break;
    case MoveBottomToTop: Popup->SetLocalPosition(BottomPos); break;
    case MoveLeftToRight: Popup->SetLocalPosition(LeftPos); break;
    case MoveRightToLeft: Popup->SetLocalPosition(RightPos); break;
    default: Popup->SetLocalPosition(CenterPos);
  }
  Popup->SetLocalScale(popupAnim == Scale ? 0.f : PopupUpScale);
  initialPopupPosition = Popup->LocalPosition();
}

void PopupView::ShowPopup() {
  using enum SelectPopupAnimation;
  if (hasFadeAnim && popupAnim != Fade) FadeInPopupAnim();
  switch (popupAnim) {
    case Scale: return ScaleUpPopupAnim();
    case Fade: return FadeInPopupAnim();
    case MoveTopToBottom: return MoveTopToCenterPopupAnim();
    case MoveBottomToTop: return MoveBottomToCenterPopupAnim();
    case MoveLeftToRight: return MoveLeftToCenterPopupAnim();
    case MoveRightToLeft: return MoveRightToCenterPopupAnim();
    default: return NoAnim(true);
  }
}

void PopupView::HidePopup() {
  using enum SelectPopupAnimation;
  if (hasFadeAnim && popupAnim != Fade) FadeOutPopupAnim();
  switch (popupAnim) {
    case Scale: return ScaleDownPopupAnim();
    case Fade: return FadeOutPopupAnim();
    case MoveTopToBottom: return MoveCenterToBottomPopupAnim();
    case MoveBottomToTop: return MoveCenterToTopPopupAnim();
    case MoveLeftToRight: return MoveCenterToRightPopupAnim();
    case MoveRightToLeft: return MoveCenterToLeftPopupAnim();
    default: return NoAnim(false);
  }
}

void PopupView::NoAnim(bool IsShow) {
  Popup->SetLocalPosition(CenterPos);
  Popup->SetLocalScale(1);
  if (Group* const background = BackgroundGroup()) background->SetAlpha(1);
  if (!IsShow) Hide();
}

void PopupView::FadeInPopupAnim() {
  if (Group* const background = BackgroundGroup()) Tween::Fade(background, 1, animationduration).From(kFaintBackground);
}

void PopupView::FadeOutPopupAnim() {
  Group* const background = BackgroundGroup();
  if (!background) return;
  Tween::Fade(background, kFaintBackground, animationduration).OnComplete(this, [this] {
    if (popupAnim == SelectPopupAnimation::Fade) Hide();
  });
}

void PopupView::ScaleUpPopupAnim() {
  effect.Stop();
  bounce.Kill();
  effect = Run(ScaleAnim());
}

Routine PopupView::ScaleAnim() {
  constexpr float kPause = 0.01f;
  constexpr float kStepSeconds = 0.20625f;
  Popup->SetLocalScale(0);
  co_await Seconds(kPause);
  bounce = Tween::Sequence(this);
  for (const float share : {1.1f, 0.95f, 1.05f, 1.f})
    bounce.Append(Tween::Scale(Popup, PopupUpScale * share, kStepSeconds));
}

void PopupView::ScaleDownPopupAnim() {
  constexpr float kSwell = 1.2f;
  constexpr float kSwellSeconds = 0.1f;
  effect.Stop();
  bounce.Kill();
  bounce = Tween::Sequence(this)
               .Append(Tween::Scale(Popup, PopupUpScale * kSwell, kSwellSeconds))
               .Append(Tween::Scale(Popup, 0.f, animationduration - kSwellSeconds))
               .OnComplete([this] { Hide(); });
}

void PopupView::PopupMoveCenterAnim() { Tween::MoveLocal(Popup, CenterPos, animationduration); }

void PopupView::SlideIn(Vec3 from) {
  Popup->SetLocalPosition(from);
  PopupMoveCenterAnim();
}

void PopupView::SlideOut(Vec3 to) {
  Popup->SetLocalPosition(CenterPos);
  Tween::MoveLocal(Popup, to, animationduration).OnComplete(this, &PopupView::Hide);
}
