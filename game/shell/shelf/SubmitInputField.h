#pragma once

#include "engine/ui/InputField.h"

// An input field that tells when its editing ends with the keyboard's Done key. Field: onSubmit.
class SubmitInputField final : public InputField {
 public:
  static void Describe(Description<SubmitInputField>& type);

  void OnCreated() override;

  Calls<const std::string&> onSubmit;
};
