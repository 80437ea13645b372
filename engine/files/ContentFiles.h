#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Event.h"

// The folders of Setup::content and the mounted bundles as one tree of files. A file is named with its extension,
// "atlases/ui-0.qoi", in any letter case. Of two files with one name the earlier folder's holds; bundles come last.
// Exists, Read, List and Origin may be called from workers. Game code goes through Assets instead.
namespace ContentFiles {

bool Exists(std::string_view file);
std::optional<std::string> Read(std::string_view file);
// Reads that file whenever it is called, of a bundle also after this is unmounted.
std::function<std::optional<std::string>()> ReaderOf(std::string_view file);
// A missing file gives a null node; so does a broken one, which is a fault. The nodes know their file and line.
Json::Node ReadJson(std::string_view file);

// The files in and below a folder ("" for all) whose names end like `extension`, spelt as on the disk, in name order.
std::vector<std::string> List(std::string_view folder, std::string_view extension = {});
// Who cannot use what he has read of a file, because that is broken, raises it.
extern Event<const std::string&> OnUnreadable;

// For messages: "content/templates/Popups/LivesPopup.json". Empty when the file is missing.
std::string Origin(std::string_view file);

// Adds a zip archive to the tree. False when it cannot be read or holds a name that leaves its folder.
// Mounting one twice is harmless, and one Unmount takes it away.
bool Mount(const std::filesystem::path& archive);
void Unmount(const std::filesystem::path& archive);
// The files of a mounted archive, and one of them even where a built-in file hides it.
std::vector<std::string> ListIn(const std::filesystem::path& archive);
std::optional<std::string> ReadIn(const std::filesystem::path& archive, std::string_view file);

// Looks at the disk again, for new files and for changes of those that have been read.
void Refresh();
// Grows whenever files may have come, gone or changed; who keeps an index of his own builds it anew then.
int Version();

// For App.
void Open(const std::vector<std::filesystem::path>& folders);
void Close();
// For Assets: the files, in lower case, that have changed or gone since they were read. Each is told once.
std::vector<std::string> TakeChanged();

}  // namespace ContentFiles
