#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

class Text;

// Opens the pages behind the links of a text that takes touches: <link='PP'>Privacy</link>. The terms and the policy
// answer under the main camera, the community chat under the interface's.
class OpenHyperlinks final : public Component, public PointerTarget {
 public:
  static constexpr char termsAndConditionTag[] = "'TAD'";
  static constexpr char privacyPolicyTag[] = "'PP'";
  static constexpr char discordLinkTag[] = "'DC'";

  static void Describe(Description<OpenHyperlinks>& type);

  void OnClicked(const Touch& touch) override;

  void TouchTAD();
  void TouchPP();
  void TouchDC();

 private:
  Ref<Text> myText;
};
