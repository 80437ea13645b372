/*
 * Slides a bar towards the latest progress value and shows that value as a percentage at once. The
 * optional `progressTween` is the whole state of the movement: OnUpdate advances it, and new
 * progress replaces it. A request to hide is stored in the slide and carried out by EndSlide.
 */
#include "game/meta/makeover/interactions/SpineProgressBar.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Ease.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"

REGISTER(SpineProgressBar);

namespace {

constexpr float kSlideSeconds = 0.5f;
constexpr Vec2 kFillPosition{-5, 0};
constexpr Margins kFillMargins{0.5f, 0, 0.5f, 0};

}  // namespace

void SpineProgressBar::Describe(Description<SpineProgressBar>& type) {
  type.Field("ProgressBar", &SpineProgressBar::ProgressBar)
      .Field("fillRect", &SpineProgressBar::fillRect)
      .Field("myText", &SpineProgressBar::myText);
}

void SpineProgressBar::OnEnabled() {
  GameDelegates::onInteractabeTaskDragEnd.AddWhileEnabled(this, &SpineProgressBar::OnDragEnd);
}

void SpineProgressBar::ShowProgressBar() {
  // This also discards a pending hide, which would otherwise switch off the bar that is now being
  // shown again.
  progressTween.reset();
  Object().SetActive(true);
  ProgressBar->SetValue(0);
  Layout::SettleNow(Object());
}

void SpineProgressBar::IncreaseProgress(float fraction) {
  // End the old slide before setting the label, because a pending hide resets the label to 0.
  EndSlide();
  myText->SetText(Terms::Get("{0}%", {FormatLocal("{0:F1}", fraction * 100)}));
  if (IsRunning()) progressTween = Slide{ProgressBar->Value(), fraction};
}

void SpineProgressBar::HideProgressBar() {
  // With no slide, or without updates to finish it, nothing would carry out a delayed hide, so
  // reset now.
  if (!progressTween || !IsRunning()) return Reset();
  progressTween->thenHide = true;
}

void SpineProgressBar::OnUpdate() {
  if (!progressTween) return;
  Slide& slide = *progressTween;
  slide.elapsed += Clock::Delta();
  // For a slide from 0.2 to 0.6, after 0.25 seconds half the time is over, OutQuad turns 0.5 into
  // 0.75, and the bar stands at 0.5.
  ProgressBar->SetValue(Lerp(slide.from, slide.to, Eased(Ease::OutQuad, Clamp01(slide.elapsed / kSlideSeconds))));
  if (slide.elapsed >= kSlideSeconds) EndSlide();
}

void SpineProgressBar::OnDragEnd() {
  EndSlide();
  if (!fillRect) return;
  fillRect->SetMargins(kFillMargins);
  fillRect->SetAnchoredPosition(kFillPosition);
}

void SpineProgressBar::EndSlide() {
  const std::optional<Slide> ended = std::exchange(progressTween, std::nullopt);
  if (ended && ended->thenHide) Reset();
}

void SpineProgressBar::Reset() {
  myText->SetText(Terms::Get("{0}%", {0}));
  progressTween.reset();
  ProgressBar->SetValue(0);
  Object().SetActive(false);
}
