# The game's runtime settings, for ./play and ./bench.
# .NET is tuned for programs that run for days; with these, a game starts sooner and takes less memory.
# `dotnet run` reads the same file, on every system.
eval "$(sed -nE 's/.*"(DOTNET_[A-Za-z0-9]+)": "([A-Za-z0-9]*)".*/export \1=\2/p' src/Desktop/Properties/launchSettings.json)"
