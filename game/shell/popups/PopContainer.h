#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class Image;
class PopupManager;

// The parent of a scene's popups. It darkens the screen behind them, and shows the HUD again when the last one has
// closed. It has several dark images. An image that takes touches is in use.
class PopContainer final : public Component {
 public:
  // Raise this before showing a popup that must also be visible on the start screen, which covers the main scene.
  static inline Event<> OnWantedInFront;
  static constexpr float DefaultFadeDuration = 0.2f;
  static constexpr float DefaultFadeIn = 0.75f;
  static constexpr float DefaultFadeOut = 0;

  static inline Ref<PopContainer> _instance;

  static void Describe(Description<PopContainer>& type);
  // If there is no instance yet, searches the scenes for one.
  static PopContainer* Instance();

  // Darkens the screen behind a popup, and stores the image for it in `myBlackBG`. All popups with a `layer` above 0
  // share one image, which is always behind the latest of them.
  void SetBlockerVisible(int layer, Ref<Image>& myBlackBG, float alpha = DefaultFadeIn);
  // Makes the screen bright again. Pass the same variable as to SetBlockerVisible. It becomes null.
  void HideBlocker(Ref<Image>& blackBgToHide);
  PopupManager* PopManager();

  void OnCreated() override;

 private:
  struct LayerUser {
    // The address of the popup's `myBlackBG`. Only compared, never read.
    const Ref<Image>* slot;
    int layer;
  };

  Image* TakePlain();
  Image* TakeLayered(LayerUser user);
  void OnCloseAnyPopup(bool isClosed);
  Routine BringHudBack();
  bool IsHudMissing();

  std::vector<Ref<Image>> AllBlackBG;
  Ref<Image> blackBGWithLayer;
  std::vector<LayerUser> layerUsers;
  Ref<PopupManager> _PopupManager;
  Ref<PopupManager> CurrentPopupManager;
  Running VisibilityRoutine;
};
