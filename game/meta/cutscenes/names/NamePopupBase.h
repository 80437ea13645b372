#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;
class InputField;
class Signals;

// A popup that asks for a name: it makes room for the on-screen keyboard, and only an answer closes it.
// Fields: OKButton, NameField.
class NamePopupBase : public GamePopup {
 public:
  static void Describe(Description<NamePopupBase>& type);

  virtual void OnOKClicked() = 0;
  void OnEscapePressed() override {}
  void OnStart() override;
  void OnUpdate() override;

 protected:
  static void StorePlayerName(std::string_view name);
  // Selected, so that typing replaces it.
  void Offer(std::string_view name);

  Ref<Signals> _signalBus;
  Ref<Button> OKButton;
  Ref<InputField> NameField;
  bool isElevated = false;
  bool isAnswered = false;
  std::string offeredName;
};
