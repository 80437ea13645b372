#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Takes a sheet into the authors' files, from which the game's collections are made; README.md says which columns.
namespace SheetImport {

// The changed files. A wrong header or cell throws a SheetError, and then nothing is written.
// `kind` is "levels", "characters", "tasks", "dialogues", "makeovers", "animations", or "terms-" and a language's code.
std::vector<std::string> Run(std::string_view kind, std::string_view csv, const std::filesystem::path& content);

}  // namespace SheetImport
