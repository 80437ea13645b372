# All external libraries, and what each of them is for. tools/packages.txt lists their Debian packages.

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(GTest REQUIRED)                # the tests
find_library(CCTZ cctz REQUIRED)            # the calendar and the time zones

pkg_check_modules(OUTSIDE REQUIRED
  sdl2                                      # window, touches, the renderer, the sound device
  stb                                       # decodes PNG and JPEG, writes PNG, resizes pictures
  SDL2_mixer                                # mixes sounds
  vorbisfile                                # decodes Ogg Vorbis in small pieces, so that music needs little memory
  freetype2                                 # draws glyphs and their outlines
  harfbuzz                                  # shapes text: kerning, ligatures, Arabic joining
  fribidi                                   # orders right-to-left text
  icu-i18n                                  # searches names by the rules of the player's language
  libunibreak                               # finds out where lines may break, in every script
  RapidJSON                                 # parses JSON
  pugixml                                   # parses XML
  sqlite3                                   # stores preferences and documents, which survive a crash
  physfs                                    # reads folders and zip archives as one tree
  libzstd                                   # unpacks atlas pages, in a fraction of the time that zlib takes
  libcurl                                   # web requests
  libcrypto                                 # digests, ciphers, signatures, and the server's hashes of passwords
)

pkg_check_modules(HTTP REQUIRED cpp-httplib)  # the HTTP of the content server

set(LOUDNESS_LIBRARIES ebur128)              # measures how loud the game is, as broadcasters do

# Only the server for documents needs these. CMake doesn't search for them, because ./play may configure the build
# before ./serve, ./test or ./bench installs them.
#
# That server also uses Boost.Beast for HTTP, which consists of headers only. With it, a waiting request blocks no
# thread.
set(HOST_LIBRARIES
  pq                                        # speaks to PostgreSQL
)

add_library(libraries INTERFACE)
target_include_directories(libraries INTERFACE ${PROJECT_SOURCE_DIR})
target_include_directories(libraries SYSTEM INTERFACE ${OUTSIDE_INCLUDE_DIRS})
target_link_libraries(libraries INTERFACE ${OUTSIDE_LIBRARIES} ${CCTZ} Threads::Threads)
