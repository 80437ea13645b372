#pragma once

// Call this when the player presses a button that needs the network. Without a network, shows a toast that says so and
// returns false.
bool IsOnlineElseSay();
