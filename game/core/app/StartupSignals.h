#pragma once

// A scene's loader has its scene ready. The preloader offers the play button; the loading curtain opens.
struct SceneReadySignal {};

// The main scene's session start has finished; the popups that open by themselves may begin.
struct MainSceneLoaderCompleteSignal {};

struct LoadingSceneAnimationFinishedSignal {};
