#!/usr/bin/env bash
# Leaves a folder for each system named, or for this one, in which the game plays without .NET: tools/publish.sh win-x64 osx-arm64
set -e
cd "$(dirname "$0")/.."
. tools/packages.sh
need_game_packages

# The letters that ./play installs, with their licences. Elsewhere the player's system has to do.
take_fonts() {
    local package
    for package in "${font_packages[@]}"; do
        if ! dpkg -s "$package" >/dev/null 2>&1; then
            echo "Without the package $package the game looks different on each system" >&2
            continue
        fi
        cp $(dpkg -L "$package" | grep -E '/(Mplus1|NotoSansCJK)-(Black|Bold)\.') "$1"
        cp "/usr/share/doc/$package/copyright" "$1/$package.txt"
    done
}

# By this list the game notices what is missing.
list_files() {
    local file
    (cd "$1" && find . -type f | while read -r file; do echo "$(($(wc -c <"$file"))) $file"; done) >"$1.txt"
    mv "$1.txt" "$1/files.txt"
}

[ $# -gt 0 ] || set -- "$(dotnet --info | sed -n 's/^ *RID: *//p')"
for system in "$@"; do
    folder=artifacts/players/$system
    rm -rf "$folder"
    # Built apart, so that nothing changes under a game that runs from the sources.
    dotnet publish src/Desktop -c Release -p:PlayersSystem="$system" --artifacts-path artifacts/publishing -o "$folder" -v:q -nologo -tl:off
    gzip -1 "$folder"/content/Art/*.page
    mkdir "$folder/content/Fonts"
    take_fonts "$folder/content/Fonts"
    list_files "$folder/content"
    echo "$folder"
done
