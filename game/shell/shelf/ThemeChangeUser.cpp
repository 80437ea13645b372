/*
 * Makes the list of theme changers settable from a template; the switching itself happens
 * elsewhere.
 */
#include "game/shell/shelf/ThemeChangeUser.h"

REGISTER(ThemeChangeUser);

void ThemeChangeUser::Describe(Description<ThemeChangeUser>& type) {
  type.Field("ThemeChangeAr", &ThemeChangeUser::ThemeChangeAr);
}
