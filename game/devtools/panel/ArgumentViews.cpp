/*
 * Connects the input widgets of the panel with the arguments they edit. Refreshing carries the
 * argument's state to the widget, and the widget's events write the user's input back into
 * `_target`. The listeners of the toggle and the dropdown are added once at the start and look up
 * `_target` when they run, while the button's listener is replaced at each refresh.
 */
#include "game/devtools/panel/ArgumentViews.h"

#include "game/devtools/cheats/TypedNumber.h"

REGISTER(MansionTestArgumentViewInt);
REGISTER(MansionTestArgumentViewFloat);
REGISTER(MansionTestArgumentViewString);
REGISTER(MansionTestArgumentViewBool);
REGISTER(MansionTestArgumentViewButton);
REGISTER(MansionTestArgumentViewDropdown);
REGISTER(MansionTestArgumentViewInfo);

// An argument without a value shows an empty field, not 0.
void MansionTestArgumentViewInt::RefreshView() { SetText(_target->Value ? Concat(*_target->Value) : ""); }

void MansionTestArgumentViewInt::OnTextChanged(const std::string& text) { _target->Value = TypedNumber<int>(text); }

void MansionTestArgumentViewFloat::RefreshView() { SetText(_target->Value ? Concat(*_target->Value) : ""); }

void MansionTestArgumentViewFloat::OnTextChanged(const std::string& text) { _target->Value = TypedNumber<float>(text); }

void MansionTestArgumentViewBool::Describe(Description<MansionTestArgumentViewBool>& type) {
  type.Base<ArgumentView>().Field("ArgumentToggle", &MansionTestArgumentViewBool::ArgumentToggle);
}

void MansionTestArgumentViewBool::OnStart() {
  ArgumentToggle->OnChanged.Add(this, [this](bool isOn) { _target->Value = isOn; });
}

void MansionTestArgumentViewButton::Describe(Description<MansionTestArgumentViewButton>& type) {
  type.Base<ArgumentView>().Field("ArgumentButton", &MansionTestArgumentViewButton::ArgumentButton);
}

void MansionTestArgumentViewButton::RefreshView() {
  // Without this, every refresh would add the callback again, and one click would run it several
  // times.
  ArgumentButton->OnClick.Clear();
  if (_target->Callback) ArgumentButton->OnClick.Add(this, _target->Callback);
}

void MansionTestArgumentViewDropdown::Describe(Description<MansionTestArgumentViewDropdown>& type) {
  type.Base<ArgumentView>().Field("ArgumentDropdown", &MansionTestArgumentViewDropdown::ArgumentDropdown);
}

// The options are set before the index, because the index refers to a place in the new list.
void MansionTestArgumentViewDropdown::Show(int index) {
  ArgumentDropdown->SetOptions(_target->Options);
  ArgumentDropdown->SetQuietly(index);
}

void MansionTestArgumentViewDropdown::OnStart() {
  ArgumentDropdown->OnChanged.Add(this, [this](int index) {
    // Stored before the callback runs, so that the callback finds the new choice in the argument.
    // If nothing is selected, it gets an empty text.
    _target->Selected = index;
    if (_target->OnValueChanged) _target->OnValueChanged(_target->GetSelected().value_or(""));
  });
}

void MansionTestArgumentViewInfo::Describe(Description<MansionTestArgumentViewInfo>& type) {
  type.Base<ArgumentView>().Field("ArgumentInfo", &MansionTestArgumentViewInfo::ArgumentInfo);
}
