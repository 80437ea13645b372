# build/content and build/server, shared by all presets. The tool knows best what is out of date, so it always runs.
add_custom_target(content ALL COMMAND ${PROJECT_SOURCE_DIR}/tools/build-content COMMENT "Content" VERBATIM)
