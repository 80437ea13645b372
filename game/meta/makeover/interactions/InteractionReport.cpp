#include "game/meta/makeover/interactions/InteractionReport.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/ports/TaskReportPort.h"

namespace {

std::string NextInteraction() { return std::to_string(++TaskReportPort::TaskIteration); }

void ReportInteraction(std::string name, std::string value) {
  TaskReportPort::Get().TaskEvent({{"Area_No", std::to_string(MyDB::GetIntData(DBKeys::ActiveAreaNo))},
                                   {"taskno", TaskReportPort::TaskId},
                                   {std::move(name), std::move(value)}});
}

}  // namespace

void InteractionReport::Completed() { ReportInteraction("Interaction_" + NextInteraction(), "1"); }

void InteractionReport::Skipped() { ReportInteraction("Task_Interaction_Skip", NextInteraction()); }
