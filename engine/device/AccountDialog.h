#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "engine/time/Promise.h"

class Text;

struct LocalPerson {
  static void Describe(Description<LocalPerson>& type);

  std::string name;
  std::string email;
  // The name of a square sprite.
  std::string photo;
  Color color;
};

// The dialog in which the player picks one of the local accounts. The game runs on behind the dialog, but gets no
// touches. For tests: the accounts' buttons are called "account0", "account1" and so on, and the button below them
// "cancel".
class AccountDialog final : public Component {
 public:
  static void Describe(Description<AccountDialog>& type);
  // Opens the dialog. Resolves with nullopt if the player cancels or presses the back key.
  static Promise<std::optional<LocalPerson>> Choose(std::string_view provider, const std::vector<LocalPerson>& people);

 private:
  void AddRow(const LocalPerson& person, int index);
  void Close(std::optional<LocalPerson> chosen);
  void OnCancel() { Close(std::nullopt); }

  Ref<Text> title;
  Ref<GameObject> rows;
  TemplatePtr row;
  Promise<std::optional<LocalPerson>> answer;
};
