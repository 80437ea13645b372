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

// The card for an account with a name and a password: opens one, or makes a new one, whose password is typed twice. It
// lies over the game, which runs on beneath it without touches.
class PasswordDialog final : public Component {
 public:
  // Gives what is wrong, in the player's language, or nothing when he is in.
  using Send = std::function<Promise<std::string>(const SignInForm&)>;

  static void Describe(Description<PasswordDialog>& type);
  // Answers when the card has gone: after a success, or when he gives up.
  static Promise<> Open(Send send);

 private:
  void SetNew(bool isNew);
  void OnOther() { SetNew(!form.isNew); }
  void OnNameDone();
  void OnPasswordDone();
  void OnSubmit();
  void OnCancel() { Close(); }
  // None when it can be sent.
  const char* FindFlaw() const;
  void Hear(const std::string& problem);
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
