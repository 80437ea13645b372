#pragma once

// Reports to analytics that the player has completed or skipped a part of a hands-on task. Each report gets the next
// number. The numbers are counted for the story task that was paid last.
namespace InteractionReport {

void Completed();
void Skipped();

}  // namespace InteractionReport
