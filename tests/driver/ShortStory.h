#pragma once

#include <gmock/gmock.h>

#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "tests/driver/Player.h"
#include "tools/driver/Story.h"

// Plays the short story in tests/data/story, whose scenes last a second each.
namespace ShortStory {

struct Scene {
  std::string name;
  double began = 0;
};

// Returns a player at level 8 to whom this task is offered.
Player At(int task, int stars);
// Adds the short story to the game's content. Call this in PlayOptions::adjust.
void Use(Setup& setup);
// Goes to the main screen before it runs `body`.
void Play(PlayOptions options, const std::function<void(Game&)>& body);

const std::vector<Scene>& Scenes();
std::vector<std::string> SceneNames();
// Waits until this scene has been played, and no other scene runs.
void SitThrough(Game& game, const std::string& scene);

// These two return what has been saved so far: what the game would find after a kill.
MySaveSystemDataModel Saved();
int SavedStars();
// Returns the saved state of a quest, whether it is open or completed. Returns -1 if the quest isn't saved.
int SavedState(int quest);

}  // namespace ShortStory
