# Sourced by ./play. Asking .NET whether anything has to be built takes seconds, too long for every start.

# Fingerprints folders by names, sizes and times. What can't be listed is replaced by the date, so it always counts as changed.
state_of() { { find "$@" \( -name bin -o -name obj \) -prune -o -type f -printf '%p %s %T@\n' 2>/dev/null || date; } | cksum; }

state_of_build() { state_of artifacts/content src/Desktop/bin/Release; }

# Builds the game if its sources, the SDK or the build output have changed since the last build.
build_game() {
    local record=artifacts/built sources
    sources="$(dotnet --list-sdks | cksum) $(state_of Directory.* content src tools)"
    [ "$(cat $record 2>/dev/null)" != "$sources $(state_of_build)" ] || return 0
    echo "Building the game. The first time, that takes a minute or two."
    # In a terminal, dots show progress. They have to be stopped, as the game takes over this shell's process.
    local dots=
    if [ -t 1 ]; then
        while sleep 2 && kill -0 $$ 2>/dev/null; do printf .; done &
        dots=$!
    fi
    dotnet msbuild -m -restore src/Desktop -p:Configuration=Release -v:q -nologo -tl:off
    [ -z "$dots" ] || { kill $dots; echo; }
    echo "$sources $(state_of_build)" > $record
}
