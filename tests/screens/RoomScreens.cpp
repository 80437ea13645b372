#include "tests/driver/QuickStory.h"
#include "tools/driver/Rooms.h"
#include "tools/driver/Screens.h"

namespace {

// Adds pictures of each room and its guest at three moments of the story.
const bool kRoomScreens = [] {
  struct Stage {
    const char* name;
    int tasksDone;
    int renewedThings;
  };
  constexpr const char* kRooms[] = {"parlour", "kitchen", "music-room", "winter-garden", "attic"};
  constexpr Stage kStages[] = {{"wreck", 0, 0}, {"half", 7, 3}, {"finished", 12, 7}};
  // Includes the task that opens the episode.
  constexpr int kTasksOfAnEpisode = 14;
  for (int episode = 1; episode <= int(std::size(kRooms)); ++episode) {
    const int look = 1 + episode % 3;
    for (const Stage& stage : kStages) {
      Screens::Add(Concat("Room/", kRooms[episode - 1], "-", stage.name), [=](Game& game) {
        QuickStory::HomeAt(game, (episode - 1) * kTasksOfAnEpisode + 1 + stage.tasksDone);
        for (int earlier = 1; earlier <= episode; ++earlier) Rooms::Open(game, earlier);
        Rooms::Furnish(game, stage.renewedThings, look);
      });
    }
  }
  return true;
}();

}  // namespace
