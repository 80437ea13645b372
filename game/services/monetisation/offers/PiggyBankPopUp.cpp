/*
 * Shows how full the piggy bank is and offers its coins for sale from the checkpoint on. OnStart
 * fills in the window once from the stored coins. Below the checkpoint it also removes the store
 * buttons, so that a tap brings up a message instead of a purchase. The result of a purchase
 * arrives in IAPSuccess or IAPFailure. A second window explains the rules with the bank's own
 * numbers.
 */
#include "game/services/monetisation/offers/PiggyBankPopUp.h"

#include "engine/audio/Audio.h"
#include "engine/device/StoreButton.h"
#include "engine/draw/Sprite.h"
#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/monetisation/offers/PiggyBank.h"
#include "game/services/monetisation/purchases/IAP_PurchaseCallbacks.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(PiggyBankPopUp);

void PiggyBankPopUp::Describe(Description<PiggyBankPopUp>& type) {
  using Self = PiggyBankPopUp;
  type.Base<GamePopup>()
      .Field("m_breakButton", &Self::m_breakButton)
      .Field("m_amountTxt", &Self::m_amountTxt)
      .Field("m_fullObj", &Self::m_fullObj)
      .Field("btn_images", &Self::btn_images)
      .Field("btn_image", &Self::btn_image)
      .Field("slider", &Self::slider)
      .Field("pigPictures", &Self::pigPictures)
      .Field("pig", &Self::pig)
      .Call("BreakButtonClicked", &Self::BreakButtonClicked)
      .Call("HintButtonClicked", &Self::HintButtonClicked)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked)
      .Call("IAPSuccess", &Self::IAPSuccess)
      .Call("IAPFailure", &Self::IAPFailure);
}

void PiggyBankPopUp::OnStart() {
  // Close the window if the bank was emptied on another device. Otherwise the player could buy the same coins again.
  GameDelegates::OnDataSync.Add(this, [this, shown = PiggyBank().GetCurrentGoldPot()] {
    // `shown` is the pot at the time of opening, so only a drop below it closes the window. A sync
    // that adds coins leaves it open.
    if (!IsClosing() && PiggyBank().GetCurrentGoldPot() < shown) Close();
  });
  const PiggyBank bank;
  const int pot = bank.GetCurrentGoldPot();
  const auto show = [](Text& label, int amount) { label.SetPlain(FormatLocal("{0:n0}", amount)); };
  show(*m_amountTxt, pot);
  show(*Object().Find("from")->Get<Text>(), bank.GetCheckPoint());
  show(*Object().Find("most")->Get<Text>(), bank.GetMaxLimit());
  // Without the casts this would be an integer division: 2500 of 5000 would give 0 instead of 0.5.
  slider->SetFill(float(pot) / float(bank.GetMaxLimit()));
  m_fullObj->SetActive(bank.IsCurrentPotFull());
  if (bank.IsCurrentPotFull()) {
    Audio::Play("reward/pig-full");
    Object().Find("note")->Get<Text>()->SetTerm("shop.piggy.full");
  }
  // Rounds down, so the last picture is kept for a full bank. With five pictures and a limit of
  // 5000, a pot of 4999 gives 4999 * 4 / 5000 = 3, and 5000 gives 4. The list must not be empty.
  pig->SetSprite(pigPictures.at(size_t(pot) * (pigPictures.size() - 1) / size_t(bank.GetMaxLimit())));
  // The bool serves as the index, false for 0 and true for 1, so the list needs two pictures in
  // that order.
  btn_image->SetSprite(btn_images.at(bank.IsCheckPointOver()));
  if (bank.IsCheckPointOver()) return;
  btn_image->Object().Find("label")->Get<Text>()->SetStyle("button/grey");
  // The lists of both platforms are cleared, whatever the device. An entry may be null.
  for (const auto& buttons : {m_breakButton->GetAndroidIAPButtons(), m_breakButton->GetiPhoneIAPButtons()}) {
    for (const Ref<StoreButton>& button : buttons) {
      if (button) button->Remove();
    }
  }
}

void PiggyBankPopUp::BreakButtonClicked() {
  // This only brings up the loading window; the method itself starts no purchase.
  if (PiggyBank().IsCheckPointOver()) return ShopLoadingPopUp::SetShown(true);
  ToastMessageController::Show("To claim, first please collect required coins!");
}

void PiggyBankPopUp::HintButtonClicked() { PopupManager->Show<HintPiggyBankPopUp>(); }

void PiggyBankPopUp::IAPSuccess() {
  // The purchase comes from the StoreButton on the same object as m_breakButton.
  PurchaseDesk::Deliver(m_breakButton->Object().Get<StoreButton>()->LastPurchase());
  Close();
}

void PiggyBankPopUp::IAPFailure() { ShopPurchaseFailedPopUp::Report(); }

REGISTER(HintPiggyBankPopUp);

void HintPiggyBankPopUp::Describe(Description<HintPiggyBankPopUp>& type) { type.Base<GamePopup>(); }

void HintPiggyBankPopUp::OnStart() {
  const PiggyBank bank;
  // The numbers come from PiggyBank, so the hint follows when the rules there change.
  Object()
      .Find("question")
      ->Get<Text>()
      ->SetTerm("shop.piggy.hint", PiggyBank::AddCoinsCount, bank.GetCheckPoint(), bank.GetMaxLimit());
}
