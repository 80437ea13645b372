/*
 * Opens a wooden chest or a skinned gift box, lets the reward icons jump out of it and fades the
 * box away. ShowChest passes the rewards and the action to Begin, picks the skeleton that fits the
 * colour and starts OpenChest as a routine. Landed icons bring up the text below them through
 * OnViewLanded. HideCanvas ends the screen: it clears the stage, runs the action and closes.
 */
#include "game/hud/rewards/screens/RibbonRewardChestScreen.h"

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(RibbonRewardChestScreen);

namespace {

constexpr float kOpening = 0.3f;
constexpr float kJumpSeconds = 1;
constexpr float kBeforeAction = 1.5f;
constexpr float kAfterChestAction = 0.5f;

// Returns the skin of a gift box, or an empty text for the wooden chest.
std::string_view SkinOf(ChestBoxColor color) {
  switch (color) {
    case ChestBoxColor::RGB_Red: return "Box3";
    case ChestBoxColor::RGB_Blue: return "Box2";
    case ChestBoxColor::RGB_Green: return "Box1";
    default: return {};
  }
}

}  // namespace

void RibbonRewardChestScreen::Describe(Description<RibbonRewardChestScreen>& type) {
  using Self = RibbonRewardChestScreen;
  type.Base<RewardScreen>()
      .Field("m_skeletonGraphicRedChestBox", &Self::m_skeletonGraphicRedChestBox)
      .Field("m_skeletonGraphicRGBBox", &Self::m_skeletonGraphicRGBBox)
      .Field("m_tapToClaim", &Self::m_tapToClaim)
      .Field("BoxOpenParticles", &Self::BoxOpenParticles);
}

void RibbonRewardChestScreen::ShowChest(const Pairs& pairs, Callback<> action, std::string_view title,
                                        ChestBoxColor color) {
  // Without rewards the screen is closing already, so no box may be shown and no sound played.
  if (!Begin(pairs, std::move(action), title)) return;
  const bool isChest = color == ChestBoxColor::RedWood;
  const std::string_view skin = SkinOf(color);
  m_skeletonGraphicRedChestBox->Object().SetActive(isChest);
  m_skeletonGraphicRGBBox->Object().SetActive(!skin.empty());
  if (!skin.empty()) m_skeletonGraphicRGBBox->SetSkin(skin);

  const Ref<SkeletonView> chest = isChest ? m_skeletonGraphicRedChestBox : m_skeletonGraphicRGBBox;
  chest->Play(0, isChest ? "Chest_Open" : "BoxOpen");
  // For a coloured gift box, the caller has already played a sound.
  if (isChest) AudioManager::Play(UIAudioClipEnum::ChestBoxOpen);
  Run(OpenChest(chest));
}

Routine RibbonRewardChestScreen::OpenChest(Ref<SkeletonView> chest) {
  BoxOpenParticles->SetActive(true);
  // The icons come 0.3 seconds after the opening animation has started, so that the box isn't
  // still shut when they jump.
  co_await Seconds(kOpening);
  if (ribbonGlow) ribbonGlow->SetActive(false);
  for (size_t i = 0; i < m_chestItemContainer.size(); ++i) {
    CreateView(i).Object().SetPosition(m_skeletonGraphicRedChestBox->Object().Position());
    JumpToSlot(i, kJumpSeconds);
  }
  // The fade lasts as long as the jumps, but InQuart delays it: halfway through, only 0.5^4, about
  // 6 percent, of it is done. The routine doesn't wait for its end.
  Tween::Fade(chest, 0, kJumpSeconds).SetEase(Ease::InQuart).SetUnscaled();
}

void RibbonRewardChestScreen::SetNote(std::string_view text) { m_tapToClaim->SetText(text); }

void RibbonRewardChestScreen::OnViewLanded() { m_tapToClaim->Object().SetActive(true); }

Routine RibbonRewardChestScreen::HideCanvas() {
  m_tapToClaim->Object().SetActive(false);
  ClearStage();
  // A touch cuts this wait short. The action then runs while the screen is still open, and Close
  // follows half a second later.
  co_await WaitUnlessTapped(kBeforeAction);
  RunAction();
  co_await Seconds(kAfterChestAction);
  Close();
}
