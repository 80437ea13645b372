#pragma once

#include <string>
#include <string_view>

class Image;
class Text;

// The player's name and picture, read from the local store.
namespace StoredProfile {

// Returns the account's name, or else the name that the player chose in the story. Can be empty.
std::string Name();
// Writes `name` into the label. If it is empty or has no visible letters, writes "Player" instead.
void ShowName(Text& label, std::string_view name = Name());
// Returns the number of the player's avatar. 0 is the photo of their account; 1 is what new players have.
int Avatar();
// The number of the golden frame, which players get with a season pass. All other numbers are places in the list of
// frames.
inline constexpr int kGoldenFrame = 99;
// Returns the number of the frame that the player's picture has now: the golden one, or else ChosenFrame.
int Frame();
// Returns the frame that the player has chosen, even if the golden frame is shown instead.
int ChosenFrame();
// Converts a stored frame number into a place in the list of frames. Players with a season pass could once choose a
// frame too, which was stored as 100 plus its place, for example 102 for 2. The golden frame (99) becomes 0.
int ListedFrame(int stored);
void ShowAvatar(Image& face, Image& frame);

}  // namespace StoredProfile
