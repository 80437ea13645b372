#pragma once

#include <memory>
#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Group;
class Rect;
class Template;
class ToastMessage;

// Shows a short message in front of everything else. The message disappears by itself. If another one comes earlier, it
// replaces the first one at once.
//
//   ToastMessageController::Show("Please Check Your Internet Connection!");
class ToastMessageController final : public Component {
 public:
  static inline Ref<ToastMessageController> THIS;

  static void Describe(Description<ToastMessageController>& type);
  // Calls ShowToastMessage if the scene has a controller.
  static void Show(std::string_view message, bool wantToApplyMultiLanguage = true);

  void ShowToastMessage(std::string_view message, bool wantToApplyMultiLanguage = true);
  void ToastOpen();
  void ToastClose();
  // Shows `Obj` on the scene's main canvas, and then calls `call`. Does nothing if there is no such canvas.
  void ParentToCanvas(GameObject* Obj, const Callback<>& call);
  void RemoveParent(GameObject* Obj);

  void OnCreated() override;

 private:
  Ref<ToastMessage> toastMessage;
  Ref<Rect> MyPanel;
  Ref<Group> MyCanvasGroup;
  std::shared_ptr<const Template> toastmessageTemplate;
  Tween opening;
  Tween closing;
};
