/*
 * Shows one question and reports when it is pressed. The press goes through the panel controller
 * to the field view, which decides what opens or closes and then calls SelectThis or UnSelectThis.
 * The section itself doesn't remember whether it is open.
 */
#include "game/shell/screens/faq/FAQFieldSection.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/shell/screens/faq/FAQFieldView.h"
#include "game/shell/screens/faq/FAQPanelController.h"

REGISTER(FAQFieldSection);

void FAQFieldSection::Describe(Description<FAQFieldSection>& type) {
  type.Field("arrowImage", &FAQFieldSection::arrowImage)
      .Field("defination", &FAQFieldSection::defination)
      .Field("unselectedColor", &FAQFieldSection::unselectedColor)
      .Field("selectedColor", &FAQFieldSection::selectedColor)
      .Call("OnButton_Clicked", &FAQFieldSection::OnButton_Clicked);
}

void FAQFieldSection::SetInfo(int index, std::string_view defination) {
  this->index = index;
  this->defination->SetText(defination);
}

// Needs the controller's `instance`, which is set when the controller is created, and an index
// from SetInfo.
void FAQFieldSection::OnButton_Clicked() { FAQPanelController::instance->fAQFieldView->ShowTextField(index); }

void FAQFieldSection::SelectThis(SpritePtr arrowSprite) {
  arrowImage->SetSprite(std::move(arrowSprite));
  defination->SetColor(selectedColor);
}

void FAQFieldSection::UnSelectThis(SpritePtr arrowSprite) {
  arrowImage->SetSprite(std::move(arrowSprite));
  defination->SetColor(unselectedColor);
}
