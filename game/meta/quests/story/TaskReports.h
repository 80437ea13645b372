#pragma once

#include <initializer_list>

struct MyTask;

// What the analytics hear of a task on its way.
namespace TaskReports {

// The player has pressed a task of this quest; later events carry its code.
void Begin(int questId);
// The event "Task", with each of these parameters set to "1".
void Send(std::initializer_list<const char*> flags);
void Completed(const MyTask& task, int uniqueTaskNo);

}  // namespace TaskReports
