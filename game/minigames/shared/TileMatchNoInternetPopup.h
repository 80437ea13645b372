#pragma once

#include "engine/objects/Component.h"

class Button;

// Opens when the player taps an offer to watch an ad but has no connection. Only `m_popup` is shown and hidden; the
// component's own object stays active.
class TileMatchNoInternetPopup final : public Component {
 public:
  static inline Ref<TileMatchNoInternetPopup> Instance;
  static void Describe(Description<TileMatchNoInternetPopup>& type);

  void ShowPopUp();
  void CloseClicked();
  bool IsShown() const;

  void OnCreated() override;
  void OnStart() override;

 private:
  Ref<Button> m_closeButton;
  Ref<Button> m_okButton;
  Ref<GameObject> m_popup;
};
