# Functions that install missing packages and build. ./play, ./serve, ./test, ./bench and commands in tools/ source this
# file.
#
# Nothing here may read standard input or write to standard output, because the game uses both. Messages go to standard
# error.

top=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

# The first list has the packages that only the server is built with. The second one adds what ./test and ./bench need:
# a database and nginx for the server, and a library that measures loudness.
server_packages=(libpq-dev libboost1.81-dev)
test_packages=("${server_packages[@]}" postgresql-15 nginx openssl libebur128-dev)
more_packages=()

fail() {
  echo "$*" >&2
  exit 1
}

# show_help FILE WORD...   If a word is --help or -h, prints the file and exits, before anything is installed or built.
show_help() {
  local word
  for word in "${@:2}"; do
    [[ $word != --help && $word != -h ]] || exec cat "$top/$1"
  done
}

# check_options FILE WORD...   Does the same. Also exits with an error if a word is an option that is not in the file.
check_options() {
  show_help "$@"
  local help word
  help=$(<"$top/$1")
  for word in "${@:2}"; do
    [[ $word != --* || $help =~ [[:space:]]"$word"[[:space:]] ]] && continue
    echo "There is no option \"$word\". $0 --help lists them." >&2
    exit 2
  done
}

# read_arguments WORD...   Reads --debug and --sanitize. Sets `preset`, `programs` (the build folder of that preset) and
# `arguments` (all other words).
read_arguments() {
  preset=release
  arguments=()
  local word
  for word in "$@"; do
    case $word in
      --debug | --sanitize) preset=${word#--} ;;
      *) arguments+=("$word") ;;
    esac
  done
  programs=$top/build/$preset
}

# install_missing PACKAGE...   Installs those of the Debian packages that are missing.
install_missing() {
  command -v dpkg-query >/dev/null || return 0 # this is not Debian, so the build will say what is missing
  local installed package missing=() as_root=()
  installed=$(dpkg-query --show --showformat='${db:Status-Status}:${Package} ' "$@" 2>/dev/null || true)
  for package in "$@"; do
    [[ " $installed" == *" installed:$package "* ]] || missing+=("$package")
  done
  ((${#missing[@]})) || return 0

  if ((EUID == 0)); then
    echo "Installing the Debian packages that the game is built with: ${missing[*]}" >&2
  else
    command -v sudo >/dev/null || fail "Packages are missing and there is no sudo. As root: apt-get install ${missing[*]}"
    echo "Using sudo to install the Debian packages that the game is built with: ${missing[*]}" >&2
    as_root=(sudo)
  fi
  local apt=("${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300)
  "${apt[@]}" update </dev/null >&2 || true # the source that failed may have none of our packages
  "${apt[@]}" install -y --no-install-recommends "${missing[@]}" </dev/null >&2 || fail "The packages could not be installed."
}

install_build_packages() {
  local wanted
  mapfile -t wanted < <(sed -E 's/[[:space:]]*(#.*)?$//; /^$/d' "$top/tools/packages.txt")
  command -v npm >/dev/null || wanted+=(nodejs npm) # otherwise Debian's Node.js would replace one from elsewhere
  [[ $preset != sanitize ]] || wanted+=(libclang-rt-19-dev llvm-19)
  install_missing "${wanted[@]}" "${more_packages[@]}"
}

# Configures the build folder, if that is necessary. If somebody has copied the whole project, its build folder still
# has the path of the old project, and would build there.
configure() {
  local home='' said
  [[ ! -f $programs/CMakeCache.txt ]] || home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$programs/CMakeCache.txt")
  [[ ! -f $programs/build.ninja || ! $home -ef $top ]] || return 0
  said=$(cmake --fresh -S "$top" --preset "$preset" 2>&1) || fail "$said"
}

# Prints ninja's output without the steps that run in every build. On a terminal, the progress stays on one line.
# Mistakes in the content are printed last, because ninja may go on compiling code after them.
report_progress() {
  local line clear='' step_end='\n' is_content=false faults=''
  if [[ -t 2 ]]; then
    clear='\r\033[K'
    step_end=''
  fi
  while IFS= read -r line; do
    case $line in
      'FAILED: CMakeFiles/content '*) is_content=true ;;
      'FAILED: '* | \[[0-9]* | 'ninja: '*) is_content=false ;;
      *' && '*/tools/build-content) continue ;;
      *) ! $is_content || faults+=$line$'\n' ;;
    esac
    ! $is_content || continue
    case $line in
      'ninja: Entering'* | 'ninja: no work'* | 'ninja: build stopped'* | \[*'] Re-checking globbed'* | \[*'] Content') ;;
      \[[0-9]*) printf "$clear%.79s$step_end" "$line" ;;
      *) printf "$clear%s\n" "$line" ;;
    esac
  done
  printf '%b%s' "$clear" "$faults"
}

run_ninja() {
  NINJA_STATUS='[%f/%t] ' ninja -C "$programs" "$@" 2>&1 9>&- | report_progress
  ((PIPESTATUS[0] == 0)) && return
  report_other_faults
  fail "The build failed."
}

# If some content can't be made, the build stops before it runs check-content. This function runs it nevertheless, so
# that authors see all their mistakes at once. It leaves out what has already been reported, or only follows from that.
#
# If check-content is older than the code, it isn't run. It would call everything unknown that the new code brings.
report_other_faults() {
  local told others steps
  [[ -x $programs/check-content ]] && ! told=$("$top/tools/build-content" 2>&1) || return 0
  # A dry run of build.ninja itself would stop at the step that renews this file. So another file includes it.
  steps=$(ninja -C "$programs" -n -f <(echo 'include build.ninja') check-content 9>&- 2>&1) || return 0
  [[ $steps != *CXX* ]] || return 0
  others=$(cd "$top" && "$programs/check-content" 2>&1) && return
  others=$(grep -v ' in the content$' <<<"$others" | grep -vFf <(grep -oE '^[^ :]+:[0-9]+:' <<<"$told")) || return 0
  printf 'More mistakes. Some of these may be gone when those above are corrected:\n%s\n' "$others" >&2
}

# Checks all content files with the code that also reads them in the game. This is skipped if neither the files nor the
# code have changed since the last check without faults.
check_content() {
  run_ninja check-content
  local passed=$programs/content-checked
  local watched=("$top/content" "$top/build/content-record.json" "$programs/check-content")
  [[ ! -f $passed || -n $(find "${watched[@]}" -newer "$passed" -print -quit) ]] || return 0
  touch "$passed.new"
  (cd "$top" && "$programs/check-content") || fail "The content has faults."
  mv "$passed.new" "$passed"
}

# build TARGET...   Installs what is missing, makes the content, and builds these targets. Prints nothing if everything
# is up to date.
build() {
  install_build_packages
  mkdir -p "$programs"
  {
    flock 9
    configure
    run_ninja content "$@"
    check_content
  } </dev/null >&2 9>"$programs/build.lock"
}
