using System.IO.Compression;
using System.Reflection;
using Engine.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using SkiaSharp;

namespace Quorvane.Startup;

/// <summary>
/// Plays through the game's start unseen, on other cores, while the window and the backend
/// open. Most of a start is JIT compilation, which is then done by the time the player gets there.
/// </summary>
public static class StartupWarmup
{
    private const float Scale = 0.25f;
    private const float FrameTime = 0.1f;

    /// <summary>Until the cover has opened.</summary>
    private const int LobbyFrames = 20;

    /// <summary>Held while fonts are opened. The process exit takes it for good.</summary>
    private static readonly Lock FontLock = new();

    public static void Begin()
    {
        // At exit, Skia tears down its font support while the warm-up still runs; opening a font then would crash the program.
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => FontLock.Enter();
        RunInBackground(CompileSaveAccessors);
        RunInBackground(static () =>
        {
            EnterGame();
            LoadLibraries();
        });
    }

    private static void RunInBackground(Action step) => new Thread(() =>
    {
        Log.SendTo(static _ => { });
        try
        {
            step();
        }
        catch (Exception failure)
        {
            // The player just waits longer.
            Log.File?.Write($"[Warmup] {failure}");
        }
    })
    { Name = "Warmup", IsBackground = true }.Start();

    /// <summary>Players may update the game or .NET while they play. From then on, nothing more can be loaded.</summary>
    private static void LoadLibraries()
    {
        LoadReferences(Assembly.GetEntryAssembly()!, []);
        // Backups need a native library of .NET.
        new GZipStream(Stream.Null, CompressionLevel.Optimal).Dispose();
    }

    private static void LoadReferences(Assembly assembly, HashSet<string> visited)
    {
        foreach (var name in assembly.GetReferencedAssemblies())
        {
            if (!visited.Add(name.Name!))
                continue;
            var reference = Assembly.Load(name);
            // .NET's own parts refer to dozens of others that the game never uses.
            if (!name.Name!.StartsWith("System", StringComparison.Ordinal) && name.Name != "netstandard")
                LoadReferences(reference, visited);
        }
    }

    internal static void CompileSaveAccessors() => CompileAccessors(typeof(SaveData), []);

    /// <summary>Whether it got into the lobby.</summary>
    internal static bool EnterGame()
    {
        var loop = MainLoop.Install();
        using var session = new Session(new World());
        using var world = session.World;
        Lang.SetLanguage(LanguageCode.En);
        Main.Instance.Register(new NetworkManager());
        using var tree = new NodeTree(world, SpriteStore.Load(), OpenFonts());
        UIManager.Instance.Attach(tree);
        using var surface = SKSurface.Create(new SKImageInfo((int)(Camera.Canvas.X * Scale), (int)(Camera.Canvas.Y * Scale)));
        surface.Canvas.Scale(Scale);

        UIManager.Instance.Root.Add(new PanelLanding(new LandingManager()));
        RunFrames(1);
        BattleTemplates.Register();
        Main.Instance.SetSaveData(new SaveData { IsTemp = true, PlayData = new PlayData { Stage = new StageSaveData { Chapter = 1 } } });
        GameSceneConfig.Instance.ChangeScene(SceneType.GameScene, 0);
        RunFrames(LobbyFrames);
        return tree.Shows("btnGameStart");

        void RunFrames(int frames)
        {
            for (; frames > 0; frames--)
            {
                loop.Pump();
                world.Step(FrameTime);
                tree.Step();
                tree.Draw(surface.Canvas);
            }
        }
    }

    private static FontSet OpenFonts()
    {
        lock (FontLock)
        {
            // Otherwise the first draw would open it, outside the lock.
            _ = SKTypeface.Default;
            return TextStyles.FontsFor(LanguageCode.En);
        }
    }

    /// <summary>Member accessors are compiled on first use.</summary>
    private static void CompileAccessors(Type type, HashSet<Type> visited)
    {
        if (!visited.Add(type))
            return;
        switch (JsonSerializer.Create(JsonSettings.DictionarySettings).ContractResolver.ResolveContract(type))
        {
            case JsonObjectContract { DefaultCreator: { } create } contract:
                var sample = create();
                foreach (var member in contract.Properties)
                {
                    if (member is { Readable: true, Writable: true, ValueProvider: { } accessor })
                        accessor.SetValue(sample, accessor.GetValue(sample));
                    CompileAccessors(member.PropertyType!, visited);
                }
                break;
            case JsonArrayContract { CollectionItemType: { } item }:
                CompileAccessors(item, visited);
                break;
            case JsonDictionaryContract { DictionaryValueType: { } value }:
                CompileAccessors(value, visited);
                break;
        }
    }
}
