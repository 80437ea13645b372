#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

// Keeps the icon of the house ad on the device, for when there is no network.
class ImageHandler final : public Component {
 public:
  // In the data folder.
  static constexpr char localFilePath[] = "OfflineAdIcon.png";
  // The first one made.
  static inline Ref<ImageHandler> instance;

  static inline Event<SpritePtr> OnIconLoaded;

  // Downloads only when no icon is stored.
  void OfflineAdImageCache(std::string url);
  void ForcellyDownload(std::string url);
  // What one of the two has last loaded, or none.
  const SpritePtr& Icon() const { return icon; }

  void OnCreated() override;
  void OnStart() override;

 private:
  Routine Download(std::string url);
  void LoadStored();

  SpritePtr icon;
};
