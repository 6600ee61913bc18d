# Sourced by ./play. To ask .NET whether anything has to be built takes seconds, for which nobody should wait at each start.

# Tells one state of these folders from another by names, sizes and times. The date stands for what can't be listed, so that
# it never seems to be as it was.
state_of() { { find "$@" \( -name bin -o -name obj \) -prune -o -type f -printf '%p %s %T@\n' 2>/dev/null || date; } | cksum; }

state_of_build() { state_of artifacts/content src/Desktop/bin/Release; }

# Builds the game if its sources, the SDK or what was built from them are no longer as they were after the last build.
build_game() {
    local record=artifacts/built sources
    sources="$(dotnet --list-sdks | cksum) $(state_of Directory.* content src tools)"
    [ "$(cat $record 2>/dev/null)" != "$sources $(state_of_build)" ] || return 0
    echo "Building the game. The first time, that takes a minute or two."
    # In a terminal, dots show that it goes on. The game takes this shell's place, so they would go on with it.
    local dots=
    if [ -t 1 ]; then
        while sleep 2 && kill -0 $$ 2>/dev/null; do printf .; done &
        dots=$!
    fi
    dotnet msbuild -m -restore src/Desktop -p:Configuration=Release -v:q -nologo -tl:off
    [ -z "$dots" ] || { kill $dots; echo; }
    echo "$sources $(state_of_build)" > $record
}
