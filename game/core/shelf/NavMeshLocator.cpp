/*
 * Makes the two fields known by name and, after they change, fills in a missing surface. Outside
 * development builds, an unnamed surface stays empty.
 */
#include "game/core/shelf/NavMeshLocator.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"

REGISTER(NavMeshLocator);

void NavMeshLocator::Describe(Description<NavMeshLocator>& type) {
  type.Field("NavMeshSurface", &NavMeshLocator::NavMeshSurface)
      .Field("NavMeshData", &NavMeshLocator::NavMeshData)
      .AfterChange(&NavMeshLocator::OnValidate);
}

void NavMeshLocator::OnValidate() {
  if (System::IsDevelopmentBuild() && !NavMeshSurface) NavMeshSurface = &Object();
}
