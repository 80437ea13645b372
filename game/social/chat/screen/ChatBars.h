#pragma once

class GameObject;

// Below each chat the buttons and the text entry take each other's place: see the template "chat/view".
namespace ChatBars {

inline constexpr float kFadeSeconds = 0.2f;

// The one that goes takes no more presses from this call on.
void Swap(GameObject& hidden, GameObject& shown);
// Swaps the two without fading.
void Set(GameObject& hidden, GameObject& shown);

}  // namespace ChatBars
