using Engine.Physics;

namespace Quorvane.Bench;

/// <summary>A large fight by the rules of the game: 300 monsters, 2,000 projectiles and over 300 hits a second.</summary>
internal sealed class Fight : IDisposable
{
    private const int MonsterCount = 300;
    private const int ProjectileCount = 2000;

    private readonly BattleField _field = new() { MoveMode = true };

    public Fight()
    {
        Log.SendTo(_ => { });
        Main.Instance.Register(new MonsterManager());
        MonsterTemplates.Register(ObjectPoolManager.Instance.Templates);
        _field.DefaultStats[StatType.Hp] = 1e12;
        _field.AddHero().Object.Add(new GridUpdater { Field = _field });
        for (var i = 0; i < MonsterCount; i++)
            AddMonster(Flat.Direction(i * 137.5f) * (4 + i * 0.05f));
        for (var i = 0; i < ProjectileCount; i++)
            AddShot(i);
    }

    public void Run(float seconds) => _field.Run(seconds);

    public void Dispose()
    {
        _field.Dispose();
        Log.SendTo(null);
    }

    private void AddMonster(Vector3 position) =>
        ((IBattle)_field).Spawn(nameof(MonsterKey.Monster_Footman), CharacterType.Monster_Normal, 0, position, 1, false);

    private void AddShot(int number)
    {
        var shot = _field.World.Create("Shot");
        shot.Layer = BattleLayers.Skill;
        shot.Add<CircleCollider>().Radius = 0.2f;
        shot.Add(new Shot(_field.Player!, Flat.Direction(number * 77.7f), number * 0.03f));
        shot.IsActive = true;
    }

    /// <summary>Updates the grid of enemies, as the battle does.</summary>
    private sealed class GridUpdater : Component
    {
        public required BattleField Field { get; init; }

        protected override void FrameStep()
        {
            if (World.Frame % 3 == 0)
                Field.EnemyFinder.UpdateGrid(Field.Enemies);
        }
    }
}
