#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

// One argument of a cheat, which the cheat panel shows and edits.
struct MansionTestArgumentBase {
  virtual ~MansionTestArgumentBase() = default;

  // The argument's label.
  std::string Key;
  std::function<void()> OnChange;
};

// A text that the panel shows, but can't edit.
struct MansionTestArgumentInfo final : MansionTestArgumentBase {
  std::string Value;
};

struct MansionTestArgumentInt final : MansionTestArgumentBase {
  std::optional<int> Value;
};

struct MansionTestArgumentFloat final : MansionTestArgumentBase {
  std::optional<float> Value;
};

struct MansionTestArgumentString final : MansionTestArgumentBase {
  std::string Value;
};

struct MansionTestArgumentBool final : MansionTestArgumentBase {
  bool Value = false;
};

struct MansionTestArgumentButton final : MansionTestArgumentBase {
  std::function<void()> Callback;
};

struct MansionTestArgumentDropdown final : MansionTestArgumentBase {
  std::optional<std::string> GetSelected() const {
    return Selected >= 0 && Selected < int(Options.size()) ? std::optional(Options[size_t(Selected)]) : std::nullopt;
  }

  std::vector<std::string> Options;
  int Selected = 0;
  int Default = 0;
  std::function<void(const std::string&)> OnValueChanged;
};
