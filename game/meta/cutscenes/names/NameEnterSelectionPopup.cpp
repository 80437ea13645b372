/*
 * Leads from a choice of names to the popup that changes the chosen one. On opening, it finds out
 * whether the dog is unlocked, and Refresh fits the layout to that. The player's name goes to
 * NameEnterPopup, and the pets' names go to PetNameEnterPopup.
 */
#include "game/meta/cutscenes/names/NameEnterSelectionPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/meta/cutscenes/names/NameEnterPopup.h"
#include "game/meta/cutscenes/names/PetNameEnterPopup.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(NameEnterSelectionPopup);

void NameEnterSelectionPopup::Describe(Description<NameEnterSelectionPopup>& type) {
  using Popup = NameEnterSelectionPopup;
  type.Base<GamePopup>()
      .Field("DogNameButton", &Popup::DogNameButton)
      .Field("Background", &Popup::Background)
      .Field("DefaultHeight", &Popup::DefaultHeight)
      .Field("DogUnlockedHeight", &Popup::DogUnlockedHeight)
      .Call("OnName", &Popup::OnName)
      .Call("OnPetName", &Popup::OnPetName)
      .Call("OnDogName", &Popup::OnDogName);
}

void NameEnterSelectionPopup::OnPopupOpen() {
  // Without the manager the dog counts as locked.
  DogUnlocked = MansionCharacterAboutManager::Instance && MansionCharacterAboutManager::Instance->IsDogUnlocked();
  Refresh();
}

// Height and button both depend on DogUnlocked. Code that changes this public field must call
// Refresh afterwards.
void NameEnterSelectionPopup::Refresh() {
  Background->SetHeight(DogUnlocked ? DogUnlockedHeight : DefaultHeight);
  DogNameButton->SetActive(DogUnlocked);
}

// Asks for the player's name. Hides this popup meanwhile, because its close button would stick out behind the other
// window, which has none.
void NameEnterSelectionPopup::OnName() {
  // Uses nothing of this popup, which may be gone by the time the other one closes. The global
  // instance is needed for the same reason, and the `::` because the bare name means the member
  // here.
  const auto comeBack = [] { ::PopupManager::Instance->Show("NameEnterSelectionPopup"); };
  PopupManager->Show(NameEnterPopupData(false, {Forever(), comeBack}), false, false, /*IsHidePreviousPopup=*/true);
}

void NameEnterSelectionPopup::AskForPetName(std::string_view petType) {
  // Passes false because the story isn't asking. Init sets the kind of pet before the popup's
  // OnStart reads it.
  if (auto* const popup = PopupManager->Show<PetNameEnterPopup>()) popup->Init(false, petType);
}
