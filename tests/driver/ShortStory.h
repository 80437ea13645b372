#pragma once

#include <gmock/gmock.h>

#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "tests/driver/Player.h"
#include "tools/driver/Story.h"

// The story of tests/data/story in the running game. Each of its scenes lasts a second.
namespace ShortStory {

struct Scene {
  std::string name;
  double began = 0;
};

// Somebody at level 8 to whom this task is offered.
Player At(int task, int stars);
// For PlayOptions::adjust.
void Use(Setup& setup);
// The body begins in the main scene.
void Play(PlayOptions options, const std::function<void(Game&)>& body);

const std::vector<Scene>& Scenes();
std::vector<std::string> SceneNames();
// Until that scene has begun and no scene runs.
void SitThrough(Game& game, const std::string& scene);

// What a game that is killed now would find.
MySaveSystemDataModel Saved();
int SavedStars();
// From "qst" or "cqst"; -1 when it is in neither.
int SavedState(int quest);

}  // namespace ShortStory
