/*
 * Brings the chat to its end once it has loaded, then decides when the button that leads there is
 * visible. OnValuUpdate and CountNews share `news`: the first clears it at the end, the second
 * raises it. The `hiding` timer runs only while that count is zero.
 */
#include "game/social/chat/rows/SetChatHeight.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/social/community/CommunityPopupCotroller.h"

REGISTER(SetChatHeight);

namespace {

constexpr float kLoadingPollSeconds = 0.1f;
constexpr float kSettleSeconds = 1;
constexpr float kJumpSeconds = 0.2f;
constexpr float kFarFromBottom = 200;
constexpr float kAtBottom = 2;
constexpr float kJumpButtonSeconds = 4;

}  // namespace

void SetChatHeight::Describe(Description<SetChatHeight>& type) {
  type.Field("scroll", &SetChatHeight::scroll)
      .Field("bottomButton", &SetChatHeight::bottomButton)
      .Field("newsBadge", &SetChatHeight::newsBadge)
      .Field("newsCount", &SetChatHeight::newsCount)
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
  // Set only after both waits, so an OnEnabled that comes before this starts another Settle.
  alreadySet = true;
  // A list that the player is holding isn't pulled away from them.
  if (!scroll->IsHeld()) scroll->SetVertical(0);
  bottomButton->SetActive(DistanceFromBottom() >= scroll->Viewport()->Size().y);
}

float SetChatHeight::DistanceFromBottom() const { return scroll->Range().y - scroll->Offset().y; }

void SetChatHeight::GotoBottom() {
  scrollMoveTweener.Kill();
  scrollMoveTweener = Tween::ScrollY(scroll, 0, kJumpSeconds).SetEase(Ease::Linear);
}

void SetChatHeight::OnValuUpdate() {
  if (DistanceFromBottom() <= kAtBottom) news = 0;
  ShowNews();
  // With no news, the button is off at 150 units from the end and on at 200. With one new message
  // it is on at 150 too.
  bottomButton->SetActive(news > 0 || DistanceFromBottom() >= kFarFromBottom);
  hiding.Kill();
  // Each call restarts the 4 seconds. Unread messages get no timer, because TurnOffButtons would
  // clear their count.
  if (news == 0 && bottomButton->IsActive())
    hiding = Tween::After(this, kJumpButtonSeconds, &SetChatHeight::TurnOffButtons);
}

void SetChatHeight::TurnOffButtons() {
  news = 0;
  bottomButton->SetActive(false);
}

void SetChatHeight::CountNews() {
  ++news;
  hiding.Kill();
  ShowNews();
  bottomButton->SetActive(true);
}

void SetChatHeight::ShowNews() {
  newsBadge->SetActive(news > 0);
  newsCount->SetPlain(Concat(news));
}
