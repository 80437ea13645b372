#pragma once

struct SDL_Window;

// Where the desktop has no service for it, SDL asks the X server itself to keep the screen awake, and never takes that
// back. This does; elsewhere it changes nothing.
void LetXServerSleep(SDL_Window& window);
