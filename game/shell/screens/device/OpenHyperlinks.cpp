/*
 * Finds the link under a click on the text and opens the matching web page. The main camera is
 * tried first, then the camera with the UI tag. The Touch methods can also be called by name,
 * without a click on the text.
 */
#include "game/shell/screens/device/OpenHyperlinks.h"

#include "engine/device/System.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Text.h"
#include "game/core/globals/Links.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"

REGISTER(OpenHyperlinks);

namespace {

std::optional<std::string> LinkSeenBy(const Camera* camera, const Text& text, Vec2 screenPoint) {
  // A camera that doesn't draw the text's channel would turn the screen point into a world point
  // that has nothing to do with the text.
  if (!camera || !camera->HasChannel(text.Object().Channel())) return std::nullopt;
  return text.LinkAt(camera->ScreenToWorld(screenPoint));
}

}  // namespace

void OpenHyperlinks::Describe(Description<OpenHyperlinks>& type) {
  type.Field("myText", &OpenHyperlinks::myText)
      .Call("TouchTAD", &OpenHyperlinks::TouchTAD)
      .Call("TouchPP", &OpenHyperlinks::TouchPP)
      .Call("TouchDC", &OpenHyperlinks::TouchDC);
}

void OpenHyperlinks::OnClicked(const Touch& touch) {
  std::optional<std::string> link = LinkSeenBy(Camera::Main(), *myText, touch.position);
  // An empty `link` equals no tag, so a click beside the links passes these comparisons.
  if (link == termsAndConditionTag) return TouchTAD();
  if (link == privacyPolicyTag) return TouchPP();
  // The UI camera is asked only if the main camera found no link, so a link that is already found
  // is never overwritten.
  if (const GameObject* const uiCamera = Scenes::FindTagged(DBKeys::TAG_UI_CAMERA); uiCamera && !link) {
    link = LinkSeenBy(uiCamera->Get<Camera>(), *myText, touch.position);
    if (link == discordLinkTag) return TouchDC();
  }
  if (link) DebugClass::DebugMessageWithColor("Not Found Link ID " + *link, "yellow");
}

void OpenHyperlinks::TouchTAD() { System::Current().OpenAddress(Links::TermsOfServiceUrl()); }
void OpenHyperlinks::TouchPP() { System::Current().OpenAddress(Links::PrivacyUrl()); }
void OpenHyperlinks::TouchDC() { System::Current().OpenAddress(Links::DiscordLink()); }
