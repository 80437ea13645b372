#pragma once

#include "game/meta/cutscenes/names/NamePopupBase.h"

class Image;
class Text;

// Asks for the name of the "Cat" or the "Dog", for any other type the player's, and fires PetNameEnterSignal.
// Further fields: CloseButton, which confirms too; Header; cat, dog (their pictures).
class PetNameEnterPopup final : public NamePopupBase {
 public:
  static constexpr char kDogNameKey[] = "DogName";

  static void Describe(Description<PetNameEnterPopup>& type);

  void Init(bool isFirstTime, std::string_view petType);
  void OnOKClicked() override;
  void SetPetName(std::string_view name);
  // What the field begins with.
  std::string GetPetName() const;

  void OnStart() override;

 private:
  Ref<Button> CloseButton;
  Ref<Text> Header;
  Ref<GameObject> cat;
  Ref<GameObject> dog;
  std::string _petType = "Duck";
  bool isEnabletoClickOkay = false;
};
