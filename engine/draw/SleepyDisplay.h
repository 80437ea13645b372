#pragma once

struct SDL_Window;

// Lets the screen go to sleep again. Needed because on some desktops SDL tells the X server itself to keep the screen
// awake, and never takes that back. Does nothing on other desktops.
void LetXServerSleep(SDL_Window& window);
