#pragma once

#include "engine/objects/Component.h"

class Button;

// Answers an offer of an ad that was tapped without a connection. Its own object stays active.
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
