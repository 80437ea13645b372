#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Event.h"

// All content files as one tree: the folders of Setup::content, then the mounted bundles. Names include the extension,
// such as "atlases/ui-0.qoi", and can have any letter case. If several places have a file of the same name, the first
// one is used. Exists, Read, List and Origin may be called on workers. To load assets, use Assets instead.
namespace ContentFiles {

bool Exists(std::string_view file);
std::optional<std::string> Read(std::string_view file);
// Returns a function that reads this file each time it is called. A file from a bundle can still be read after the
// bundle was unmounted.
std::function<std::optional<std::string>()> ReaderOf(std::string_view file);
// Returns a null node if the file is missing or broken. A broken file is also reported as a Fault. The nodes know their
// file and line.
Json::Node ReadJson(std::string_view file);

// Returns the files in a folder and its subfolders whose names end with `extension`. They are sorted by name and
// spelled as on the disk. An empty `folder` means the whole tree.
std::vector<std::string> List(std::string_view folder, std::string_view extension = {});
// Raise this with a file's name if you could read the file but its content is broken. Bundles then checks whether the
// file's bundle is damaged.
extern Event<const std::string&> OnUnreadable;

// Returns where a file comes from, such as "content/templates/Popups/LivesPopup.json". Use it in messages. Empty if the
// file is missing.
std::string Origin(std::string_view file);

// Adds the files of a zip archive to the tree. Returns false if Archive::Open refuses the archive. Mounting an archive
// again changes nothing, and one Unmount removes it.
bool Mount(const std::filesystem::path& archive);
void Unmount(const std::filesystem::path& archive);
// The first returns the names of all files in a mounted archive, the second reads one of them. These two find the
// archive's own files, even if the tree has others with the same names.
std::vector<std::string> ListIn(const std::filesystem::path& archive);
std::optional<std::string> ReadIn(const std::filesystem::path& archive, std::string_view file);

// Looks for new files on the disk, and for changes in those that have been read.
void Refresh();
// Returns true if files may have changed on the disk since the last call. Call Refresh then. Always false if Open was
// called without `watch`.
bool MayHaveChanged();
// Returns a number that grows whenever files may have been added, removed or changed. If you keep an index of files,
// rebuild it then.
int Version();

// App calls these two when it starts and ends.
void Open(const std::vector<std::filesystem::path>& folders, bool watch = false);
void Close();
// For Assets. Returns the files that have changed or disappeared since they were read, with their names in lower case.
// Each change is returned only once.
std::vector<std::string> TakeChanged();

}  // namespace ContentFiles
