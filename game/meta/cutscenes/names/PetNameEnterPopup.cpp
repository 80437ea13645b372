#include "game/meta/cutscenes/names/PetNameEnterPopup.h"

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/meta/cutscenes/names/NameSignals.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(PetNameEnterPopup);

namespace {

constexpr int kLongestPetName = 11;
constexpr float kSinkSeconds = 0.2f;

}  // namespace

void PetNameEnterPopup::Describe(Description<PetNameEnterPopup>& type) {
  type.Base<NamePopupBase>()
      .Field("CloseButton", &PetNameEnterPopup::CloseButton)
      .Field("Header", &PetNameEnterPopup::Header)
      .Field("cat", &PetNameEnterPopup::cat)
      .Field("dog", &PetNameEnterPopup::dog);
}

void PetNameEnterPopup::Init(bool isFirstTime, std::string_view petType) {
  DebugClass::DebugNormalMessage("PetName Init Called: ", isFirstTime, ",", petType);
  _petType = petType;
}

void PetNameEnterPopup::OnStart() {
  DebugClass::DebugNormalMessage("PetName Start Called: ", _petType);
  NamePopupBase::OnStart();
  CloseButton->OnClick.Add(this, &PetNameEnterPopup::OnOKClicked);
  const bool isDog = _petType == "Dog";
  Header->SetTerm(isDog ? "names.dog" : _petType == "Cat" ? "names.cat" : "names.player");
  dog->SetActive(isDog);
  cat->SetActive(!isDog);
  NameField->SetLimit(kLongestPetName);
  Offer(GetPetName());
  Tween::After(this, 0, [this] { isEnabletoClickOkay = true; });
}

// Returns the pet's present name. If the player only presses OK, the pet must keep it. The story may ask for a name
// that the player has already given, in the profile or before the game was closed in this scene.
std::string PetNameEnterPopup::GetPetName() const {
  if (_petType == "Dog") return SPrefs::GetString(kDogNameKey, "Cooper");
  return _petType == "Cat" ? SPrefs::GetString(DBKeys::CatName, Terms::Get("names.cat-offered")) : "";
}

void PetNameEnterPopup::SetPetName(std::string_view name) {
  if (_petType == "Cat") return SPrefs::SetString(DBKeys::CatName, name);
  if (_petType == "Dog") return SPrefs::SetString(kDogNameKey, name);
  StorePlayerName(name);
}

void PetNameEnterPopup::OnOKClicked() {
  if (!isEnabletoClickOkay || isAnswered) return;
  if (NameField->GetText().empty())
    NameField->SetText(_petType == "Cat" || _petType == "Dog" ? GetPetName() : "Player");
  // Many keyboards add a space after a suggested word.
  const std::string name(Strings::Trim(NameField->GetText()));
  if (!ServesAsName(name)) return ToastMessageController::Show("Invalid Characters!");
  isAnswered = true;
  SetPetName(name);
  NameField->Unfocus();
  // Close this popup before firing the signal. A handler may open it again, to ask for the next pet's name.
  const auto answer = [this, name, signals = _signalBus] {
    DebugClass::DebugNormalMessage("Close Pet Name Popup");
    Close();
    signals->Fire(PetNameEnterSignal{name});
  };
  if (!isElevated) return answer();
  Tween::MoveLocalY(Object(), 0, kSinkSeconds).SetUnscaled().OnComplete(this, answer);
}
