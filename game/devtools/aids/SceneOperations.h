#pragma once

#include <string>

// What a component can be told, without a button for it.
namespace SceneOperations {

// Calls an operation of a running component, written as in a template: "TeamTournamentController.Tst_AddScore". Before
// it come the fields that it works with: "userId=57 addScoreForUser=5". A text may have blanks; a list or a record is
// written as in a template. Gives what is wrong, or nothing.
std::string Run(const std::string& operation, const std::string& fields = {});

}  // namespace SceneOperations
