#include "game/devtools/DevSettings.h"

#include "engine/files/Assets.h"

CHECK_CONTENT(DevSettings::kPath, DevSettings);

DevSettings DevSettings::Get() {
  const auto settings = Assets::Exists<DevSettings>(kPath) ? Assets::Load<DevSettings>(kPath) : nullptr;
  return settings ? *settings : DevSettings();
}

void DevSettings::Describe(Description<DevSettings>& type) {
  type.Field("staffCode", &DevSettings::staffCode)
      .Field("gmailAccount", &DevSettings::gmailAccount)
      .Field("secondGmailAccount", &DevSettings::secondGmailAccount)
      .Field("facebookAccount", &DevSettings::facebookAccount)
      .Field("sheetAddress", &DevSettings::sheetAddress);
}
