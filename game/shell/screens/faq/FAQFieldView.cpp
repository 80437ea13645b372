/*
 * Fills a reusable list of question sections from the selected topic and shows one answer at a
 * time. OnViewSelect stores the questions and answers before SetView reads them. A press then
 * arrives in ShowTextField, which updates the sections and moves the shared answer label.
 */
#include "game/shell/screens/faq/FAQFieldView.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "game/shell/screens/faq/FAQFieldSection.h"

REGISTER(FAQFieldView);

void FAQFieldView::Describe(Description<FAQFieldView>& type) {
  type.Field("headerText", &FAQFieldView::headerText)
      .Field("content", &FAQFieldView::content)
      .Field("sections", &FAQFieldView::sections)
      .Field("textFieldText", &FAQFieldView::textFieldText)
      .Field("arrowUp", &FAQFieldView::arrowUp)
      .Field("arrowDown", &FAQFieldView::arrowDown);
}

void FAQFieldView::OnViewSelect(std::string_view heading, const FAQReader::Dict& plistElement) {
  keys = plistElement.Key;
  values = plistElement.String;
  headerText->SetText(heading);
  SetView();
}

void FAQFieldView::SetView() {
  while (sections.size() < keys.size())
    sections.emplace_back(sections.at(0)->Object().Copy(content).Get<FAQFieldSection>());
  for (size_t i = 0; i < sections.size(); ++i) {
    // Spare sections are hidden and kept for longer topics. With 8 sections and 5 questions,
    // sections 5 to 7 are hidden.
    sections[i]->Object().SetActive(i < keys.size());
    if (i >= keys.size()) continue;
    sections[i]->SetInfo(int(i), keys[i]);
    sections[i]->UnSelectThis(arrowDown);
  }
  currentSelected = nullptr;
  HideTextField();
}

void FAQFieldView::ShowTextField(int index) {
  // The selection is cleared before the comparison below, so pressing the open question leaves
  // none selected.
  const Ref<FAQFieldSection> open = std::exchange(currentSelected, nullptr);
  if (open) open->UnSelectThis(arrowDown);
  if (open.Get() == sections.at(index).Get()) return HideTextField();
  currentSelected = sections[index];
  currentSelected->SelectThis(arrowUp);
  SetTextField(index);
}

void FAQFieldView::SetTextField(int index) {
  // Hiding comes first, so a question without an answer doesn't leave the previous answer visible.
  HideTextField();
  if (index >= std::ssize(values)) return;
  GameObject& answer = textFieldText->Object();
  // The label leaves its old place first, because there it could push the question's sibling
  // number up by one. With the label at 1 and the question at 2, the question becomes 1 and the
  // label goes to 2.
  answer.SetSibling(-1);
  textFieldText->SetText(values[index]);
  answer.SetSibling(sections.at(index)->Object().Sibling() + 1);
  answer.SetActive(true);
  Layout::SettleNow(*content);
}

void FAQFieldView::HideTextField() { textFieldText->Object().SetActive(false); }
