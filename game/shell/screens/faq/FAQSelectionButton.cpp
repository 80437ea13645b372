/*
 * Holds one topic's heading and questions and shows its name and icon. A press passes the whole
 * button to the panel controller, which reads the data from it and calls SelectButton here and
 * UnselectButton on the button selected before. The button doesn't store whether it is selected.
 */
#include "game/shell/screens/faq/FAQSelectionButton.h"

#include "engine/ui/Image.h"
#include "game/shell/screens/faq/FAQPanelController.h"

REGISTER(FAQSelectionButton);

namespace {

constexpr Color kUnselectedColor = Color::Rgb(0x953e20);

}  // namespace

void FAQSelectionButton::Describe(Description<FAQSelectionButton>& type) {
  type.Field("baseImage", &FAQSelectionButton::baseImage)
      .Field("text", &FAQSelectionButton::text)
      .Field("Icon", &FAQSelectionButton::Icon)
      .Field("outline", &FAQSelectionButton::outline)
      .Field("plain", &FAQSelectionButton::plain)
      .Call("OnButton_Clicked", &FAQSelectionButton::OnButton_Clicked);
}

void FAQSelectionButton::Initialize(int index, std::string heading, FAQReader::Dict plistElement,
                                    SpritePtr iconSprite) {
  this->index = index;
  this->heading = std::move(heading);
  this->plistElement = std::move(plistElement);
  // The label reads the field, because the parameter of the same name has just been moved from.
  text->SetText(this->heading);
  Icon->SetSprite(std::move(iconSprite));
}

// Initialize must have run, since the controller tells buttons apart by their index.
void FAQSelectionButton::OnButton_Clicked() { FAQPanelController::instance->ShowField(*this); }

void FAQSelectionButton::SelectButton(SpritePtr sprite) {
  baseImage->SetSprite(std::move(sprite));
  text->SetStyle(outline.name);
  text->SetColor(Color::White());
}

void FAQSelectionButton::UnselectButton(SpritePtr sprite) {
  baseImage->SetSprite(std::move(sprite));
  text->SetStyle(plain.name);
  text->SetColor(kUnselectedColor);
}
