#pragma once

#include "engine/ui/InputField.h"

// An input field that raises `onSubmit` when the player presses Done on the keyboard.
class SubmitInputField final : public InputField {
 public:
  static void Describe(Description<SubmitInputField>& type);

  void OnCreated() override;

  Calls<const std::string&> onSubmit;
};
