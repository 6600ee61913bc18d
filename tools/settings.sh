# How the game runs best; ./play and ./bench read it.
# .NET is made for programs that run for days; a game starts sooner and smaller without some of its care.
# `dotnet run` takes the same settings from the same file, on every system.
eval "$(sed -nE 's/.*"(DOTNET_[A-Za-z0-9]+)": "([A-Za-z0-9]*)".*/export \1=\2/p' src/Desktop/Properties/launchSettings.json)"
