#!/usr/bin/env bash
# Builds a folder that plays without .NET, and an archive of it, for each given system or for this one:
# tools/publish.sh win-x64 osx-arm64
set -e
cd "$(dirname "$0")/.."
. tools/packages.sh
need_game_packages

# Copies the fonts that ./play installs, with their licenses. Without them, the game uses the player's own fonts.
take_fonts() {
    local package
    for package in "${font_packages[@]}"; do
        if ! dpkg -s "$package" >/dev/null 2>&1; then
            echo "The package $package is missing: without its font, the game looks different on each system" >&2
            continue
        fi
        cp $(dpkg -L "$package" | grep -E '/(Mplus1|NotoSansCJK)-(Black|Bold)\.') "$1"
        cp "/usr/share/doc/$package/copyright" "$1/$package.txt"
    done
}

# Most licenses require their text with each copy. A package contains it, or names a common license whose text is in
# tools/licenses. That folder also has the licenses of parts that a package contains without mentioning them.
list_licenses() {
    local package contents
    while read -r package; do
        printf '%s\n' "======== $(tell id) $(tell version)" "$(tell copyright)" ''
        find "$package" -maxdepth 1 \( -iname 'license*' -o -iname 'third-party*' \) -exec cat {} + | grep -a '' ||
            cat "tools/licenses/$(tell license).txt" || { echo "There is no license text for $package" >&2; return 1; }
        contents=tools/licenses/$(basename "$(dirname "$package")").txt
        [ ! -f "$contents" ] || { echo; cat "$contents"; }
        echo
    done
}

tell() { sed -nE "s:.*<$1[^>]*>(.*)</$1>.*:\1:p" "$package"/*.nuspec; }

# The README.txt for players.
tell_player() {
    local program=Quorvane data='~/.local/share/Quorvane' caution='If a double click does not start it, open a terminal in its folder and type ./Quorvane'
    case $1 in
        win-*)
            program=Quorvane.exe data='%LOCALAPPDATA%\Quorvane (type that as an address in Explorer)'
            caution='Windows may say that it protected your PC, because it does not know the game: choose "More info", then "Run anyway". Smart App Control allows no exceptions: where that is on, the game runs only if you turn it off in Windows Security.' ;;
        osx-*)
            data='~/Library/Application Support/Quorvane (choose "Go to Folder" in the Finder'\''s menu "Go", and type that)'
            # Allowing it in System Settings isn't enough: after the program, macOS blocks one library after the other.
            caution='macOS blocks it at first, because it does not know the game. To allow it, open the app Terminal, type "xattr -cr" and a space, drag the unpacked folder into that window and press Return. While you play, leave the Terminal window open that appears with the game.' ;;
    esac
    cat <<END
Unpack the whole archive, then start $program.${caution:+ $caution}

Your progress is stored in another folder: $data
Copy that folder to take your game with you.

To remove the game, delete the folder you unpacked. To remove your progress as well, delete both folders.
END
}

# Tells the game which files should be there.
list_files() {
    local file
    find .. -type f ! -name 'Quorvane*' ! -name '*.txt' | while read -r file; do echo "$(($(wc -c <"$file"))) $file"; done
}

# The portable name, since .NET isn't available to players under a name such as ubuntu.24.04-x64.
[ $# -gt 0 ] || set -- "$(dotnet msbuild src/Desktop -getProperty:NETCoreSdkPortableRuntimeIdentifier)"
for system in "$@"; do
    folder=artifacts/players/Quorvane-$system
    rm -rf "$folder"*
    # Embedded symbols let players' logs name lines of code.
    dotnet publish src/Desktop -c Release -p:PlayersSystem="$system" -p:DebugType=embedded -v:q -nologo -tl:off
    gzip -1 "$folder"/content/Art/*.page
    mkdir "$folder/content/Fonts"
    take_fonts "$folder/content/Fonts"
    # On Windows, the list has carriage returns.
    tr -d '\r' <artifacts/publishing/packages.txt | list_licenses >"$folder/licenses.txt"
    tell_player "$system" >"$folder/README.txt"
    (cd "$folder/content" && list_files >files.txt)
    case $system in
        win-*) dotnet msbuild tools/Publisher.targets -t:Zip -p:Folder="../$folder" -v:q -nologo -tl:off ;;
        *) tar -czf "$folder.tar.gz" -C artifacts/players "Quorvane-$system" ;;
    esac
    echo "$folder"
done
