/*
 * Connects the localised label base class to a Text component. Without such a component, reading
 * gives an empty text and writing does nothing.
 */
#include "game/shell/localisation/GameLocalizedLabelUI.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"

REGISTER(GameLocalizedLabelUI);

void GameLocalizedLabelUI::Describe(Description<GameLocalizedLabelUI>& type) {
  type.Base<LocalizationLabelBase>().Field("m_txtComponent", &GameLocalizedLabelUI::m_txtComponent);
}

std::string GameLocalizedLabelUI::GetTextString() const { return m_txtComponent ? m_txtComponent->GetText() : ""; }

void GameLocalizedLabelUI::SetTextString(std::string_view text) {
  if (m_txtComponent) m_txtComponent->SetText(text);
}

void GameLocalizedLabelUI::SetFont(std::string_view name) {
  // Without a Text the name isn't remembered either, so GetTextFont keeps its old value.
  if (!m_txtComponent) return;
  font = name;
  m_txtComponent->SetFont(name);
}

void GameLocalizedLabelUI::Initilized() {
  // Looked up before the base class runs, so that the setters already have their target if they
  // are called from there.
  if (!m_txtComponent) m_txtComponent = Object().Get<Text>();
  LocalizationLabelBase::Initilized();
  isInitialized = m_txtComponent;
}
