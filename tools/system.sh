# System dependencies of play and test. Only Linux needs any.

LIBRARIES=(libGL.so.1 libX11.so.6 libXrandr.so.2 libXinerama.so.1 libXcursor.so.1 libXi.so.6)
PACKAGES=(libgl1 libgl1-mesa-dri libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6)
SCREEN_PROCESS=

# Installs packages if we have permission, otherwise prints the command to run.
install_packages() {
    local command="apt-get install -y --no-install-recommends $*"
    if [[ ! -x $(command -v apt-get) ]]; then
        echo "Please install these with your system's package manager: $*" >&2
        return 1
    fi
    if [[ $(id -u) -eq 0 ]]; then
        echo "Installing $*"
        { apt-get update -q && DEBIAN_FRONTEND=noninteractive $command; } >/dev/null
    elif sudo -n true 2>/dev/null; then
        echo "Installing $*"
        { sudo -n apt-get update -q && sudo -n DEBIAN_FRONTEND=noninteractive $command; } >/dev/null
    else
        echo "System packages are missing. Please run: sudo $command" >&2
        return 1
    fi
}

need_libraries() {
    [[ $(uname) == Linux ]] || return 0
    local known library
    known=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p)
    for library in "${LIBRARIES[@]}"; do
        if [[ $known != *"$library"* ]]; then
            install_packages "${PACKAGES[@]}"
            return
        fi
    done
}

# Japanese, Korean and Chinese use system fonts. Other languages don't need them.
need_fonts() {
    [[ $(uname) == Linux ]] || return 0
    local fonts
    fonts=$(find /usr/share/fonts /usr/local/share/fonts ~/.local/share/fonts ~/.fonts \( -iname '*CJK*' -o -iname 'SourceHanSans*' -o -iname 'wqy*' \) -print -quit 2>/dev/null || true)
    [[ -n $fonts ]] || install_packages fonts-noto-cjk || echo "Asian languages will lack glyphs until then" >&2
}

# Prints a folder for temporary files, in memory if there is plenty of it.
find_quick_folder() {
    local free
    free=$(df -k /dev/shm 2>/dev/null | awk 'END { print $4 + 0 }')
    if [[ -w /dev/shm && $free -gt 6000000 ]]; then echo /dev/shm; else echo "${TMPDIR:-/tmp}"; fi
}

# Starts a virtual display if there is no display; it ends with the script.
need_screen() {
    [[ $(uname) == Linux && -z ${DISPLAY:-}${WAYLAND_DISPLAY:-} ]] || return 0
    [[ -x $(command -v Xvfb) ]] || install_packages xvfb
    local number
    number=$(mktemp)
    Xvfb -displayfd 3 -screen 0 1920x1080x24 -nolisten tcp 3>"$number" >/dev/null 2>&1 &
    SCREEN_PROCESS=$!
    for _ in {1..50}; do
        [[ -s $number ]] && break
        sleep .1
    done
    [[ -s $number ]] || { echo "No virtual screen could be opened" >&2; return 1; }
    export DISPLAY=":$(cat "$number")"
    rm "$number"
    echo "No display found: rendering to the virtual display $DISPLAY"
}

end_screen() {
    [[ -z $SCREEN_PROCESS ]] || kill "$SCREEN_PROCESS"
}
