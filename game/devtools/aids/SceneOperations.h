#pragma once

#include <string>

// Calls operations of components for which the game has no button.
namespace SceneOperations {

// Calls an operation of a component that is running on the screen, for example "TeamTournamentController.Tst_AddScore".
// Sets the component's `fields` before, for example "userId=57 addScoreForUser=5". Texts may contain blanks. Lists and
// records are written as in a template. Returns what went wrong, or an empty text.
std::string Run(const std::string& operation, const std::string& fields = {});

}  // namespace SceneOperations
