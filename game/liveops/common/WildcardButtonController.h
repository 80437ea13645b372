#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Button;
class Template;
class Text;

class WildCardButtonScript final : public Component {
 public:
  static void Describe(Description<WildCardButtonScript>& type);

  void AddClickEvent(Callback<> action, std::string_view btnText);
  void OnClick();

 private:
  Ref<Button> Btn;
  Ref<Text> BtnText;
};

// Shows a small button at a given place for about a second. While one is visible, further calls do nothing.
class WildcardButtonController final : public Component {
 public:
  static inline Ref<WildcardButtonController> instance;
  static void Describe(Description<WildcardButtonController>& type);

  void ShowUserActionPopup(Callback<> buttonClick, GameObject& pos, std::string_view btnText);

  void OnCreated() override { instance = this; }

 private:
  std::shared_ptr<const Template> ViewButtonTemplate;
  Ref<WildCardButtonScript> cloneView;
};
