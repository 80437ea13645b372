#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

class Text;

// Opens web pages when the player presses links in a text, such as <link='PP'>Privacy</link>. The links to the terms
// and to the privacy policy only work in a text that the main camera draws. The link to the community chat only works
// in a text that the interface's camera draws.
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
