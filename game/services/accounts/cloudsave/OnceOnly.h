#pragma once

#include <vector>

#include "engine/cloud/Document.h"
#include "engine/time/Promise.h"

// What a player buys or is given once and for all, however many devices he has: passes, the coins for allowing
// reminders. A merge may have to wait, say for the window in which he has just paid. This does not, and it leaves all
// else in the copy unread.
namespace OnceOnly {

// With a network, and the copy is that of a player whom this device knows. A sign-out does not change whose it is.
bool CanHear();
// Into the copy, also while another device's work there is unread. False when it did not get there.
Promise<bool> Tell();
// Out of it, before he pays or is paid again. Resolved soon, also when nobody answers.
Promise<> Hear();
// Takes what a copy that has just come says of payments.
void Take(const std::vector<Document>& copy);

}  // namespace OnceOnly
