/*
 * Registers the services that report events and errors. ProjectInstaller runs this before its
 * other installers. Keep the two providers below the four handlers: they are created after them
 * and disposed of before them.
 */
#include "game/app/Installers.h"
#include "game/services/analytics/AnalyticsProvider.h"
#include "game/services/analytics/LevelReportProvider.h"
#include "game/services/analytics/events/ByteBrewHandler.h"
#include "game/services/analytics/playdata/FirebaseTestEventController.h"
#include "game/services/analytics/reports/ExceptionManager.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"

void AnalyticsInstaller::Install(Container& container) {
  container.Bind<FirebaseAnalyticsEntryFile>().OnNewObject().AtStart();
  container.Bind<ExceptionManager>().OnNewObject().AtStart();
  container.Bind<ByteBrewHandler>().OnNewObject().AtStart();
  container.Bind<FirebaseTestEventController>().OnNewObject().AtStart();
  container.Bind<AnalyticsProvider>().AtStart();
  container.Bind<LevelReportProvider>().AtStart();
}
