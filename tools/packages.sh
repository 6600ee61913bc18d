# Sourced by the commands at the root: checks for .NET, and installs the system packages that are missing.

# These scripts read the messages, too.
export DOTNET_CLI_UI_LANGUAGE=en DOTNET_NOLOGO=1
# Only an administrator can check workloads, and none is used.
export DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1
# HP's computers and Visual Studio's command prompts set this, and .NET would then build something else.
unset PLATFORM Platform

font_packages=(fonts-mplus fonts-noto-cjk fonts-noto-cjk-extra)

has_dotnet() { dotnet --list-sdks 2>/dev/null | grep -q '^10\.'; }

need_dotnet() {
    # Microsoft's script installs it there, but doesn't add it to the path for good.
    has_dotnet || PATH=$HOME/.dotnet:$PATH
    has_dotnet && return
    local found
    found=$(dotnet --list-sdks 2>/dev/null | cut -d' ' -f1 | xargs)
    echo "Please install the .NET 10 SDK: https://dotnet.microsoft.com/download${found:+ (found: $found)}" >&2
    exit 1
}

# openSUSE, Fedora and Arch offer an apt-get, too, but know none of these packages.
has_apt() { dpkg-query -W apt >/dev/null 2>&1; }

# Lists the packages that are missing; needs only dpkg.
missing_packages() {
    local installed
    installed=$(dpkg-query -W -f='${Package} ${db:Status-Status}\n' "$@" 2>/dev/null | sed -n 's/ installed$//p')
    printf '%s\n' "$@" | grep -vxF "$installed"
}

# Runs apt-get. Waits up to ten minutes for other installations to finish.
apt_get() {
    local root=() tries=0 said
    [ "$(id -u)" -eq 0 ] || root=(sudo)
    until said=$("${root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq "$@" 2>&1 >/dev/null); do
        if ! grep -q 'Could not get lock\|Unable to lock' <<<"$said" || [ $((++tries)) -gt 120 ]; then
            echo "$said" >&2
            return 1
        fi
        [ $tries -gt 1 ] || echo "Waiting for another installation to finish"
        sleep 5
    done
}

# Root may install, and so may sudo users; sudo only asks for a password in a terminal.
may_install() {
    [ "$(id -u)" -eq 0 ] || { command -v sudo >/dev/null && { sudo -n true 2>/dev/null || { [ -t 0 ] && sudo -v; }; }; }
}

# Installs the missing packages; fails if that isn't possible.
try_packages() {
    has_apt || return 0
    local missing
    missing=$(missing_packages "$@" | xargs)
    [ -n "$missing" ] || return 0
    echo "Installing $missing"
    if ! may_install || ! apt_get update || ! apt_get install -y --no-install-recommends $missing; then
        echo "Please install the missing packages: sudo apt-get install $missing" >&2
        return 1
    fi
}

need_packages() { try_packages "$@" || exit 1; }

# Without apt, the player can only be told what is missing.
name_what_is_missing() {
    [ "$(uname)" = Linux ] || return 0
    local libraries missing=()
    # Not every system lists its libraries: NixOS doesn't.
    libraries=$(/sbin/ldconfig -p 2>/dev/null) || return 0
    for library in libicuuc libfontconfig libGL libEGL libX11 libxkbcommon; do
        grep -q "$library\.so" <<<"$libraries" || missing+=("$library")
    done
    if command -v fc-list >/dev/null; then
        fc-list | grep -q 'M PLUS 1' || missing+=("the font M PLUS 1")
        fc-list | grep -q 'Noto Sans CJK' || missing+=("the font Noto Sans CJK")
    fi
    [ ${#missing[@]} -eq 0 ] || printf 'Missing: %s. Without it, the game may not start or may look different.\n' "${missing[@]}" >&2
}

need_game_packages() {
    need_dotnet
    has_apt || { name_what_is_missing; return 0; }
    local packages=(libfontconfig1 libgl1 libegl1 libgl1-mesa-dri libx11-6 libxext6 libxcursor1 libxi6 libxfixes3 libxrandr2
        libxss1 libxkbcommon0)
    # The Unicode library's package has its version in its name; this one depends on the right one.
    /sbin/ldconfig -p | grep -q libicuuc || packages+=(libicu-dev)
    need_packages "${packages[@]}"
    # WSL plays sound only through PulseAudio, whose library it may lack.
    [ -z "${PULSE_SERVER:-}" ] || try_packages libpulse0 || true
    # Without these, the system's own fonts do.
    try_packages "${font_packages[@]}" || true
}
