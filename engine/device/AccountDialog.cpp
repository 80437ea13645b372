/*
 * Shows a card with one row for each local account and answers with the one that the player picks.
 * Choose spawns the card, fills it through AddRow and returns the dialog's promise at once.
 * Pressing a row or cancelling leads to Close, which removes the card and resolves that promise.
 */
#include "engine/device/AccountDialog.h"

#include "engine/input/Input.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace {

constexpr std::string_view kTemplate = "device/sign-in";

template <class T>
Ref<T> PartOf(const GameObject& object, std::string_view name) {
  return Ref<GameObject>(object.Find(name))->Get<T>();
}

}  // namespace

REGISTER(AccountDialog);

void LocalPerson::Describe(Description<LocalPerson>& type) {
  type.Field("name", &LocalPerson::name).Field("email", &LocalPerson::email);
  type.Field("photo", &LocalPerson::photo).Field("color", &LocalPerson::color);
}

// OnCancel is registered by name next to the fields, so that the template can refer to it. The
// strings must match those in the template.
void AccountDialog::Describe(Description<AccountDialog>& type) {
  type.Field("title", &AccountDialog::title)
      .Field("rows", &AccountDialog::rows)
      .Field("row", &AccountDialog::row)
      .Call("OnCancel", &AccountDialog::OnCancel);
}

Promise<std::optional<LocalPerson>> AccountDialog::Choose(std::string_view provider,
                                                          const std::vector<LocalPerson>& people) {
  GameObject* const object = GameObject::Spawn(kTemplate);
  AccountDialog* const dialog = object ? object->Get<AccountDialog>() : nullptr;
  if (!dialog || !dialog->row) return Promise<std::optional<LocalPerson>>::Failed("The sign-in card is missing.");
  // The answer comes from Close, so the dialog has to live until then, even if the scene changes.
  object->KeepAcrossScenes();
  Input::CaptureInput({dialog, &AccountDialog::OnCancel});
  dialog->title->SetTerm("Sign in with {0}", provider);
  for (size_t i = 0; i < people.size(); ++i) dialog->AddRow(people[i], int(i));
  // The copy shares its state with the member, so the caller hears of it when Close resolves
  // `answer`.
  return dialog->answer;
}

void AccountDialog::AddRow(const LocalPerson& person, int index) {
  GameObject& object = row->Spawn(rows);
  object.SetName(Concat("account", index));
  PartOf<Text>(object, "name")->SetPlain(person.name);
  PartOf<Text>(object, "email")->SetPlain(person.email);
  PartOf<Text>(object, "initial")->SetPlain(person.name.substr(0, 1));
  PartOf<Image>(object, "disc")->SetColor(person.color);
  // The lambda keeps its own copy of the person, because the caller's list may be gone when the
  // button is pressed.
  Ref<Button>(object.Get<Button>())->OnClick.Add(this, [this, person] { Close(person); });
}

// Ends the dialog for both outcomes: a person from a row, or nullopt from OnCancel.
void AccountDialog::Close(std::optional<LocalPerson> chosen) {
  Object().Destroy();
  answer.Resolve(std::move(chosen));
}
