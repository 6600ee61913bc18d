using Engine.Physics;
using Quorvane.Desktop;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Bench;

/// <summary>
/// A battle of the main stage in a window, as a player sees it at its fullest: 300 monsters, 2,000 projectiles, all skills of one
/// run, and the panel.
/// </summary>
internal sealed class StageFight : IDisposable
{
    /// <summary>So late that nobody dies: a choice of cards would cover the fight.</summary>
    private const int Chapter = 140;
    private const int MonsterCount = 300;
    private const int ProjectileCount = 2000;

    /// <summary>As many as a run can have.</summary>
    private const int CardCount = 30;

    private readonly Action<SKCanvas> _draw;
    private readonly Session _session = new(new World(1));
    private readonly NodeTree _tree;
    private readonly WatchedBattle _battle;

    public StageFight()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        Screen = Screen.Open("Bench", 720, 1280);
        // Made once: a frame allocates nothing.
        _draw = Draw;
        _tree = new NodeTree(_session.World, SpriteStore.Load(), TextStyles.FontsFor(LanguageCode.En));
        UIManager.Instance.Attach(_tree);
        _battle = new WatchedBattle(Chapter);
        var (battle, hero) = (_battle.Battle, _battle.Game.Hero);
        (hero.Invincibilities, battle.BattleRemainTime) = (1, 100_000);
        for (var card = 0; card < CardCount; card++)
            battle.Choices.Add(new SkillCardChoice(SelectType.Free));
        _battle.Run(10);
        for (var i = battle.Enemies.Count; i < MonsterCount; i++)
            battle.SpawnLogic(Chapter, i % 10, battle.GetRandomPointInDonut(Vector3.Zero, 5, 20), CharacterType.Monster_Normal, 0);
        for (var i = 0; i < ProjectileCount; i++)
            AddShot(hero, Flat.Direction(i * 77.7f), i * 0.01f);
        _tree.Root.Add(_battle.Screen);
        Console.Error.WriteLine($"{battle.Enemies.Count} enemies, {hero.OwnSkills.Count} skills");
    }

    public Screen Screen { get; }

    public void Step()
    {
        _session.World.Step(1 / 60f);
        _tree.Step();
    }

    public void Draw() => Screen.Show(_draw);

    public void Dispose()
    {
        _tree.Dispose();
        _session.World.Dispose();
        _session.Dispose();
        Screen.Dispose();
    }

    private void Draw(SKCanvas canvas)
    {
        canvas.SetMatrix(Viewport.For(Screen.Width, Screen.Height).Matrix);
        _tree.Draw(canvas);
    }

    private void AddShot(Player hero, Vector3 direction, float distance)
    {
        var shot = _session.World.Create("Shot");
        shot.Layer = BattleLayers.Skill;
        shot.Add<CircleCollider>().Radius = 0.2f;
        shot.Add(new SpriteView { Sprite = "trail", Size = 0.25f, Rotation = Flat.YawOf(direction) });
        shot.Add(new Shot(hero, direction, distance));
        shot.IsActive = true;
    }
}
