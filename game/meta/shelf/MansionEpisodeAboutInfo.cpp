/*
 * Switches two parts of a panel on and off and resets its scroll position. The methods are also
 * registered by name in Describe.
 */
#include "game/meta/shelf/MansionEpisodeAboutInfo.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Scroll.h"

REGISTER(MansionEpisodeAboutInfo);

void MansionEpisodeAboutInfo::Describe(Description<MansionEpisodeAboutInfo>& type) {
  using Self = MansionEpisodeAboutInfo;
  type.Field("EpisodeImagesParent", &Self::EpisodeImagesParent)
      .Field("EpisodeBioParent", &Self::EpisodeBioParent)
      .Field("ScrollRect_Obj", &Self::ScrollRect_Obj)
      .Call("TurnOnOffEpisodeBio", &Self::TurnOnOffEpisodeBio)
      .Call("TurnOnOffEpisodesList", &Self::TurnOnOffEpisodesList)
      .Call("HideEpisodeText", &Self::HideEpisodeText)
      .Call("RefreshInfoLayout", &Self::RefreshInfoLayout);
}

// Neither of the two switches touches the other part, so both parts can be visible or hidden
// together.
void MansionEpisodeAboutInfo::TurnOnOffEpisodeBio(bool state) { EpisodeBioParent->SetActive(state); }

void MansionEpisodeAboutInfo::TurnOnOffEpisodesList(bool state) { EpisodeImagesParent->SetActive(state); }

// Sets both parts in one call, which leaves the list as the only visible one of the two.
void MansionEpisodeAboutInfo::HideEpisodeText() {
  TurnOnOffEpisodeBio(false);
  TurnOnOffEpisodesList(true);
}

void MansionEpisodeAboutInfo::RefreshInfoLayout() { ScrollRect_Obj->SetVertical(1); }
