#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/wheel/SpinWheelControllerScript.h"
#include "game/liveops/wheel/SpinnerEventHandler.h"
#include "game/liveops/wheel/SpinnerJacpotUserHandler.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SpinnerEventHandler);

void SpinnerEventHandler::Describe(Description<SpinnerEventHandler>& type) {
  using Self = SpinnerEventHandler;
  type.Inject(&Self::m_popupManager)
      .Inject(&Self::FirebaseData)
      .Field("wheels", &Self::wheels)
      .Field("luckySpinnerPanel", &Self::luckySpinnerPanel)
      .Field("premiumSpinnerPanel", &Self::premiumSpinnerPanel)
      .Field("premiumSpineBtn", &Self::premiumSpineBtn)
      .Field("CoinspinnerPanel", &Self::CoinspinnerPanel)
      .Field("boosterSpinnerPanel", &Self::boosterSpinnerPanel)
      .Field("WatchAdBtn", &Self::WatchAdBtn)
      .Field("luckySpinBtn", &Self::luckySpinBtn)
      .Field("timerObj", &Self::timerObj)
      .Field("jackpotNote", &Self::jackpotNote)
      .Field("_hintHandAnimation", &Self::_hintHandAnimation)
      .Field("_hintHandAnimation2", &Self::_hintHandAnimation2)
      .Field("ButtonSpine", &Self::ButtonSpine)
      .Field("itemAmt", &Self::itemAmt)
      .Field("spinnerImages", &Self::spinnerImages)
      .Field("timerText", &Self::timerText)
      .Field("m_jackpotText", &Self::m_jackpotText)
      .Field("m_winnerJackpotText", &Self::m_winnerJackpotText)
      .Field("m_winnerJackpotImage", &Self::m_winnerJackpotImage)
      .Field("XPosForTextObj", &Self::XPosForTextObj)
      .Field("m_headerText", &Self::m_headerText)
      .Field("m_sideBtnText", &Self::m_sideBtnText)
      .Field("m_jackpotImage", &Self::m_jackpotImage)
      .Field("m_headerImage", &Self::m_headerImage)
      .Field("m_wheelImage", &Self::m_wheelImage)
      .Field("m_mainBGImage", &Self::m_mainBGImage)
      .Field("m_innerBGImage", &Self::m_innerBGImage)
      .Field("standImage", &Self::standImage)
      .Field("firstCrest", &Self::firstCrest)
      .Field("turner", &Self::turner)
      .Field("m_spinnerJacpotUserHandler", &Self::m_spinnerJacpotUserHandler)
      .Field("animationScript", &Self::animationScript)
      .Field("animationType", &Self::animationType)
      .Call("SpinnerSwitch_Premium", &Self::SpinnerSwitch_Premium)
      .Call("SpinnerSwitch_Diamond", &Self::SpinnerSwitch_Diamond)
      .Call("SpinnerSwitch_Booster", &Self::SpinnerSwitch_Booster)
      .Call("LuckySpinTheWheel", &Self::LuckySpinTheWheel)
      .Call("WatchAds", &Self::WatchAds)
      .Call("InfoPanelOpen", &Self::InfoPanelOpen)
      .Call("_Cheat_RemoveSpinnerTime", &Self::_Cheat_RemoveSpinnerTime);
}

void SpinnerEventHandler::ChangeSpinner(SpinnerType spinnerType) {
  using enum SpinnerType;
  if (spinnerType != None) currentSpinnerType = spinnerType;
  const SpinnerType kind = currentSpinnerType;
  luckySpinnerPanel->SetActive(kind == Lucky || kind == WatchAd);
  luckySpinBtn->SetActive(kind == Lucky);
  WatchAdBtn->SetActive(kind == WatchAd);
  premiumSpinnerPanel->SetActive(kind == Premium);
  CoinspinnerPanel->SetActive(kind == Diamond);
  boosterSpinnerPanel->SetActive(kind == Booster);
  timerObj->SetActive(kind != Lucky && IsTimerRunning());
  m_spinnerJacpotUserHandler->SetWonData(kind);
  const int tab = kind == Diamond ? 1 : kind == Booster ? 2 : 0;
  ChangeSelection(tab);
  ChangeHeaderTextPosition(tab);

  const JackpotSpinerRewardsSO& wheel = RewardData();
  m_wheelImage->SetSprite(wheel.wheelImage);
  m_headerImage->SetSprite(wheel.headerBG);
  m_mainBGImage->SetSprite(wheel.mainBG);
  m_innerBGImage->SetSprite(wheel.mainInnerBG);
  standImage->SetSprite(wheel.stand);
  m_headerText->SetTerm(wheel.spinnerName);
  m_headerText->SetOutlineColor(wheel.textHeader);
  jackpotNote->SetActive(!wheel.PaysJackpot());
  if (tab == 0) {
    m_sideBtnText->SetTerm(wheel.tabName);
    firstCrest->SetSprite(wheel.crest);
  }
  ShowSlots(wheel);
}

// While a wheel turns, switches off all controls of the window and dims the tabs that are not open. Afterwards,
// switches them on again.
void SpinnerEventHandler::ShowTurning(bool isTurning) {
  constexpr float kRestingTabAlpha = 0.55f;
  for (const Ref<GameObject>& tab : ButtonSpine) {
    const bool isOpen = tab->Find("chosen")->IsActiveInTree();
    tab->GetOrAdd<Group>().SetAlpha(isTurning && !isOpen ? kRestingTabAlpha : 1);
  }
  for (const Ref<Control>& control : std::exchange(disabledControls, {})) {
    if (control) control->SetInteractable(true);
  }
  if (!isTurning) return;
  for (Control* const control : Object().GetBelow<Control>(true)) {
    if (!control->IsInteractable()) continue;
    control->SetInteractable(false);
    disabledControls.push_back(control);
  }
}

void SpinnerEventHandler::ChangeSelection(int Index) {
  for (int tab = 0; tab < int(ButtonSpine.size()); ++tab) {
    ButtonSpine[tab]->Find("chosen")->SetActive(tab == Index);
    ButtonSpine[tab]->Find("crest")->Get<Animator>()->SetEnabled(tab == Index);
  }
}

void SpinnerEventHandler::ChangeHeaderTextPosition(int Index) {
  GameObject& title = m_headerText->Object();
  title.SetLocalPosition({XPosForTextObj[Index], title.LocalPosition().y, 0});
}

void SpinnerEventHandler::ShowSlots(const JackpotSpinerRewardsSO& wheel) {
  const auto pictures = RewardableItemCollection::Standard();
  const auto show = [&](int slot, Text& amount, Image& picture) {
    amount.SetText(wheel.GetReward(slot).AmountDisplayString());
    picture.SetSprite(pictures->GetItemImage(wheel.GetReward(slot).itemType));
  };
  show(JackpotID, *m_jackpotText, *m_jackpotImage);
  show(JackpotID, *m_winnerJackpotText, *m_winnerJackpotImage);
  for (int field = 0; field < int(itemAmt.size()); ++field) show(field + 1, *itemAmt[field], *spinnerImages[field]);
}

void SpinnerEventHandler::SetTimerText(const TimeParts& fulltime) {
  timerText->SetText(DurationText::Left(fulltime.Span()));
}

Routine SpinnerEventHandler::StartPremiumBtnAnimation(Ref<GameObject> btn) {
  constexpr float kWaitSeconds = 1;
  constexpr float kGrowSeconds = 1;
  if (currentSpinnerType != SpinnerType::Premium) co_return;
  btn->SetLocalScale(0);
  co_await UnscaledSeconds(kWaitSeconds);
  co_await Tween::Scale(btn, 1, kGrowSeconds).SetEase(animationType).SetUnscaled();
}
