#pragma once

#include <string>

#include "engine/objects/Component.h"

class Image;
class Text;

namespace tilematch {

// The loading screen, which has its own canvas. When the loading has finished, it fades out and destroys itself.
class LoadingGraphics final : public Component {
 public:
  static void Describe(Description<LoadingGraphics>& type);

  void Initialise();
  void OnEnabled() override;

 private:
  void OnLoading(float state, const std::string& message);
  void OnLoadingFinished();

  Ref<Text> loadingText;
  Ref<Image> progressBar;
};

}  // namespace tilematch
