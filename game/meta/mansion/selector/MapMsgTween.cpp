/*
 * Animates one message in two steps. InitMessage sets the text, places the widget and shrinks it
 * to nothing; ShowMessage then grows, moves and fades it. InitMessage has to come before each
 * ShowMessage, because the previous run has left the alpha at 0.
 */
#include "game/meta/mansion/selector/MapMsgTween.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "game/meta/mansion/selector/RayProvider.h"

REGISTER(MapMsgTween);

void MapMsgTween::Describe(Description<MapMsgTween>& type) {
  type.Field("canvasGroup", &MapMsgTween::canvasGroup)
      .Field("TargetOBJ", &MapMsgTween::TargetOBJ)
      .Field("text", &MapMsgTween::text)
      .Field("MsgMoveSpeed", &MapMsgTween::MsgMoveSpeed)
      .Field("FadeSpeed", &MapMsgTween::FadeSpeed);
}

void MapMsgTween::OnCreated() {
  // The first instance keeps this place; a later one doesn't take it over while it is set.
  if (!Instance) Instance = this;
}

void MapMsgTween::InitMessage(std::string_view Msg, Vec2 Pos) {
  // Has to come before the new values are set, or a sequence that is still running would go on
  // moving and fading the new message.
  Tween::CompleteAll(this);
  text->SetTerm(Msg);
  canvasGroup->SetAlpha(1);
  canvasGroup->Object().SetActive(true);
  TargetOBJ->SetLocalScale(0);
  constexpr float kRim = 24;
  // The box is measured from the text, so the new text must already be set.
  RayProvider::PutAt(*TargetOBJ, Pos, Box::Around({}, text->PreferredSize()).Grown(kRim));
}

void MapMsgTween::ShowMessage(Callback<> completeCall) {
  constexpr float kGrowSeconds = 0.2f;
  constexpr float kTop = 200;
  Tween::Scale(TargetOBJ, 1, kGrowSeconds);
  // The move and the fade run side by side, so completeCall waits for the longer one: 3 seconds
  // with the default durations.
  Tween::Sequence(this)
      .Append(Tween::MoveLocalY(TargetOBJ, kTop, MsgMoveSpeed).SetEase(Ease::Linear))
      .Join(Tween::Fade(canvasGroup, 0, FadeSpeed))
      .OnComplete(std::move(completeCall));
}
