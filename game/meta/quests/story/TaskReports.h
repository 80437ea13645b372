#pragma once

#include <initializer_list>

struct MyTask;

// Tells the analytics how the player gets on with a task.
namespace TaskReports {

void Begin(int taskId);
// Call this when the scene after a task begins. All events that follow then name this task's quest. The player may have
// paid the task in an earlier session.
void Follow(int taskId);
// Sends the event "Task". Each flag becomes a parameter with the value "1".
void Send(std::initializer_list<const char*> flags);
void Completed(const MyTask& task, int uniqueTaskNo);

}  // namespace TaskReports
