#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class SmallPopAssetDownload;

// An episode's card in the task popup, on which a download bar lies.
class I_EpisodeCard {
 public:
  virtual ~I_EpisodeCard() = default;
  // Returns the number of the episode's area.
  virtual int GetEpisodeID() const = 0;
};

// The download bar on an episode's card in the task popup. Its template is "Delivery/EpisodeDownload".
class EpsiodeDownloadInsideTaskPopup final : public Component {
 public:
  static void Describe(Description<EpsiodeDownloadInsideTaskPopup>& type);

  void OnCreated() override;

  // `finished` is called once, with true if the area has been downloaded.
  void StartDownload(Callback<bool> finished);
  // Shows the progress bar, or only a text if another screen is already downloading the area.
  void TurnOnDownloadView();
  void TurnOffDownloadView() { Show(false, false); }
  void CheckStatus();

  // The card that this bar belongs to. By default the nearest one that contains this object.
  Ref<I_EpisodeCard> AboutRef;

 private:
  void Show(bool progress, bool caption);

  Ref<GameObject> DownloadProgress;
  Ref<GameObject> DownloadCaption;
  Ref<SmallPopAssetDownload> DowonloadNow;
};
