#pragma once

#include <initializer_list>

struct MyTask;

// What the analytics hear of a task on its way.
namespace TaskReports {

void Begin(int taskId);
// The task's scene begins, with the work in it; it may be another session by now. The events that follow carry the code
// of its quest.
void Follow(int taskId);
// The event "Task", with each of these parameters set to "1".
void Send(std::initializer_list<const char*> flags);
void Completed(const MyTask& task, int uniqueTaskNo);

}  // namespace TaskReports
