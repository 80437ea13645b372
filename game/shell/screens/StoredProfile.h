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
// Until he chooses one, the avatar that a new record gets. 0 stands for his account's photo; whoever is signed out
// wears the face that he had before it.
int Avatar();
// Before a photo takes its place.
void KeepFace();
// A frame's number in the list, or one of these. Who has bought a pass wears gold until he chooses another frame: that
// one counts from kChosenOverGold.
inline constexpr int kGoldenFrame = 99;
inline constexpr int kChosenOverGold = 100;
bool HasGoldenFrame();
int Frame();
void ShowAvatar(Image& face, Image& frame);

}  // namespace StoredProfile
