/*
 * Plays the banner that announces a reached tier, and notes that it was announced. SetTextStatic
 * has to be called before the popup is enabled, because enabling takes the static text and tier
 * into the view. Open then starts the entrance, whose end calls Click; a tap can call it earlier.
 * Click plays the exit, closes the popup and hands the announced tier to
 * AchievementPopupController.
 */
#include "game/liveops/achievements/AchievementPopAnimation.h"

#include "engine/draw/Particles.h"
#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/localisation/ThemeChanger.h"

REGISTER(AchievementPopAnimation);

namespace {

constexpr float kBackdropAlpha = 0.7f;
constexpr float kBackdropSeconds = 0.15f;
constexpr float kBannerStartY = -180;
constexpr float kBannerRestY = 100;
constexpr float kBannerEndY = -200;
constexpr float kBannerRiseSeconds = 0.5f;
constexpr float kBannerStaySeconds = 1.9f;
constexpr float kBannerLeaveSeconds = 0.2f;
constexpr float kBannerHideDelay = 0.1f;
constexpr float kDecorationStagger = 0.075f;
// These two list the steps of a bounce: the scale, and a factor. The duration is this factor times `offsetTest`. For
// the decorations `offsetForHornTest` is added.
constexpr std::pair<float, float> kBannerBounce[] = {{1.03f, 0.25f}, {0.99f, 0.15f}, {1, 0.1f}};
constexpr std::pair<float, float> kDecorationBounce[] = {{1.2f, 0.15f}, {0.9f, 0.09f}, {1.1f, 0.05f}, {1, 0.03f}};

}  // namespace

void AchievementPopAnimation::Describe(Description<AchievementPopAnimation>& type) {
  using Self = AchievementPopAnimation;
  type.Base<GamePopup>()
      .Field("pop", &Self::pop)
      .Field("BlackBG", &Self::BlackBG)
      .Field("Header", &Self::Header)
      .Field("trophy", &Self::trophy)
      .Field("PanelObjectsForAnimation", &Self::PanelObjectsForAnimation)
      .Field("particle", &Self::particle)
      .Field("offsetTest", &Self::offsetTest)
      .Field("offsetForHornTest", &Self::offsetForHornTest)
      .Field("CustomEase", &Self::CustomEase)
      .Call("Click", &Self::Click)
      .Call("OpenAchicvementPopup", &Self::OpenAchicvementPopup);
}

void AchievementPopAnimation::SetTextStatic(std::string header, int claimNo) {
  headerstring = std::move(header);
  ClaimNo = claimNo;
}

void AchievementPopAnimation::SetText() {
  // With no header there is nothing to announce: the old text stays, and Click later stores
  // nothing.
  hasAvailable = !headerstring.empty();
  if (hasAvailable) Header->SetPlain(headerstring);
  // ClaimNo counts from 0, while the themes go by the number of claimed tiers, as in the list's
  // cabinet. Tier 0 therefore gets theme 1.
  trophy->SetTheme(ClaimNo + 1);
}

void AchievementPopAnimation::Test() {
  isTesting = true;
  Open();
}

void AchievementPopAnimation::Open() {
  // A call during the entrance, or after the dismissal, does nothing.
  if (entrance.IsRunning() || hasClicked) return;
  AudioManager::Play(UIAudioClipEnum::NewItems);
  Tween::Fade(BlackBG, kBackdropAlpha, kBackdropSeconds).From(0.f).SetUnscaled();
  particle->Object().SetActive(false);
  pop->Object().SetLocalScale(0.f);
  pop->SetAnchoredPosition({0, kBannerStartY});
  Tween::MoveAnchoredY(pop, kBannerRestY, kBannerRiseSeconds).SetEase(Ease::Linear).SetUnscaled();

  // With the default offsetTest of 0.9 the bounce takes 0.9 * (0.25 + 0.15 + 0.1) = 0.45 seconds.
  // The stay of 1.9 seconds follows, so Click comes after about 2.35.
  entrance = Tween::Sequence(this).SetUnscaled();
  for (const auto& [scale, share] : kBannerBounce) {
    entrance.Append(Tween::Scale(pop, scale, offsetTest * share).SetEase(CustomEase));
  }
  entrance.Call([this] { particle->Object().SetActive(true); }).Interval(kBannerStaySeconds).OnComplete([this] {
    Click();
  });
  PopDecorations();
}

void AchievementPopAnimation::PopDecorations() {
  float delay = 0;
  for (const Ref<GameObject>& decoration : PanelObjectsForAnimation) {
    decoration->SetLocalScale(0.f);
    // Each decoration waits 0.075 seconds longer than the one before, so the third one starts
    // after 0.15.
    const Tween steps = Tween::Sequence(decoration).SetUnscaled().Interval(delay);
    for (const auto& [scale, share] : kDecorationBounce) {
      steps.Append(Tween::Scale(decoration, scale, offsetForHornTest + offsetTest * share).SetEase(CustomEase));
    }
    delay += kDecorationStagger;
  }
}

void AchievementPopAnimation::Click() {
  // The timer, a tap and the close button can all lead here. The first call wins, so the tier is
  // stored once.
  if (std::exchange(hasClicked, true)) return;
  // Stops the rise and the bounce, which would otherwise work against the exit on the same
  // position and scale.
  entrance.Kill();
  Tween::KillAll(pop->Object());
  particle->Play(false);
  Tween::MoveAnchoredY(pop, kBannerEndY, kBannerLeaveSeconds).SetEase(Ease::Linear).SetUnscaled();
  Tween::Scale(pop, 0.f, kBannerLeaveSeconds).SetUnscaled();
  Tween::After(this, kBannerHideDelay, [this] { Close(); });
  AchievementPopupController* const controller = AchievementPopupController::instance;
  if (std::exchange(hasAvailable, false) && controller) {
    // Stores the text key in ClaimHeader, not the translated headerstring, because HasAlreadyAdded
    // searches by key.
    controller->AddAchievedString(controller->ClaimHeader, Concat(ClaimNo), isTesting);
  }
}

void AchievementPopAnimation::OpenAchicvementPopup() {
  // Has to be worked out before Click, which sets hasClicked.
  const bool opensList =
      !hasClicked && AchievementPopupController::instance && AchievementPopupController::IsUnlocked();
  Click();
  if (opensList) AchievementPopupController::instance->InitialPanelOpenCall({});
}
