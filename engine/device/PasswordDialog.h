#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"

class Button;
class InputField;
class Text;

struct SignInForm {
  std::string name;
  std::string password;
  bool isNew = false;
};

// The dialog for accounts with a name and a password. The player signs in, or creates an account, for which the
// password is typed twice. The game runs on behind the dialog, but gets no touches.
class PasswordDialog final : public Component {
 public:
  // Signs in with what the player has typed. Resolves with an error message in the player's language, or with an empty
  // text if it worked.
  using Send = std::function<Promise<std::string>(const SignInForm&)>;

  static void Describe(Description<PasswordDialog>& type);
  // Opens the dialog. Resolves when the dialog has closed, whether the player has signed in or given up.
  static Promise<> Open(Send send);

 private:
  void SetNew(bool isNew);
  void OnOther() { SetNew(!form.isNew); }
  void OnNameDone();
  void OnPasswordDone();
  void OnSubmit();
  void OnCancel() { Close(); }
  // Returns the text key of what is wrong with the form, or null if it can be sent.
  const char* FindFlaw() const;
  void OnAnswer(const std::string& problem);
  void Say(std::string_view text, bool isProblem);
  void SetBusy(bool isBusy);
  void Close();

  Ref<GameObject> window;
  Ref<GameObject> fields;
  Ref<Text> message;
  Ref<InputField> name;
  Ref<InputField> password;
  Ref<InputField> again;
  Ref<Button> submit;
  Ref<Button> other;

  SignInForm form;
  Send send;
  Promise<> closed;
};
