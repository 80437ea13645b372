/*
 * Counts presses down and switches the reporter on when the count runs out.
 */
#include "game/shell/widgets/CheatReporterBtn.h"

#include "game/shell/widgets/LiveReporter.h"

REGISTER(CheatReporterBtn);

void CheatReporterBtn::Describe(Description<CheatReporterBtn>& type) {
  type.Field("maxClickCount", &CheatReporterBtn::maxClickCount)
      .Call("CheateBtnClicked", &CheatReporterBtn::CheateBtnClicked);
}

void CheatReporterBtn::CheateBtnClicked() {
  // From 5, four presses leave 4, 3, 2 and 1 and return; the fifth reaches 0.
  if (--maxClickCount > 0) return;
  maxClickCount = kPresses;
  if (LiveReporter::instance) LiveReporter::instance->ReporterOn(true);
}
