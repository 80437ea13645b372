#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class Image;
class PopupManager;

// The parent of a scene's popups. It hands out the dimming behind them, and brings the HUD back after the last one.
// Fields: AllBlackBG, blackBGWithLayer. An image is in use while it takes touches.
class PopContainer final : public Component {
 public:
  // A popup is about to open that must show also while the start screen covers the main scene.
  static inline Event<> OnWantedInFront;
  static constexpr float DefaultFadeDuration = 0.2f;
  static constexpr float DefaultFadeIn = 0.75f;
  static constexpr float DefaultFadeOut = 0;

  static inline Ref<PopContainer> _instance;

  static void Describe(Description<PopContainer>& type);
  // Looks through the scenes while there is none.
  static PopContainer* Instance();

  // Writes the image into the popup's slot. Popups with a layer above 0 share one, which lies under the latest.
  void SetBlockerVisible(int layer, Ref<Image>& myBlackBG, float alpha = DefaultFadeIn);
  // Takes the same slot, and empties it.
  void HideBlocker(Ref<Image>& blackBgToHide);
  PopupManager* PopManager();

  void OnCreated() override;

 private:
  struct LayerUser {
    // Only compared.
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
