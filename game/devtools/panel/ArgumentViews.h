/*
 * Widgets that each show one argument of a cheat. SetTarget gives a widget its record, writes the
 * key on the label and calls ShowFirst, which by default goes on to RefreshView. From then on the
 * record holds the value: RefreshView copies it to the screen, and the text widgets pass finished
 * input on to OnTextChanged. RefreshView reads the record without a check, so SetTarget has to
 * come first.
 */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/devtools/cheats/MansionTestArguments.h"

// The base of the widgets in the cheat panel. There is one widget for each type of argument.
class ITestArgumentView {
 public:
  virtual ~ITestArgumentView() = default;
  virtual void RefreshView() = 0;
};

template <class Argument>
class ArgumentView : public Component, public ITestArgumentView {
 public:
  using Record = Argument;

  static void Describe(Description<ArgumentView>& type) { type.Field("ArgumentLabel", &ArgumentView::ArgumentLabel); }

  void SetTarget(std::shared_ptr<Record> record) {
    // From here on the code reads `_target`, because the move leaves `record` empty.
    _target = std::move(record);
    ArgumentLabel->SetPlain(_target->Key);
    ShowFirst();
  }

 protected:
  // A hook for the first display only. The dropdown overrides it, to open with another value than
  // the one a later refresh shows.
  virtual void ShowFirst() { RefreshView(); }

  Ref<Text> ArgumentLabel;
  std::shared_ptr<Record> _target;
};

// The base of the widgets with a text field. The argument gets the new value when the developer has finished typing.
template <class Argument>
class MansionTestArgumentViewInputField : public ArgumentView<Argument> {
 public:
  static void Describe(Description<MansionTestArgumentViewInputField>& type) {
    // The word `template` is needed because the type of `type` depends on `Argument`. Without it,
    // the `<` after `Base` would be read as a comparison.
    type.template Base<ArgumentView<Argument>>().Field("InputField", &MansionTestArgumentViewInputField::InputField);
  }

  void SetText(std::string_view text) { InputField->SetQuietly(text); }
  virtual void OnTextChanged(const std::string& text) = 0;

  // OnTextChanged is virtual, so this one registration reaches the override of the concrete
  // widget.
  void OnStart() override { InputField->OnEnded.Add(this, &MansionTestArgumentViewInputField::OnTextChanged); }

 private:
  // The `::` is needed because the member has the same name as its type.
  Ref<::InputField> InputField;
};

class MansionTestArgumentViewInt final : public MansionTestArgumentViewInputField<MansionTestArgumentInt> {
 public:
  void RefreshView() override;
  void OnTextChanged(const std::string& text) override;
};

class MansionTestArgumentViewFloat final : public MansionTestArgumentViewInputField<MansionTestArgumentFloat> {
 public:
  void RefreshView() override;
  void OnTextChanged(const std::string& text) override;
};

class MansionTestArgumentViewString final : public MansionTestArgumentViewInputField<MansionTestArgumentString> {
 public:
  void RefreshView() override { SetText(_target->Value); }
  // Stores the text as it was typed, an empty one included, so there is no input that this widget
  // rejects.
  void OnTextChanged(const std::string& text) override { _target->Value = text; }
};

class MansionTestArgumentViewBool final : public ArgumentView<MansionTestArgumentBool> {
 public:
  static void Describe(Description<MansionTestArgumentViewBool>& type);

  void RefreshView() override { ArgumentToggle->SetQuietly(_target->Value); }
  void OnStart() override;

 private:
  Ref<Toggle> ArgumentToggle;
};

class MansionTestArgumentViewButton final : public ArgumentView<MansionTestArgumentButton> {
 public:
  static void Describe(Description<MansionTestArgumentViewButton>& type);

  void RefreshView() override;

 private:
  Ref<Button> ArgumentButton;
};

// Tells the first display from later ones. With a Default of 0 and a Selected of 2, SetTarget
// leads to Show(0), and a later RefreshView to Show(2).
class MansionTestArgumentViewDropdown final : public ArgumentView<MansionTestArgumentDropdown> {
 public:
  static void Describe(Description<MansionTestArgumentViewDropdown>& type);

  void RefreshView() override { Show(_target->Selected); }
  void OnStart() override;

 private:
  void ShowFirst() override { Show(_target->Default); }
  void Show(int index);

  Ref<Dropdown> ArgumentDropdown;
};

// Only shows its value. It has no handler, so nothing flows from this widget back to the record.
class MansionTestArgumentViewInfo final : public ArgumentView<MansionTestArgumentInfo> {
 public:
  static void Describe(Description<MansionTestArgumentViewInfo>& type);

  void RefreshView() override { ArgumentInfo->SetPlain(_target->Value); }

 private:
  Ref<Text> ArgumentInfo;
};
