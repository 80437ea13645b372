#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// Holds the main screen's two play buttons. If there is already a MinigameBtnHolder, a new one destroys its own object.
class MinigameBtnHolder final : public Component {
 public:
  static inline Ref<MinigameBtnHolder> instance;

  static void Describe(Description<MinigameBtnHolder>& type);

  void OnCreated() override;
  void OnDestroyed() override { isDestroyed = true; }

  Ref<PopupManager> popupManager;
  Ref<GameObject> mainPlayBtn;
  Ref<GameObject> minigamePlayBtn;
  int wantToPlay = 0;
  bool isDestroyed = false;
  bool isLoadingData = false;
};
