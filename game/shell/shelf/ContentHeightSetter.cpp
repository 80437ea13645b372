/*
 * Sets a widget's height to another widget's height plus a whole-number offset each time
 * OnSetObjectHeight is called. Later changes of the other widget have no effect until the next
 * call.
 */
#include "game/shell/shelf/ContentHeightSetter.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(ContentHeightSetter);

void ContentHeightSetter::Describe(Description<ContentHeightSetter>& type) {
  type.Field("targetRectTransform", &ContentHeightSetter::targetRectTransform)
      .Field("heightOffset", &ContentHeightSetter::heightOffset)
      .Field("myRectTranform", &ContentHeightSetter::myRectTranform)
      .Call("OnSetObjectHeight", &ContentHeightSetter::OnSetObjectHeight);
}

void ContentHeightSetter::OnSetObjectHeight() {
  if (myRectTranform) myRectTranform->SetHeight(targetRectTransform->Height() + float(heightOffset));
}

void ContentHeightSetter::OnEnabled() {
  // A Rect set in the template takes precedence; the one on this object is only a fallback.
  if (!myRectTranform) myRectTranform = Object().Get<Rect>();
}
