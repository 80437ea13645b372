/*
 * Listens for the end of typing and passes the text on only if the keyboard's status is Done, so
 * other endings raise nothing.
 */
#include "game/shell/shelf/SubmitInputField.h"

REGISTER(SubmitInputField);

void SubmitInputField::Describe(Description<SubmitInputField>& type) {
  type.Base<InputField>().Field("onSubmit", &SubmitInputField::onSubmit);
}

void SubmitInputField::OnCreated() {
  InputField::OnCreated();
  OnEnded.Add(this, [this](const std::string& typed) {
    if (KeyboardStatus() == Keyboard::Status::Done) onSubmit.Raise(typed);
  });
}
