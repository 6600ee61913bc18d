#!/usr/bin/env bash
# Draws every screen in the given languages, or in all, and reports what doesn't fit: tools/gallery.sh De Fr
cd "$(dirname "$0")/.."
known=($(sed -n 's/^ *\([A-Z][a-z]*\) = .*/\1/p' src/Core/Vocabulary/LanguageCode.cs))
[ $# -gt 0 ] || set -- "${known[@]}"
for language in "$@"; do
    [[ " ${known[*]} " == *" $language "* ]] || { echo "Unknown language: $language. Choose from: ${known[*]}" >&2; exit 1; }
done
. tools/packages.sh
need_game_packages
dotnet msbuild -m -restore tests/Game.Tests -v:q -nologo -tl:off || exit 1
misfits=0
for language in "$@"; do
    echo "$language"
    GALLERY_LANGUAGE=$language dotnet test tests/Game.Tests --no-build -nologo -v q --logger "console;verbosity=minimal" \
        --filter FullyQualifiedName~GalleryTests | grep -E 'exhibit: .*FAIL|^Collection|^ *Node/|^Passed!|^Failed!'
    [ "${PIPESTATUS[0]}" -eq 0 ] || misfits=1
done
exit $misfits
