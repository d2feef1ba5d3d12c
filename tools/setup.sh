# Sourced by ./play and ./test: Build [target] installs what is missing, then builds the game into build/.

PACKAGES=(
    g++ cmake ninja-build ccache mold pkg-config
    libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev liblz4-dev
    libpugixml-dev libfast-float-dev nlohmann-json3-dev libfmt-dev libsqlite3-dev libssl-dev
    libcurl4-openssl-dev ca-certificates
    libgtest-dev libbenchmark-dev
    fonts-noto-cjk fonttools
    libegl1 libgles2 libgl1-mesa-dri  # for drawing without a display
)

InstallMissing() {
    local installed
    installed=$(dpkg-query -Wf '${db:Status-Status}\n' "${PACKAGES[@]}" 2>/dev/null | grep -cx installed)
    ((installed >= ${#PACKAGES[@]})) && return
    local root=()
    ((EUID == 0)) || root=(sudo)
    "${root[@]}" apt-get update &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${PACKAGES[@]}"
}

Build() {
    InstallMissing || return
    [[ -f $PROJECT/build/build.ninja ]] || cmake -S "$PROJECT" --preset release || return
    cmake --build "$PROJECT/build" --target "${1:-all}"
}
