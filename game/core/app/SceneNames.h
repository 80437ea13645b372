#pragma once

// The names of the scenes in content/scenes/.
namespace SceneNames {

inline constexpr char kWelcome[] = "WelcomeScene";
inline constexpr char kPreloader[] = "PreLoader";
inline constexpr char kMain[] = "MainScene";
inline constexpr char kLevel[] = "Match3Scene";
inline constexpr char kLoading[] = "LoadingScene";
inline constexpr char kMinigame[] = "_PingameLevel";
inline constexpr char kQuit[] = "QuitScene";

}  // namespace SceneNames

// The paths of some scenes, for authoring tools.
namespace PathConstants {

inline constexpr char Welcome_Scene_Path_Name[] = "content/scenes/WelcomeScene.json";
inline constexpr char Main_Scene_Parh_Name[] = "content/scenes/MainScene.json";
inline constexpr char Match3Scene_Scene_Parh_Name[] = "content/scenes/Match3Scene.json";
inline constexpr char Preloader_Scene_Parh_Name[] = "content/scenes/PreLoader.json";
inline constexpr char DevelopmentTest_Scene_Path_Name[] = "content/scenes/Showcase.json";

}  // namespace PathConstants
