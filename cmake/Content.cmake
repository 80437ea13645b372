# Makes build/content and build/server, which all presets share. This runs in every build, because only the tool itself
# knows what is out of date.
add_custom_target(content ALL COMMAND ${PROJECT_SOURCE_DIR}/tools/build-content COMMENT "Content" VERBATIM)
