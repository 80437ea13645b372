#pragma once

// For a button that needs the network: false, after a toast that says so, while there is none.
bool IsOnlineElseSay();
