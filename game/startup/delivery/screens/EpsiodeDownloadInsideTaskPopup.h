#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class SmallPopAssetDownload;

// What the download control needs of the card that it lies on.
class I_EpisodeCard {
 public:
  virtual ~I_EpisodeCard() = default;
  // The number of its area.
  virtual int GetEpisodeID() const = 0;
};

// The download control of an episode's card in the task popup; the template is "Delivery/EpisodeDownload".
class EpsiodeDownloadInsideTaskPopup final : public Component {
 public:
  static void Describe(Description<EpsiodeDownloadInsideTaskPopup>& type);

  void OnCreated() override;

  // `finished` hears once whether the area has come.
  void StartDownload(Callback<bool> finished);
  // Shows the bar, or only a caption when the area is under way elsewhere.
  void TurnOnDownloadView();
  void TurnOffDownloadView() { Show(false, false); }
  void CheckStatus();

  // Unless it is set, the nearest card at or above the control.
  Ref<I_EpisodeCard> AboutRef;

 private:
  void Show(bool progress, bool caption);

  Ref<GameObject> DownloadProgress;
  Ref<GameObject> DownloadCaption;
  Ref<SmallPopAssetDownload> DowonloadNow;
};
