/*
 * Keeps the installation day in the local store and counts whole calendar days from it. Times of
 * day are dropped on both sides, so an installation at 23:50 is one day old at 00:10.
 */
#include "game/shell/screens/device/InstallDayHandler.h"

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

DateTime InstallDayHandler::InstallDate() {
  if (const auto stored = DateTime::Parse(SPrefs::GetString(DBKeys::GameInstalledDate))) return stored->Date();
  const DateTime now = GameUtilities::Now();
  SPrefs::SetString(DBKeys::GameInstalledDate, now.ToText("MM/dd/yyyy HH:mm:ss"));
  return now.Date();
}

int InstallDayHandler::GetDaysTillInstall() { return (GameUtilities::Now().Date() - InstallDate()).Days(); }
