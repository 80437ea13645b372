/*
 * Turns a click on a text into a web page. OnClicked finds the camera that draws the text, asks
 * the text for the link under the finger, and chooses a Touch method by camera and link ID. Clicks
 * beside a link, or on a text drawn by some other camera, end without a message.
 */
#include "game/shell/shelf/OpenHyperlinks.h"

#include "engine/device/System.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/globals/Links.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"

REGISTER(OpenHyperlinks);

void OpenHyperlinks::Describe(Description<OpenHyperlinks>& type) {
  type.Field("myText", &OpenHyperlinks::myText)
      .Call("TouchTAD", &OpenHyperlinks::TouchTAD)
      .Call("TouchPP", &OpenHyperlinks::TouchPP)
      .Call("TouchDC", &OpenHyperlinks::TouchDC);
}

void OpenHyperlinks::OnClicked(const Touch& touch) {
  const Camera* const camera = DrawOrder::CameraOf(myText->Object());
  if (!camera) return;
  const bool isMain = camera->Object().Tag() == DBKeys::TAG_MAIN_CAMERA;
  if (!isMain && camera->Object().Tag() != DBKeys::TAG_UI_CAMERA) return;
  // The text is searched at a place in the world, so the touch must be converted by the camera
  // that draws this text.
  const std::optional<std::string> link = myText->LinkAt(camera->ScreenToWorld(touch.position));
  if (!link) return;
  // The tags contain the single quotes, so an ID without them wouldn't match. A known ID under the
  // wrong camera, such as 'DC' under the main camera, falls through to the message below.
  if (isMain && *link == termsAndConditionTag) return TouchTAD();
  if (isMain && *link == privacyPolicyTag) return TouchPP();
  if (!isMain && *link == discordLinkTag) return TouchDC();
  DebugClass::DebugMessageWithColor("Not Found Link ID " + *link, "yellow");
}

void OpenHyperlinks::TouchTAD() { System::Current().OpenAddress(Links::TermsOfServiceUrl()); }
void OpenHyperlinks::TouchPP() { System::Current().OpenAddress(Links::PrivacyUrl()); }
void OpenHyperlinks::TouchDC() { System::Current().OpenAddress(Links::DiscordLink()); }
