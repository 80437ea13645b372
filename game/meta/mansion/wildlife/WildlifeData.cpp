/*
 * Binds the names used in the wildlife content to the fields of the records, so a name here and in
 * the content must change together.
 */
#include "game/meta/mansion/wildlife/WildlifeData.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

// This is kPath without its leading "_sources/", so a move of the collection affects both.
CHECK_CONTENT("collections/Wildlife", WildlifeDataCollection);

void WildlifeData::Describe(Description<WildlifeData>& type) {
  type.Field("type", &WildlifeData::type)
      .Field("birdDirection", &WildlifeData::birdDirection)
      .Field("areaId", &WildlifeData::areaId)
      .Field("speed", &WildlifeData::speed)
      .Field("minWaitSeconds", &WildlifeData::minWaitSeconds)
      .Field("maxWaitSeconds", &WildlifeData::maxWaitSeconds)
      .Field("waypoints", &WildlifeData::waypoints);
}

void WildlifeDataCollection::Describe(Description<WildlifeDataCollection>& type) {
  type.Field("wildlifeList", &WildlifeDataCollection::wildlifeList);
}
