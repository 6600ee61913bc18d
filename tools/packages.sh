# Sourced by the commands at the root: makes sure of .NET, and installs the system packages that a fresh machine lacks.

# Messages are read by these scripts, too.
export DOTNET_CLI_UI_LANGUAGE=en DOTNET_NOLOGO=1
# Only an administrator can look after workloads, and none is used.
export DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1

font_packages=(fonts-mplus fonts-noto-cjk fonts-noto-cjk-extra)

need_dotnet() {
    local wanted="The .NET 10 SDK is needed: https://dotnet.microsoft.com/download"
    command -v dotnet >/dev/null || { echo "$wanted" >&2; exit 1; }
    dotnet --list-sdks | grep -q '^10\.' || { echo "$wanted (found: $(dotnet --list-sdks | cut -d' ' -f1 | xargs))" >&2; exit 1; }
}

# Names all packages that are missing; needs nothing but dpkg.
missing_packages() {
    local installed
    installed=$(dpkg-query -W -f='${Package} ${db:Status-Status}\n' "$@" 2>/dev/null | sed -n 's/ installed$//p')
    printf '%s\n' "$@" | grep -vxF "$installed"
}

# Waits while somebody else installs, for ten minutes at most.
apt_get() {
    local root=() tries=0 said
    [ "$(id -u)" -eq 0 ] || root=(sudo)
    until said=$("${root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq "$@" 2>&1 >/dev/null); do
        if ! grep -q 'Could not get lock\|Unable to lock' <<<"$said" || [ $((++tries)) -gt 120 ]; then
            echo "$said" >&2
            return 1
        fi
        [ $tries -gt 1 ] || echo "Waiting for another installation to end"
        sleep 5
    done
}

# Root installs, and so does who may: sudo asks for the password where somebody can answer.
may_install() {
    [ "$(id -u)" -eq 0 ] || { command -v sudo >/dev/null && { sudo -n true 2>/dev/null || { [ -t 0 ] && sudo -v; }; }; }
}

# Installs what is missing; false where that can't be done.
try_packages() {
    command -v apt-get >/dev/null || return 0
    local missing
    missing=$(missing_packages "$@" | xargs)
    [ -n "$missing" ] || return 0
    echo "Installing $missing"
    if ! may_install || ! apt_get update || ! apt_get install -y --no-install-recommends $missing; then
        echo "Please install what is missing: sudo apt-get install $missing" >&2
        return 1
    fi
}

need_packages() { try_packages "$@" || exit 1; }

# Without apt nobody can install for the player, but he can be told.
name_what_is_missing() {
    [ "$(uname)" = Linux ] || return 0
    local libraries missing=()
    libraries=$(/sbin/ldconfig -p)
    for library in libicuuc libfontconfig libGL libEGL libX11 libxkbcommon; do
        grep -q "$library\.so" <<<"$libraries" || missing+=("$library")
    done
    if command -v fc-list >/dev/null; then
        fc-list | grep -q 'M PLUS 1' || missing+=("the font M PLUS 1")
        fc-list | grep -q 'Noto Sans CJK' || missing+=("the font Noto Sans CJK")
    fi
    [ ${#missing[@]} -eq 0 ] || printf 'The game would like to have %s\n' "${missing[@]}" >&2
}

need_game_packages() {
    need_dotnet
    command -v apt-get >/dev/null || { name_what_is_missing; return 0; }
    local packages=(libfontconfig1 libgl1 libegl1 libgl1-mesa-dri libx11-6 libxext6 libxcursor1 libxi6 libxfixes3 libxrandr2
        libxss1 libxkbcommon0)
    # The package with the Unicode library itself is named after its version, which this one knows.
    /sbin/ldconfig -p | grep -q libicuuc || packages+=(libicu-dev)
    need_packages "${packages[@]}"
    # Without these the system's own letters serve.
    try_packages "${font_packages[@]}" || true
}
