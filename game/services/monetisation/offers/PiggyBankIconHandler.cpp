/*
 * Keeps the piggy bank's icons in step with the stored coins and opens the bank's window on a
 * click. CheckForIcon does all the updating: it runs on each enabling, after a purchase and after
 * a data sync.
 */
#include "game/services/monetisation/offers/PiggyBankIconHandler.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/monetisation/offers/PiggyBank.h"
#include "game/services/monetisation/offers/PiggyBankPopUp.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(PiggyBankIconHandler);

void PiggyBankIconHandler::Describe(Description<PiggyBankIconHandler>& type) {
  using Self = PiggyBankIconHandler;
  type.Inject(&Self::m_popupManager)
      .Field("piggyBankIcon", &Self::piggyBankIcon)
      .Field("piggyBankFullIcon", &Self::piggyBankFullIcon)
      .Call("PiggyBank", &Self::PiggyBank);
}

void PiggyBankIconHandler::OnCreated() {
  GameDelegates::onAnyPurchase.Add(this, &PiggyBankIconHandler::CheckForIcon);
  // The player may have filled or emptied the piggy bank on another device.
  GameDelegates::OnDataSync.Add(this, &PiggyBankIconHandler::CheckForIcon);
}

void PiggyBankIconHandler::CheckForIcon() {
  // The leading :: is needed, because inside this class the name PiggyBank means the method.
  const ::PiggyBank bank;
  piggyBankIcon->SetActive(bank.IsUnlocked());
  if (piggyBankFullIcon) piggyBankFullIcon->SetActive(bank.IsCurrentPotFull());
}

void PiggyBankIconHandler::PiggyBank() {
  // A locked bank ignores the click, even if the icon is still visible.
  if (::PiggyBank().IsUnlocked()) m_popupManager->Show<PiggyBankPopUp>();
}
