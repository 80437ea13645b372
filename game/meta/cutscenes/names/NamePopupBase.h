#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;
class InputField;
class Signals;

// The base class of popups that ask for a name. It moves up while the on-screen keyboard is open. The back key does
// nothing: only a confirmed name closes the popup.
class NamePopupBase : public GamePopup {
 public:
  static void Describe(Description<NamePopupBase>& type);

  virtual void OnOKClicked() = 0;
  void OnEscapePressed() override {}
  void OnStart() override;
  void OnUpdate() override;

 protected:
  static void StorePlayerName(std::string_view name);
  // Writes a name into the field and selects it, so that typing replaces it.
  void Offer(std::string_view name);

  Ref<Signals> _signalBus;
  Ref<Button> OKButton;
  Ref<InputField> NameField;
  bool isElevated = false;
  bool isAnswered = false;
  std::string offeredName;
};
