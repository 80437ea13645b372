/*
 * Handles what the popups for names have in common: the field, its keyboard and the storing of the
 * player's name. The OK button and the keyboard's submit key both lead to OnOKClicked of the
 * subclass. A subclass must call this OnStart before Offer, and set isAnswered once it accepts a
 * name.
 */
#include "game/meta/cutscenes/names/NamePopupBase.h"

#include "engine/inject/Signals.h"
#include "engine/input/Keyboard.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/UserManager.h"

void NamePopupBase::Describe(Description<NamePopupBase>& type) {
  type.Base<GamePopup>()
      .Inject(&NamePopupBase::_signalBus)
      .Field("OKButton", &NamePopupBase::OKButton)
      .Field("NameField", &NamePopupBase::NameField);
}

void NamePopupBase::OnStart() {
  OKButton->OnClick.Add(this, &NamePopupBase::OnOKClicked);
  // Select the offered name each time the player begins to edit it, so that typing replaces it. This is also needed
  // after a tap beside the field.
  NameField->OnBegan.Add(this, [this] {
    // Once the player has changed the text, a new tap leaves it unselected, so that it can be
    // corrected.
    if (NameField->GetText() == offeredName) NameField->SelectAll();
  });
  NameField->OnSubmitted.Add(this, [this] { OnOKClicked(); });
}

void NamePopupBase::OnUpdate() {
  constexpr float kLiftShare = 0.27f;
  constexpr float kLiftSeconds = 0.1f;
  // After the answer the keyboard closes, but the popup must not start to move here:
  // PetNameEnterPopup lowers itself, and reads isElevated to see whether it has to.
  if (isAnswered || isElevated == Keyboard::IsVisible()) return;
  isElevated = !isElevated;
  const float height = Object().Get<Rect>()->ParentRect()->Height();
  // In a parent 1000 units high, the popup rises by 270.
  Tween::MoveLocalY(Object(), isElevated ? kLiftShare * height : 0, kLiftSeconds).SetUnscaled();
}

void NamePopupBase::StorePlayerName(std::string_view name) {
  // NameEnterPopup compares the new name with both keys, so they are written together, and before
  // the calls below tell others of the change.
  SPrefs::SetString(DBKeys::GamePlayerName, name);
  SPrefs::SetString(DBKeys::Login_UserName, name);
  UserManager::UpdatedUserIfRequire();
  FBProfileStaticClass::RaiseOnUserProfileChange();
}

void NamePopupBase::Offer(std::string_view name) {
  // Set this before Focus, since the handler in OnStart compares the text with it when editing
  // begins.
  offeredName = name;
  NameField->SetText(name);
  NameField->Focus();
}
