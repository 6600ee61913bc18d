# How the game runs best; ./play and ./bench read it.
# .NET is made for programs that run for days; a game starts sooner and smaller without some of its care.
export DOTNET_EnableWriteXorExecute=0 DOTNET_GCgen0size=800000
# What large pictures took goes back to the system.
export MALLOC_MMAP_THRESHOLD_=131072
