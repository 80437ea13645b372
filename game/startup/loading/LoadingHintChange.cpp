#include "game/startup/loading/LoadingHintChange.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

REGISTER(LoadingHintChange);

namespace {

// Text keys.
constexpr const char* kMessages[] = {
    "Welcome! MATCH candies to start the ultimate MAKEOVER journey!",
    "Ready to make magic happen? MATCH and MAKEOVER like never before!",
    "It's MAKEOVER time! MATCH your way to a brand new look!",
    "Join the artists, MATCH candies, and reveal stunning transformations!",
    "Get ready to MATCH and help create a MAKEOVER masterpiece!",
    "Your next MAKEOVER is just a MATCH away!",
    "Get ready to MATCH, style, and MAKEOVER magic awaits!",
    "Every MATCH unlocks a new chapter of beauty!",
    "Keep MATCHING, your next MAKEOVER reveal is just a swipe away!",
    "MATCH candies, unlock stunning new looks, and reveal transformations!",
    "Every MATCH brings you closer to a beautiful transformation!",
    "Master the art of MATCHING and reveal amazing MAKEOVERS!",
    "Each move counts! MATCH candies and watch the MAKEOVER unfold!",
    "The next style upgrade isonly a MATCH away!",
    "Unlock the next MAKEOVER by MATCHing your way through!",
    "Keep MATCHING and help bring new looks to life!",
    "Transform lives, one MATCH at a time!",
    "MATCH candies, unlock styles, and help reveal true beauty!",
    "Step into the MAKEOVER magic, every MATCH unlocks a new look!",
    "The artists are ready, MATCH to bring their vision to life!",
    "The artists need your help! MATCH your way to a masterpiece!",
    "Ready for the next reveal? Just keep MATCHING!",
};
constexpr int kGreetingCount = 9;
constexpr float kShrunkScale = 0.8f;
constexpr float kScaleSeconds = 0.12f;

}  // namespace

void LoadingHintChange::Describe(Description<LoadingHintChange>& type) {
  type.Field("m_loadingText", &LoadingHintChange::m_loadingText)
      .Field("m_changeMessageButton", &LoadingHintChange::m_changeMessageButton)
      .Call("OnChangeHint", &LoadingHintChange::OnChangeHint);
}

void LoadingHintChange::OnCreated() { m_changeMessageButton->OnClick.Add(this, &LoadingHintChange::OnChangeHint); }

void LoadingHintChange::OnChangeHint() {
  m_changeMessageButton->SetInteractable(false);
  Tween::Scale(m_loadingText, kShrunkScale, kScaleSeconds)
      .SetUnscaled()
      .OnComplete(this, &LoadingHintChange::ShowNextMessage);
}

void LoadingHintChange::ShowNextMessage() {
  const int count = std::exchange(IsFirstScene, true) ? int(std::size(kMessages)) : kGreetingCount;
  int number = m_previousNumber;
  while (number == m_previousNumber) number = Random::Range(0, count);
  m_previousNumber = number;
  m_loadingText->SetTerm(kMessages[number]);
  Tween::Scale(m_loadingText, 1, kScaleSeconds).SetUnscaled().OnComplete(this, [this] {
    if (Object().IsActiveInTree()) m_changeMessageButton->SetInteractable(true);
  });
}
