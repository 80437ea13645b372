#include "game/social/chat/rows/SetChatHeight.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/social/community/CommunityPopupCotroller.h"

REGISTER(SetChatHeight);

namespace {

constexpr float kLoadingPollSeconds = 0.1f;
constexpr float kSettleSeconds = 1;
constexpr float kJumpSeconds = 0.2f;
constexpr float kFarFromBottom = 200;
constexpr float kJumpButtonSeconds = 4;

}  // namespace

void SetChatHeight::Describe(Description<SetChatHeight>& type) {
  type.Field("scroll", &SetChatHeight::scroll)
      .Field("bottomButton", &SetChatHeight::bottomButton)
      .Call("GotoBottom", &SetChatHeight::GotoBottom)
      .Call("OnValuUpdate", &SetChatHeight::OnValuUpdate);
}

void SetChatHeight::OnEnabled() {
  if (alreadySet) return;
  TurnOffButtons();
  Run(Settle());
}

Routine SetChatHeight::Settle() {
  while (CommunityPopupCotroller::THIS && CommunityPopupCotroller::THIS->CheckLoadingActive())
    co_await Seconds(kLoadingPollSeconds);
  co_await Seconds(kSettleSeconds);
  alreadySet = true;
  if (!scroll->IsHeld()) scroll->SetVertical(0);
  bottomButton->SetActive(DistanceFromBottom() >= scroll->Viewport()->Size().y);
}

float SetChatHeight::DistanceFromBottom() const { return scroll->Range().y - scroll->Offset().y; }

void SetChatHeight::GotoBottom() {
  scrollMoveTweener.Kill();
  scrollMoveTweener = Tween::ScrollY(scroll, 0, kJumpSeconds).SetEase(Ease::Linear);
}

void SetChatHeight::OnValuUpdate() {
  bottomButton->SetActive(DistanceFromBottom() >= kFarFromBottom);
  hiding.Kill();
  if (bottomButton->IsActive()) hiding = Tween::After(this, kJumpButtonSeconds, &SetChatHeight::TurnOffButtons);
}

void SetChatHeight::TurnOffButtons() { bottomButton->SetActive(false); }
