#pragma once

// What analytics hears of hands-on tasks. Both count one more interaction of the story task that was paid last.
namespace InteractionReport {

void Completed();
void Skipped();

}  // namespace InteractionReport
