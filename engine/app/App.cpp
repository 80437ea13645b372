#include "engine/run/App.h"

#include "engine/audio/Audio.h"
#include "engine/cloud/Cloud.h"
#include "engine/device/System.h"
#include "engine/draw/Screen.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/Preferences.h"
#include "engine/input/HitArea.h"
#include "engine/input/InputFeed.h"
#include "engine/motion/Tweens.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Workers.h"
#include "engine/time/Animated.h"
#include "engine/time/Clock.h"
#include "engine/time/Routines.h"
#include "engine/ui/Layout.h"
#include "engine/web/Web.h"

namespace {

App* current = nullptr;

}  // namespace

Event<bool> App::OnPause;
Event<bool> App::OnFocus;
Event<> App::OnQuit;
Event<> App::OnLowMemory;

App::App(Setup setup) : setup(std::move(setup)) {
  // main() tells whether this is the development build before it creates the App. Keep that, while all other state is
  // reset.
  const bool isDevelopmentBuild = System::IsDevelopmentBuild();
  detail::EndAppStates();
  System::SetDevelopmentBuild(isDevelopmentBuild);
  current = this;
  ContentFiles::Open(this->setup.content, this->setup.watchContent);
  Device::Change(this->setup.device);
}

App::~App() {
  Lifecycle::Quit();
  OnQuit.Raise();
  Routines::StopAll();
  Scenes::DestroyAll();
  Preferences::Save();
  Workers::Stop();
  detail::EndAppStates();
  ContentFiles::Close();
  current = nullptr;
}

App* App::Current() { return current; }

void App::Step(double seconds) {
  if (inBackground) return Clock::PassInBackground(seconds);

  // Pass 1: clocks; answers of workers, web and cloud; sounds; scenes that are loading.
  Clock::Advance(seconds);
  Workers::DeliverAnswers();
  Web::Update();
  Cloud::Update();
  Audio::Update();
  Assets::Watch();
  Scenes::AdvanceLoads();

  // Pass 2: touches and keys.
  Input::Run();

  // Passes 3 and 4: OnStart of new components, OnUpdate of all.
  Lifecycle::Start();
  Lifecycle::Update();

  // Pass 5: routines.
  Routines::ResumeDue();

  // Pass 6: tweens and delayed calls.
  Tweens::Advance();

  // Pass 7: clips, skeletons, particles.
  Animated::AdvanceAll();

  // Still pass 7. Everything has moved, so hit areas can now report what they overlap.
  HitArea::ReportOverlaps();

  // Passes 8 to 10: OnLateUpdate, OnStart of components that are new since pass 3, destruction.
  Lifecycle::LateUpdate();
  Lifecycle::Start();
  Lifecycle::FinishDoomed();
  Scenes::FreeUnloaded();

  // Pass 11: layout.
  Layout::Run();

  // Pass 12: drawing.
  Screen::DrawFrame();

  // Pass 13: routines that wait for the end of the frame.
  Routines::ResumeAtEndOfFrame();

  // Pass 14: the preferences are written.
  Preferences::EndFrame();
}

void App::SetInBackground(bool inBackground) {
  if (this->inBackground == inBackground) return;
  this->inBackground = inBackground;
  if (inBackground) {
    SetFocus(false);
    Lifecycle::Pause(true);
    OnPause.Raise(true);
    Preferences::EndFrame(true);
  } else {
    OnPause.Raise(false);
    Lifecycle::Pause(false);
    SetFocus(true);
  }
}

void App::SetFocus(bool focused) {
  if (this->focused == focused) return;
  this->focused = focused;
  if (focused) OnFocus.Raise(true);
  Lifecycle::Focus(focused);
  if (focused) return;
  InputFeed::Cancel();
  OnFocus.Raise(false);
}

void App::ReportLowMemory() {
  Lifecycle::LowMemory();
  OnLowMemory.Raise();
}
