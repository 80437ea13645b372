#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Imports a sheet into the authors' files, from which the game's collections are made. README.md lists the columns.
namespace SheetImport {

// Returns the paths of the changed files. Throws a SheetError if a header or cell is wrong, and then writes nothing.
// `kind` is "levels", "characters", "tasks", "dialogues", "makeovers", "animations", or "terms-" and the code of a
// language.
std::vector<std::string> Run(std::string_view kind, std::string_view csv, const std::filesystem::path& content);

}  // namespace SheetImport
