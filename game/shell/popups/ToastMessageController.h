#pragma once

#include <memory>
#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Group;
class Rect;
class Template;
class ToastMessage;

// A short message over everything, which goes by itself. The next one takes its place at once, and has its full time.
// Field: toastmessageTemplate.
//
//   ToastMessageController::Show("Please Check Your Internet Connection!");
class ToastMessageController final : public Component {
 public:
  static inline Ref<ToastMessageController> THIS;

  static void Describe(Description<ToastMessageController>& type);
  // ShowToastMessage of the scene's controller, if there is one.
  static void Show(std::string_view message, bool wantToApplyMultiLanguage = true);

  void ShowToastMessage(std::string_view message, bool wantToApplyMultiLanguage = true);
  void ToastOpen();
  void ToastClose();
  // Without a main canvas nothing is shown or called.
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
