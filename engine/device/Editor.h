#pragma once

// Whether the game runs "inside the editor", where it logs everything and heeds its development switches. It is off
// unless the environment variable MANOR_EDITOR is set, and always off in a release build.
namespace Editor {

bool IsInside();
void SetInside(bool inside);

}  // namespace Editor
