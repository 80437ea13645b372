#pragma once

#include <vector>

#include "engine/objects/Component.h"

class NameBanner;
class Text;

// Shows the name of the episode's guest, while the guest speaks from the stage and not from a SpeakerImage.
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
