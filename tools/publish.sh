#!/usr/bin/env bash
# Leaves a folder for each system named, or for this one, in which the game plays without .NET, and an archive of it:
# tools/publish.sh win-x64 osx-arm64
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

# Most licences ask for their text beside each copy. A package brings it along or names a usual one, whose text lies in
# tools/licences; so does that of what a package contains without a word about it.
list_licences() {
    local package contents
    while read -r package; do
        printf '%s\n' "======== $(tell id) $(tell version)" "$(tell copyright)" ''
        find "$package" -maxdepth 1 \( -iname 'license*' -o -iname 'third-party*' \) -exec cat {} + | grep -a '' ||
            cat "tools/licences/$(tell license).txt" || { echo "$package has no licence" >&2; return 1; }
        contents=tools/licences/$(basename "$(dirname "$package")").txt
        [ ! -f "$contents" ] || { echo; cat "$contents"; }
        echo
    done
}

tell() { sed -nE "s:.*<$1[^>]*>(.*)</$1>.*:\1:p" "$package"/*.nuspec; }

# For whoever gets the archive from a friend.
tell_player() {
    local program=Quorvane data='~/.local/share/Quorvane' caution='Where a double click does not start it, type ./Quorvane in a terminal in its folder.'
    case $1 in
        win-*)
            program=Quorvane.exe data='%LOCALAPPDATA%\Quorvane (type that as an address in Explorer)'
            caution='Windows may say that it protected your PC, since it does not know the game: choose "More info", then "Run anyway".' ;;
        osx-*)
            data='~/Library/Application Support/Quorvane'
            caution='macOS may refuse, since it does not know the game: allow it in System Settings, Privacy & Security.' ;;
    esac
    cat <<END
Unpack the whole archive, then start $program.${caution:+ $caution}

What you reach is kept in another folder: $data.
Copy it to take your game elsewhere.

To remove the game, delete the folder you unpacked. To remove what you have reached, too, delete both.
END
}

# By this list the game notices what is missing.
list_files() {
    local file
    find .. -type f ! -name 'Quorvane*' ! -name '*.txt' | while read -r file; do echo "$(($(wc -c <"$file"))) $file"; done
}

[ $# -gt 0 ] || set -- "$(dotnet --info | sed -n 's/^ *RID: *//p')"
for system in "$@"; do
    folder=artifacts/players/Quorvane-$system
    rm -rf "$folder"*
    # Built apart, so that nothing changes under a game that runs from the sources. The program itself knows the lines of its
    # code, which players' logs name.
    dotnet publish src/Desktop -c Release -p:PlayersSystem="$system" -p:DebugType=embedded --artifacts-path artifacts/publishing -o "$folder" -v:q -nologo -tl:off
    gzip -1 "$folder"/content/Art/*.page
    mkdir "$folder/content/Fonts"
    take_fonts "$folder/content/Fonts"
    list_licences <artifacts/publishing/packages.txt >"$folder/licences.txt"
    tell_player "$system" >"$folder/README.txt"
    (cd "$folder/content" && list_files >files.txt)
    case $system in
        win-*) dotnet msbuild tools/Publisher.targets -t:Zip -p:Folder="../$folder" -v:q -nologo -tl:off ;;
        *) tar -czf "$folder.tar.gz" -C artifacts/players "Quorvane-$system" ;;
    esac
    echo "$folder"
done
