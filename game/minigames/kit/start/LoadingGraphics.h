#pragma once

#include <string>

#include "engine/objects/Component.h"

class Image;
class Text;

namespace tilematch {

// The loading screen, a canvas of its own. It fades and destroys itself when the loading has finished.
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
