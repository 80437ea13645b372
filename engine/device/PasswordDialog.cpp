#include "engine/device/PasswordDialog.h"

#include "engine/draw/text/Utf8.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/run/Workers.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace {

constexpr std::string_view kTemplate = "device/password";
constexpr size_t kShortestName = 3;
constexpr size_t kShortestPassword = 8;
// How much taller the window becomes with its third field.
constexpr float kExtraHeight = 118;

// Moves on to the next field. Waits a frame, because the key that has ended one field would end the next one too.
void GoOnTo(const Ref<InputField>& field) {
  Workers::RunLater([field] {
    if (field) field->Focus();
  });
}

void SetLabel(const Ref<Button>& button, std::string_view term) {
  button->Object().Find("label")->Get<Text>()->SetTerm(term);
}

}  // namespace

REGISTER(PasswordDialog);

void PasswordDialog::Describe(Description<PasswordDialog>& type) {
  type.Field("window", &PasswordDialog::window)
      .Field("message", &PasswordDialog::message)
      .Field("name", &PasswordDialog::name)
      .Field("password", &PasswordDialog::password)
      .Field("again", &PasswordDialog::again)
      .Field("submit", &PasswordDialog::submit)
      .Field("other", &PasswordDialog::other)
      .Call("OnNameDone", &PasswordDialog::OnNameDone)
      .Call("OnPasswordDone", &PasswordDialog::OnPasswordDone)
      .Call("OnSubmit", &PasswordDialog::OnSubmit)
      .Call("OnOther", &PasswordDialog::OnOther)
      .Call("OnCancel", &PasswordDialog::OnCancel);
}

Promise<> PasswordDialog::Open(Send send) {
  GameObject* const object = GameObject::Spawn(kTemplate);
  PasswordDialog* const dialog = object ? object->Get<PasswordDialog>() : nullptr;
  if (!dialog) return Promise<>::Failed("The sign-in card is missing.");
  object->KeepAcrossScenes();
  Input::CaptureInput({dialog, &PasswordDialog::OnCancel});
  dialog->send = std::move(send);
  dialog->SetNew(false);
  return dialog->closed;
}

void PasswordDialog::SetNew(bool isNew) {
  if (isNew != form.isNew) {
    const Vec2 size = window->Get<Rect>()->Size();
    window->Get<Rect>()->SetSize({size.x, size.y + (isNew ? kExtraHeight : -kExtraHeight)});
  }
  form.isNew = isNew;
  again->Object().SetActive(isNew);
  again->SetText("");
  SetLabel(submit, isNew ? "signin.create" : "Sign in");
  SetLabel(other, isNew ? "signin.haveOne" : "signin.newAccount");
  Say(Terms::Get(isNew ? "signin.newHint" : "signin.hint"), false);
}

void PasswordDialog::OnNameDone() { GoOnTo(password); }

void PasswordDialog::OnPasswordDone() { form.isNew ? GoOnTo(again) : OnSubmit(); }

const char* PasswordDialog::FindFlaw() const {
  if (Utf16Length(Strings::Trim(name->GetText())) < int(kShortestName)) return "signin.shortName";
  if (Utf16Length(password->GetText()) < int(kShortestPassword)) return "signin.shortPassword";
  return form.isNew && again->GetText() != password->GetText() ? "signin.unequal" : nullptr;
}

void PasswordDialog::OnSubmit() {
  if (!submit->IsInteractable()) return;
  if (const char* const flaw = FindFlaw()) return Say(Terms::Get(flaw), true);
  form.name = Strings::Trim(name->GetText());
  form.password = password->GetText();
  SetBusy(true);
  Say(Terms::Get("signin.asking"), false);
  send(form).Then(this, &PasswordDialog::OnAnswer);
}

void PasswordDialog::OnAnswer(const std::string& problem) {
  if (problem.empty()) return Close();
  SetBusy(false);
  Say(problem, true);
}

void PasswordDialog::Say(std::string_view text, bool isProblem) {
  message->SetText(text);
  message->SetColor(Theme::GetColor(isProblem ? "stress" : "quiet"));
}

void PasswordDialog::SetBusy(bool isBusy) {
  for (const Ref<Button>& button : {submit, other}) button->SetInteractable(!isBusy);
}

void PasswordDialog::Close() {
  Object().Destroy();
  closed.Resolve();
}
