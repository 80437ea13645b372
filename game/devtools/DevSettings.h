#pragma once

#include <optional>
#include <string>

#include "engine/objects/Description.h"

// content/settings/devtools.json.
struct DevSettings {
  static constexpr char kPath[] = "settings/devtools";

  // Empty ones when the file is missing.
  static DevSettings Get();
  static void Describe(Description<DevSettings>& type);

  // Without one no code fits.
  std::optional<int> staffCode;
  std::string gmailAccount;
  std::string secondGmailAccount;
  std::string facebookAccount;
  // Ends in "/".
  std::string sheetAddress;
};
