#pragma once

#include <string>
#include <string_view>

class Image;
class Text;

// The player as the device knows him, for the settings and the user panel.
namespace StoredProfile {

// The account's name, else the one chosen in the story; may be empty.
std::string Name();
// "Player" for a blank one.
void ShowName(Text& label, std::string_view name = Name());
// Until he chooses one, the avatar that a new record gets. 0 stands for his account's photo.
int Avatar();
// A frame's number in the list, or this one, which whoever has bought a pass wears.
inline constexpr int kGoldenFrame = 99;
int Frame();
// What he has chosen, in its place or for later.
int ChosenFrame();
// The number in the list of one that is stored. Buyers could once choose another frame over the golden one, 102 for 2,
// and the golden one itself.
int ListedFrame(int stored);
void ShowAvatar(Image& face, Image& frame);

}  // namespace StoredProfile
