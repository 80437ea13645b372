/*
 * Lets a template fill AllEvents, whose order is kept as listed.
 */
#include "game/shell/shelf/EventsOrdersManage.h"

REGISTER(EventsOrdersManage);

void EventsOrdersManage::Describe(Description<EventsOrdersManage>& type) {
  type.Field("AllEvents", &EventsOrdersManage::AllEvents);
}
