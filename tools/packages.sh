# Sourced by the commands at the root: installs the system packages that a fresh machine lacks.

# Names all packages that are missing; needs nothing but dpkg.
missing_packages() {
    for package in "$@"; do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || echo "$package"
    done
}

need_packages() {
    command -v apt-get >/dev/null || return 0
    local missing
    missing=$(missing_packages "$@" | tr '\n' ' ')
    [ -n "$missing" ] || return 0
    local root=""
    if [ "$(id -u)" -ne 0 ]; then
        root="sudo -n"
        if ! sudo -n true 2>/dev/null; then
            echo "Please install what is missing: sudo apt-get install $missing" >&2
            exit 1
        fi
    fi
    echo "Installing $missing"
    { $root apt-get update -qq && DEBIAN_FRONTEND=noninteractive $root apt-get install -y -qq --no-install-recommends $missing; } >/dev/null || {
        echo "They can't be installed. Please try: apt-get install $missing" >&2
        exit 1
    }
}

# .NET needs the Unicode library, whose package is named after its version.
need_unicode() {
    command -v apt-get >/dev/null || return 0
    ldconfig -p | grep -q libicuuc && return 0
    need_packages "$(apt-cache search --names-only '^libicu[0-9]+(t64)?$' | sort -V | tail -1 | cut -d' ' -f1)"
}

need_game_packages() {
    need_unicode
    need_packages libfontconfig1 libgl1 libegl1 libgl1-mesa-dri libx11-6 libxext6 libxcursor1 libxi6 libxfixes3 libxrandr2 \
        libxss1 libxkbcommon0 fonts-mplus fonts-noto-cjk fonts-noto-cjk-extra
}
