#pragma once

#include "engine/objects/Component.h"

class Scroll;

// Switches a panel between the episodes' pictures and the text about one of them.
class MansionEpisodeAboutInfo final : public Component {
 public:
  static void Describe(Description<MansionEpisodeAboutInfo>& type);

  void TurnOnOffEpisodeBio(bool state);
  void TurnOnOffEpisodesList(bool state);
  void HideEpisodeText();
  void RefreshInfoLayout();

 private:
  Ref<GameObject> EpisodeImagesParent;
  Ref<GameObject> EpisodeBioParent;
  Ref<Scroll> ScrollRect_Obj;
};
