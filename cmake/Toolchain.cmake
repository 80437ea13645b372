# How everything is compiled and linked: warnings, the compiler cache, the fast linker, the sanitizers.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -D_GLIBCXX_ASSERTIONS")
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})

# With contracted floating-point operations, the same seed would give different games on different processors.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -ffp-contract=off)
# Failing tests name their source relative to the project. Otherwise they could name the files of another worktree,
# because ccache shares objects between worktrees.
add_compile_options(-fmacro-prefix-map=${PROJECT_SOURCE_DIR}/=)
if(CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
  # The standard library's own stable_sort uses a function that it calls deprecated.
  add_compile_options(-Wno-deprecated-declarations)
  add_compile_options(-Werror -Wno-missing-designated-field-initializers "SHELL:-Xclang -fno-pch-timestamp")
endif()

option(MANOR_SANITIZE "Check addresses and undefined behaviour at run time" OFF)
if(MANOR_SANITIZE)
  # Each test starts the game. Without optimisation, that would take thirty times as long.
  add_compile_options(-O1 -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

option(MANOR_TOGETHER "Compile the sources of a folder as one" ON)

find_program(CCACHE ccache)
if(CCACHE)
  # These settings let all worktrees share what ccache has compiled. For that, compiler commands and generated sources
  # must contain no path that begins above the project folder.
  set(CMAKE_CXX_COMPILER_LAUNCHER
      env CCACHE_DEPEND=1 CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
add_link_options(LINKER:--as-needed)

# Puts the sources of each folder into groups, and compiles each group as one file. This halves the time of a build,
# because the compiler reads the headers once for each group. Sets `groups` to the generated files.
#
# Groups are small, so that a changed source is compiled and tested within seconds. The group of a source depends only
# on its name. So a new source moves no other, unless the folder then needs more groups.
function(group_by_folder)
  foreach(source ${ARGN})
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${PROJECT_SOURCE_DIR})
    cmake_path(GET source PARENT_PATH folder)
    list(APPEND sources_${folder} ${source})
    list(APPEND folders ${folder})
  endforeach()
  list(REMOVE_DUPLICATES folders)
  foreach(folder ${folders})
    list(LENGTH sources_${folder} size)
    set(count 1)
    while(size GREATER 12)
      math(EXPR count "${count} * 2")
      math(EXPR size "${size} / 2")
    endwhile()
    foreach(source ${sources_${folder}})
      cmake_path(GET source FILENAME name)
      string(MD5 hash ${name})
      string(SUBSTRING ${hash} 0 4 hash)
      math(EXPR group "0x${hash} % ${count}")
      set(group ${PROJECT_BINARY_DIR}/together/${folder}/${group}.cpp)
      list(APPEND groups ${group})
      string(APPEND text_${group} "#include \"${source}\"\n")
    endforeach()
  endforeach()
  list(REMOVE_DUPLICATES groups)
  foreach(group ${groups})
    file(CONFIGURE OUTPUT ${group} CONTENT "${text_${group}}")
  endforeach()
  set(groups ${groups} PARENT_SCOPE)
endfunction()

# manor_precompiled(name header)   Precompiles a header. Its path begins at the project's folder.
function(manor_precompiled name header)
  add_library(${name} OBJECT ${PROJECT_SOURCE_DIR}/cmake/Precompiled.cpp)
  target_link_libraries(${name} PUBLIC libraries)
  target_precompile_headers(${name} PRIVATE <${header}>)
  # ccache compares this file instead of the precompiled header. That one contains the path of its worktree, so
  # worktrees couldn't share what depends on it. ccache compares the header's sources anyway.
  file(CONFIGURE OUTPUT CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum CONTENT "${header}")
endfunction()

# manor_objects(name folders... [TOGETHER] [PRECOMPILED target] [EXCEPT pattern])
# Compiles all sources in these folders into an object library. From a static library, the linker would drop the types
# that only register themselves.
function(manor_objects name)
  cmake_parse_arguments(ARG "TOGETHER" "PRECOMPILED;EXCEPT" "" ${ARGN})
  list(TRANSFORM ARG_UNPARSED_ARGUMENTS APPEND /*.cpp OUTPUT_VARIABLE patterns)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${patterns})
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(ARG_EXCEPT)
    list(FILTER sources EXCLUDE REGEX ${ARG_EXCEPT})
  endif()
  if(ARG_TOGETHER AND MANOR_TOGETHER)
    group_by_folder(${sources})
    set(sources ${groups})
  endif()
  add_library(${name} OBJECT ${sources} ${PROJECT_SOURCE_DIR}/cmake/Precompiled.cpp)
  if(NOT ARG_PRECOMPILED)
    set(ARG_PRECOMPILED precompiled)
  endif()
  target_link_libraries(${name} PUBLIC libraries)
  target_precompile_headers(${name} REUSE_FROM ${ARG_PRECOMPILED})
endfunction()

# manor_program(name MAIN source OBJECTS object-libraries... [LIBRARIES others...])
function(manor_program name)
  cmake_parse_arguments(ARG "" "MAIN" "OBJECTS;LIBRARIES" ${ARGN})
  add_executable(${name} ${ARG_MAIN})
  # The game and the server both run deeds.
  if(game IN_LIST ARG_OBJECTS OR host IN_LIST ARG_OBJECTS)
    list(APPEND ARG_OBJECTS deeds)
  endif()
  target_link_libraries(${name} PRIVATE ${ARG_OBJECTS} ${ARG_LIBRARIES})
endfunction()
