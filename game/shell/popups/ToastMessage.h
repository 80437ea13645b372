#pragma once

#include <string_view>

#include "engine/objects/Component.h"

class Text;
class ToastMessageController;

// The box and the text of a toast. ToastMessageController creates it.
class ToastMessage final : public Component {
 public:
  static void Describe(Description<ToastMessage>& type);

  void SetMessage(std::string_view value, bool wantToApplyMultiLanguage);
  // Starts the time after which the toast disappears. If that time is already running, it starts again. Also called
  // each time the toast is activated.
  void Show();
  void SizeFitter();
  void Hide();

  void OnEnabled() override;

 private:
  Routine HideWhenDue();
  Routine KeepFitting();

  Ref<Text> message;
  float spaceOffset = 100;
  // The object of the ToastMessageController, under which the toast is created.
  Ref<GameObject> Parent;
  float hasDelay = 1.5f;
  Running stay;
  Ref<ToastMessageController> toastController;
};
