#pragma once

class InputField;

// What the chats check before the player can send something. A check that returns false has shown a toast with the
// reason.
namespace ChatChecks {

bool IsOnlineElseSay();
bool IsSignedInElseSay();
// If the server's time is not known yet, also asks the server for it.
bool IsServerTimeKnownElseSay();
// Whether the device's clock is right. Only stickers need this.
bool IsClockRightElseSay();
// Whether the player is online and signed in. Every chat needs this for messages, for requests for lives, and for
// giving lives.
bool MayTakePartElseSay();
// False if the text is blank, or contains characters of two UTF-16 units, such as most emoji. Those are removed from
// the field. Keep the field open then, so that the player can send the rest with the next press. `trimsCleanedEnd` also
// removes the blanks at the end of the rest.
bool CleanAndCheck(InputField& input, bool trimsCleanedEnd = false);

}  // namespace ChatChecks
