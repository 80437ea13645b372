#include "engine/draw/SleepyDisplay.h"

#include <SDL_syswm.h>
#include <dlfcn.h>

void LetXServerSleep([[maybe_unused]] SDL_Window& window) {
#ifdef SDL_VIDEO_DRIVER_X11
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(&window, &info) || info.subsystem != SDL_SYSWM_X11) return;
  // The library that contains this function is already loaded, because SDL uses it.
  using Suspend = void (*)(Display*, int);
  const auto suspend = reinterpret_cast<Suspend>(dlsym(RTLD_DEFAULT, "XScreenSaverSuspend"));
  if (suspend) suspend(info.info.x11.display, 0);
#endif
}
