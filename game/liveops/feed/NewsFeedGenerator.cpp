#include "game/liveops/feed/NewsFeedGenerator.h"

#include "engine/objects/GameObject.h"

REGISTER(NewsFeedGenerator);

void NewsFeedGenerator::Describe(Description<NewsFeedGenerator>& type) {
  type.Field("ResourcePath", &NewsFeedGenerator::ResourcePath);
}

void NewsFeedGenerator::OnStart() { GameObject::Spawn(ResourcePath, &Object()); }
