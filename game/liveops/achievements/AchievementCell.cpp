/*
 * Fills one row of the achievements list and carries out the claim of its prize. SetCell reads the
 * player's record and puts the row into one of three states, and ButtonClick acts on that state. A
 * claim is stored first, then a star flies to the trophy, and after its landing the row goes on to
 * its next tier. TrophyCount connects these parts: it is the index of the last claimed tier, -1 if
 * there is none, and keeps its value until SetReward runs again.
 */
#include "game/liveops/achievements/AchievementCell.h"

#include <algorithm>

#include "engine/draw/Particles.h"
#include "engine/json/Format.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/achievements/AchievementPopup.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementSystemHandler.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/localisation/ThemeChanger.h"

REGISTER(AchievementCell);

namespace {

// The labels of the row's button, as text keys in the order of AchivementState.
constexpr const char* kRowButtonTerms[] = {"Go", "Claim", "Claimed"};

constexpr float kNextScreenDelay = 0.15f;
constexpr float kStarDelay = 0.2f;
constexpr float kStarGrowth = 1.2f;
constexpr float kStarScaleSeconds = 0.3f;
constexpr float kStarJumpSeconds = 0.5f;
constexpr float kNextTierDelay = 0.4f;
constexpr float kRowFadeSeconds = 0.3f;
// The steps in which the trophy bounces: the scale and the seconds.
constexpr std::pair<float, float> kTrophyBump[] = {{1.1f, 0.12f}, {0.9f, 0.1f}, {1, 0.05f}};

void PlayAnew(Particles& particles) {
  // Switching on an object that is already active would change nothing, so it is switched off
  // first to make the effect start again.
  particles.Object().SetActive(false);
  particles.Object().SetActive(true);
}

}  // namespace

void AchievementCell::Describe(Description<AchievementCell>& type) {
  using Self = AchievementCell;
  type.Field("Trophy", &Self::Trophy)
      .Field("HeaderText", &Self::HeaderText)
      .Field("DescriptionText", &Self::DescriptionText)
      .Field("ProgressText", &Self::ProgressText)
      .Field("RewardAmountText", &Self::RewardAmountText)
      .Field("BtnText", &Self::BtnText)
      .Field("Progress", &Self::Progress)
      .Field("_rewardImage", &Self::_rewardImage)
      .Field("ClaimBtn", &Self::ClaimBtn)
      .Field("ClaimAnimator", &Self::ClaimAnimator)
      .Field("ClaimBtnThemeChangerAr", &Self::ClaimBtnThemeChangerAr)
      .Field("TrophyParticle", &Self::TrophyParticle)
      .Field("ClaimBtnParticle", &Self::ClaimBtnParticle)
      .Field("canvasGroup", &Self::canvasGroup)
      .Field("StarObject", &Self::StarObject)
      .Field("JumpPos", &Self::JumpPos)
      .Field("jumpoffset", &Self::jumpoffset)
      .Call("ButtonClick", &Self::ButtonClick);
}

// The row has to be placed below an AchievementPopup in the object tree, since the result is used
// without a test.
AchievementPopup& AchievementCell::Popup() const { return *Object().GetAbove<AchievementPopup>(); }

void AchievementCell::SetCell(AchievementType achievement) {
  CellData = AchievementPopupController::instance->GetAchievemtCellData(achievement);
  Object().SetName(EnumName(achievement));
  HeaderText->SetTerm(CellData.header);
  HideParticles();
  SetReward();
}

void AchievementCell::SetReward() {
  AchievementPopupController& controller = *AchievementPopupController::instance;
  const AchivementProgressData& record = *controller.RecordOf(CellData.type);
  // The number of tiers claimed without a gap is also the index of the next one. With 2 of 5
  // claimed, next is 2, the third tier is shown and TrophyCount is 1.
  const int next = record.ClaimedInARow();
  const bool isFinished = next >= CellData.TierCount();
  // Once all 5 tiers are claimed, next is 5 and the row keeps showing the last tier, index 4. The
  // achievement needs at least one tier, or the index would be -1.
  const AchievementTargetData& tier = CellData.achievementTargetDatas[std::min(next, CellData.TierCount() - 1)];
  TrophyCount = next - 1;

  DescriptionText->SetPlain(controller.GetDescription(CellData.type, tier.targetAmount));
  // A finished row shows its target as the progress, so the bar is full whatever the record holds.
  SetProgress(isFinished ? tier.targetAmount : record.CurrentProgress, tier.targetAmount);
  SetTrophy(next, false);
  SetRewardAmount(tier.rewardData);
  if (!record.IsReachedAndUnclaimed(CellData, next)) {
    return SetClaimBtn(isFinished ? AchivementState::Claimed : AchivementState::Go);
  }
  SetClaimBtn(AchivementState::Claim);
  controller.AddClaimNotificanString(CellData.header, next);
}

void AchievementCell::SetProgress(int count, int target) {
  // Progress beyond the target is cut: 130 of 100 is shown as 100 of 100. A target of 0 gives a
  // full bar instead of a division by zero.
  const int shown = std::min(count, target);
  Progress->SetFill(target > 0 ? float(shown) / float(target) : 1);
  ProgressText->SetPlain(
      Concat(KovrinExtensionsMethods::ToFormat(shown), " / ", KovrinExtensionsMethods::ToFormat(target)));
}

void AchievementCell::SetTrophy(int index, bool particleActivate) {
  Trophy->SetTheme(index);
  // SetReward passes false, as it only redraws the row. The burst belongs to a fresh claim.
  if (particleActivate && index > 0) PlayAnew(*TrophyParticle);
}

void AchievementCell::SetRewardAmount(const ItemAmountPair& reward) {
  _rewardImage->SetSprite(AchievementPopupController::instance->rewardSpriteDataSO->GetItemImage(reward.itemType));
  RewardAmountText->SetPlain(reward.AmountDisplayString());
}

void AchievementCell::SetClaimBtn(AchivementState newState) {
  state = newState;
  // The state is used as an index here and for the themes below, so the labels and themes must
  // keep the order of the enum.
  BtnText->SetTerm(kRowButtonTerms[int(state)]);
  ClaimBtn->SetInteractable(state != AchivementState::Claimed);
  for (const Ref<ThemeChanger>& part : ClaimBtnThemeChangerAr) part->SetTheme(int(state));
  if (!HasAnyClaimAvailable()) ClaimAnimator->Stop();
  ClaimAnimator->SetEnabled(HasAnyClaimAvailable());
  if (!HasAnyClaimAvailable()) return;
  ClaimAnimator->Play("breathe");
  // The popup counts the rows that offer a claim. SetLastIndex uses this count to place a row
  // after its claim.
  ++Popup().LastClaimBtnIndex;
}

void AchievementCell::HideParticles() {
  TrophyParticle->Object().SetActive(false);
  ClaimBtnParticle->Object().SetActive(false);
}

void AchievementCell::ButtonClick() {
  // While the popup closes, a press must start neither a claim nor a second closing.
  if (Popup().IsClosing()) return;
  if (state == AchivementState::Claim) return Claim();
  if (state != AchivementState::Go) return;
  const Ref<AchievementSystemHandler> handler = AchievementSystemHandler::Instance;
  handler->CloseAchievementPopup();
  // The timer belongs to the handler and not to this row, so it doesn't depend on the row after
  // the popup has been closed.
  Tween::After(handler, kNextScreenDelay, &AchievementSystemHandler::OpenLevelPanel);
}

void AchievementCell::Claim() {
  // Store the claim in the same frame as the payment below. Both reach the disk in one write, so neither is lost alone.
  if (!AchievementPopupController::instance->StoreClaim(CellData.type)) return;
  // TrophyCount still has its value from before the claim. If it is 1, the tier being claimed has
  // index 2.
  const std::vector rewards{CellData.achievementTargetDatas[TrophyCount + 1].rewardData};
  // Makes the button inactive at once, so that the prize can't be claimed again while the star
  // flies.
  SetClaimBtn(AchivementState::Claimed);
  PlayAnew(*ClaimBtnParticle);
  GameEventsDataCollect::AddEventRewardData(RewardsDataCollect::EventNameAchievements, rewards,
                                            Concat("Achievements- :type_", EnumName(CellData.type), "_TrophyID_",
                                                   TrophyCount, "_date", GameUtilities::GetDataEntryDateString(), " "));
  SidePanelPopUp::MoveItemInScreen(rewards, {this, &AchievementCell::StarMoveAnimation});
  AchievementPopupController::instance->SetNotificantion();
}

void AchievementCell::StarMoveAnimation() {
  // The row takes no touches until SetNextTask has loaded the next tier.
  canvasGroup->SetTakesTouches(false);
  // The flight uses a copy, so StarObject stays in its place as the pattern for later claims.
  GameObject& star = StarObject->Copy(&Object());
  star.SetActive(true);
  star.SetPosition(ClaimBtn->Object().Position());
  const Tween flight =
      Tween::Sequence(this)
          .SetUnscaled()
          .Interval(kStarDelay)
          .Call([] { AudioManager::Play(UIAudioClipEnum::BoosterMoveStart); })
          .Append(Tween::Scale(star, star.LocalScale() * kStarGrowth, kStarScaleSeconds))
          .Append(Tween::JumpLocal(star, Object().ToLocal(JumpPos->Position()), -jumpoffset, 1, kStarJumpSeconds));
  // The bounces follow the landing and take 0.12, 0.1 and 0.05 s. The whole sequence thus lasts
  // 0.2 + 0.3 + 0.5 + 0.27 = 1.27 s, in unscaled time.
  for (const auto& [scale, seconds] : kTrophyBump) flight.Append(Tween::Scale(Trophy, scale, seconds));
  // The captured reference means the copied object itself, not the local name, so it can be used
  // after this method has returned.
  flight.OnComplete([this, &star] {
    Tween::Scale(star, 0.f, kStarScaleSeconds).SetUnscaled().OnComplete([&star] { star.Destroy(); });
    AudioManager::Play(UIAudioClipEnum::BoosterHit);
    // The theme is the number of claimed tiers. If TrophyCount was 1 before the claim, three tiers
    // are claimed now, and SetReward will later pass the same 3.
    SetTrophy(TrophyCount + 2, true);
    Popup().FillCabinet();
    Tween::After(this, kNextTierDelay, &AchievementCell::SetNextTask);
  });
}

void AchievementCell::SetNextTask() {
  Tween::Sequence(this)
      .SetUnscaled()
      .Append(Tween::Fade(canvasGroup, 0, kRowFadeSeconds).SetEase(Ease::Linear))
      .Append(Tween::Fade(canvasGroup, 1, kRowFadeSeconds).SetEase(Ease::Linear))
      .OnComplete([this] {
        canvasGroup->SetTakesTouches(true);
        // Must come before SetLastIndex: if the next tier can be claimed too, SetCell raises the
        // popup's count, which decides the row's new place.
        SetCell(CellData.type);
        SetLastIndex();
      });
}

void AchievementCell::SetLastIndex() {
  AchievementPopup& popup = Popup();
  // The old value is used and the counter drops afterwards: with 3 the row moves to place 3 and 2
  // remains. A negative count gives place 0.
  Object().SetSibling(std::max(popup.LastClaimBtnIndex--, 0));
  // Comes after the move, so that the popup scrolls with the rows in their new order.
  popup.SetScroll();
}
