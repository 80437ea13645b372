/*
 * Sends one analytics event for each completed or skipped part, with the active area, the current
 * task id and the next number of a counter that both kinds share. A completion puts the number in
 * the parameter's name, a skip puts it in the value.
 */
#include "game/meta/makeover/interactions/InteractionReport.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/services/analytics/events/ByteBrewEvents.h"

namespace {

std::string NextInteraction() { return std::to_string(++ByteBrewEvents::TaskIteration); }

void ReportInteraction(std::string name, std::string value) {
  ByteBrewEvents::TaskEvent({{"Area_No", std::to_string(MyDB::GetIntData(DBKeys::ActiveAreaNo))},
                             {"taskno", ByteBrewEvents::TaskId},
                             {std::move(name), std::move(value)}});
}

}  // namespace

void InteractionReport::Completed() { ReportInteraction("Interaction_" + NextInteraction(), "1"); }

void InteractionReport::Skipped() { ReportInteraction("Task_Interaction_Skip", NextInteraction()); }
