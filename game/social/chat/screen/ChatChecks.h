#pragma once

class InputField;

// What the chats test before they send. Each that fails tells the player why.
namespace ChatChecks {

bool IsOnlineElseSay();
bool IsSignedInElseSay();
// Asks for the server's time while it is not known.
bool IsServerTimeKnownElseSay();
// Only stickers ask for it.
bool IsClockRightElseSay();
// Online and signed in: one rule for whatever he says, asks for or gives in any chat.
bool MayTakePartElseSay();
// Not blank, and without the characters beyond the basic plane, which it takes out of the field. Whoever asks leaves
// the field open then: the next press sends the rest.
bool CleanAndCheck(InputField& input, bool trimsCleanedEnd = false);

}  // namespace ChatChecks
