#pragma once

#include "game/meta/cutscenes/names/NamePopupBase.h"

class Image;
class Text;

// Asks for the name of the cat or the dog, and fires PetNameEnterSignal when it is confirmed. For any other `petType`
// it asks for the player's name.
class PetNameEnterPopup final : public NamePopupBase {
 public:
  static constexpr char kDogNameKey[] = "DogName";

  static void Describe(Description<PetNameEnterPopup>& type);

  void Init(bool isFirstTime, std::string_view petType);
  void OnOKClicked() override;
  void SetPetName(std::string_view name);
  // Returns the name that the field shows at first.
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
