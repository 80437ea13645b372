#pragma once

#include <optional>
#include <string>

#include "engine/objects/Description.h"

// The settings for developers, from content/settings/devtools.json.
struct DevSettings {
  static constexpr char kPath[] = "settings/devtools";

  // Returns empty settings if the file is missing.
  static DevSettings Get();
  static void Describe(Description<DevSettings>& type);

  // The code that opens the staff panel. If it is missing, the panel can't be opened.
  std::optional<int> staffCode;
  std::string gmailAccount;
  std::string secondGmailAccount;
  std::string facebookAccount;
  // The address of the designers' online spreadsheets. Ends in "/".
  std::string sheetAddress;
};
