/*
 * Connects both buttons to one handler that closes the popup, and lifts the popup above the
 * board's interface when the match-3 scene is active.
 */
#include "game/shell/screens/messages/NoInternetPopUp.h"

#include "engine/draw/Sorting.h"
#include "engine/json/Format.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"

REGISTER(NoInternetPopUp);

namespace {

constexpr char kBoardInterfaceLayer[] = "Match3.UI";
constexpr int kTopmostOrder = 32767;

}  // namespace

void NoInternetPopUp::Describe(Description<NoInternetPopUp>& type) {
  type.Base<GamePopup>()
      .Field("m_closeButton", &NoInternetPopUp::m_closeButton)
      .Field("m_okButton", &NoInternetPopUp::m_okButton);
}

void NoInternetPopUp::OnStart() {
  // Written before the two references are used, so the log already shows which button is unset if
  // a line below fails.
  DebugClass::DebugErrorMessage(
      Format("NoInternetPopUp Start: CloseButton : {0}, OkButton {1}", bool(m_closeButton), bool(m_okButton)));
  m_closeButton->OnClick.Add(this, &NoInternetPopUp::CloseClicked);
  m_okButton->OnClick.Add(this, &NoInternetPopUp::CloseClicked);
  // In other scenes the popup keeps the layer and order it already has.
  if (Scenes::Active().Name() == DBKeys::MATCH3_SCENE)
    Sorting::Of(Object()).SetLayer(kBoardInterfaceLayer).SetOrder(kTopmostOrder);
}

void NoInternetPopUp::CloseClicked() { Close(); }
