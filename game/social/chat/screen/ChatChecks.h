#pragma once

class InputField;

// What the chats test before they send. Each that fails tells the player why.
namespace ChatChecks {

bool IsOnline();
bool IsSignedIn();
// Asks for the server's time while it is not known.
bool IsServerTimeKnown();
// Only stickers ask for it.
bool IsClockRight();
// Online and signed in: one rule for whatever he says, asks for or gives in any chat.
bool MayTakePart();
// Not blank, and without the characters beyond the basic plane, which it takes out of the field. Whoever asks leaves
// the field open then: the next press sends the rest.
bool IsSendable(InputField& input, bool trimsCleanedEnd = false);

}  // namespace ChatChecks
