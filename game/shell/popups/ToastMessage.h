#pragma once

#include <string_view>

#include "engine/objects/Component.h"

class Text;
class ToastMessageController;

// The view of a toast: a box around its text. Fields: message, spaceOffset, hasDelay.
class ToastMessage final : public Component {
 public:
  static void Describe(Description<ToastMessage>& type);

  void SetMessage(std::string_view value, bool wantToApplyMultiLanguage);
  // Begins its stay, anew if it has begun; every activation does it.
  void Show();
  void SizeFitter();
  void Hide();

  void OnEnabled() override;

 private:
  Routine HideWhenDue();
  Routine KeepFitting();

  Ref<Text> message;
  float spaceOffset = 100;
  // The object of the toast's controller, its first parent.
  Ref<GameObject> Parent;
  float hasDelay = 1.5f;
  Running stay;
  Ref<ToastMessageController> toastController;
};
