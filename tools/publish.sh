#!/usr/bin/env bash
# Leaves a folder for each system named, or for this one, in which the game plays without .NET: tools/publish.sh win-x64 osx-arm64
set -e
cd "$(dirname "$0")/.."
. tools/packages.sh
need_game_packages
[ $# -gt 0 ] || set -- "$(dotnet --info | sed -n 's/^ *RID: *//p')"
for system in "$@"; do
    folder=artifacts/players/$system
    rm -rf "$folder"
    # Built apart, so that nothing changes under a game that runs from the sources.
    dotnet publish src/Desktop -c Release -p:PlayersSystem="$system" --artifacts-path artifacts/publishing -o "$folder" -v:q -nologo -tl:off
    echo "$folder"
done
