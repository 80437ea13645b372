#include "game/services/monetisation/shows/CommonSummaryAnimationView.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/services/monetisation/shows/BundlePackItems.h"
#include "game/services/monetisation/vip/VIPOfferData.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/widgets/ImageFadeInAnimation.h"
#include "game/shell/widgets/ObjectsPopInUIAnimation.h"

REGISTER(CommonSummaryAnimationView);

void CommonSummaryAnimationView::Describe(Description<CommonSummaryAnimationView>& type) {
  using Self = CommonSummaryAnimationView;
  type.Field("template", &Self::sample)
      .Field("messageText", &Self::messageText)
      .Field("panelParentRect", &Self::panelParentRect)
      .Field("continueButton", &Self::continueButton)
      .Field("bgImage", &Self::bgImage)
      .Field("objectsPopInAnimation", &Self::objectsPopInAnimation)
      .Field("imageFadeInAnimation", &Self::imageFadeInAnimation)
      .Field("topParent", &Self::topParent)
      .Field("bottomParent", &Self::bottomParent)
      .Call("OnTapToContinueButtonClick", &Self::OnTapToContinueButtonClick)
      .Call("OnTestAnimation", &Self::OnTestAnimation);
}

void CommonSummaryAnimationView::OnShowRewardCollectionSummary(std::string_view msg,
                                                               const std::vector<ItemAmountPair>& rewards,
                                                               Callback<> whenOver) {
  actionToCallOnAnimationOver = std::move(whenOver);
  messageText->SetPlain(msg);
  while (generatedViews.size() < rewards.size()) {
    generatedViews.emplace_back(sample->Copy(sample->Parent()).Get<BundlePackItems>());
  }
  panelParentRect->Object().SetActive(true);
  bgImage->Object().SetActive(true);
  BundlePackItems::Fill(generatedViews, rewards);

  continueButton->SetInteractable(false);
  animationList = {topParent};
  for (const Ref<BundlePackItems>& view : generatedViews) animationList.emplace_back(view->Object().Get<Rect>());
  animationList.push_back(bottomParent);
  objectsPopInAnimation->OnResetOnlyPopInAnimation(animationList);
  const auto popIn = [this] {
    objectsPopInAnimation->OnPlayOnlyPopInAnimation(animationList,
                                                    {this, [this] { continueButton->SetInteractable(true); }});
  };
  imageFadeInAnimation->OnPlayImageFadeAnimation(*bgImage, 0, kDimming, -1, {this, popIn});
}

void CommonSummaryAnimationView::OnTapToContinueButtonClick() {
  bgImage->Object().SetActive(false);
  panelParentRect->Object().SetActive(false);
  std::exchange(actionToCallOnAnimationOver, {})();
}

void CommonSummaryAnimationView::OnTestAnimation() {
  const VIPOfferData* const pass = VIPOfferManager::Instance->VipOfferData;
  if (!pass) return DebugClass::DebugErrorMessage("No VIP pass is running");
  OnShowRewardCollectionSummary("VIP Pass Daily Rewards !", pass->_dailyRewards(), {});
}
