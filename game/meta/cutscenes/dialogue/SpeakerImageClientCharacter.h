#pragma once

#include <vector>

#include "engine/objects/Component.h"

class NameBanner;
class Text;

// Names the guest while he speaks from his stage. Its members are its fields.
class SpeakerImageClientCharacter final : public Component {
 public:
  static void Describe(Description<SpeakerImageClientCharacter>& type);

  void ShowClientCharacter(bool isRightSide);
  void HideClientCharacter();

  Ref<GameObject> RightSideObject;
  Ref<Text> RightSideClientName;
  Ref<GameObject> LeftSideObject;
  Ref<Text> LeftSideClientName;
  std::vector<Ref<NameBanner>> AllNameBanners;
};
