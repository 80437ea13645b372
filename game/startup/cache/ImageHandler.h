#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

// Stores the icon of the house ad (OfflineAdObject), so that players see it without a network.
class ImageHandler final : public Component {
 public:
  // In the data folder.
  static constexpr char localFilePath[] = "OfflineAdIcon.png";
  // The handler that was created first.
  static inline Ref<ImageHandler> instance;

  static inline Event<SpritePtr> OnIconLoaded;

  // Loads the stored icon, or downloads it if there is none.
  void OfflineAdImageCache(std::string url);
  void ForcellyDownload(std::string url);
  // Returns the last icon that was loaded, or null.
  const SpritePtr& Icon() const { return icon; }

  void OnCreated() override;
  void OnStart() override;

 private:
  Routine Download(std::string url);
  void LoadStored();

  SpritePtr icon;
};
