namespace Quorvane.Tests.Combat;

public sealed class EnemyFinderTests : IDisposable
{
    private readonly BattleField _battle = new();

    private EnemyFinder Finder => _battle.EnemyFinder;

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void Elites_come_first_only_when_asked()
    {
        var normal = _battle.AddEnemy(x: 1);
        var boss = _battle.AddEnemy(CharacterType.Monster_Boss, x: 10);
        Assert.Same(normal, Finder.FindClosestOneEnemy(_battle.Enemies, Vector3.Zero, 10));
        _battle.IsElitePrimaryTarget = true;
        Assert.Same(boss, Finder.FindClosestOneEnemy(_battle.Enemies, Vector3.Zero, 10));
        Assert.Equal([boss, normal], Finder.FindClosestEnemies(_battle.Enemies, Vector3.Zero, 10, 5));
        Assert.Same(normal, Finder.FindClosestOneEnemy(_battle.Enemies, Vector3.Zero, 9.9f));
    }

    [Fact]
    public void Obelisks_are_last_and_the_weakest_one_is_taken()
    {
        var near = AddObelisk(1, 500);
        var weak = AddObelisk(40, 100);
        Assert.Same(weak, Finder.FindClosestOneEnemy(_battle.Enemies, Vector3.Zero, 5));
        var monster = _battle.AddEnemy(x: 4);
        Assert.Same(monster, Finder.FindClosestOneEnemy(_battle.Enemies, Vector3.Zero, 5));
        Assert.Same(near, Finder.FindClosestEnemies(_battle.Enemies, Vector3.Zero, 5, 2)[1]);

        Character AddObelisk(float x, int hitPoints)
        {
            var obelisk = _battle.AddEnemy(CharacterType.Obelisk, x);
            obelisk.Stats.CurrentHp = hitPoints;
            _battle.ObeliskList.Add(obelisk);
            return obelisk;
        }
    }

    [Fact]
    public void Dead_stealthy_and_excluded_fighters_are_no_targets()
    {
        _battle.AddEnemy(CharacterType.ProjectileObject, 1);
        _battle.AddEnemy(x: 1).IsDead = true;
        var hidden = _battle.AddEnemy(x: 2);
        hidden.BuffList.Add(new EffectSkill(hidden, SkillName.None, SkillEffectType.Buff, SkillEffectName.Buff_Stealth, 5, 0, false));
        var excluded = _battle.AddEnemy(x: 3);
        var left = _battle.AddEnemy(x: 4);
        Assert.Same(left, Finder.FindClosestOneEnemy(_battle.Enemies, Vector3.Zero, 9, excluded));
        Assert.Equal([left], Finder.FindRandomEnemies(_battle.Enemies, Vector3.Zero, 9, 3, excluded));
    }

    [Fact]
    public void Random_draws_take_better_kinds_first()
    {
        for (var i = 0; i < 10; i++)
            _battle.AddEnemy(x: i);
        var boss = _battle.AddEnemy(CharacterType.Monster_Boss);
        var elites = new[] { _battle.AddEnemy(CharacterType.Monster_Elite), _battle.AddEnemy(CharacterType.Monster_Elite) };
        _battle.IsElitePrimaryTarget = true;
        var drawn = Finder.FindRandomEnemies(_battle.Enemies, Vector3.Zero, 20, 5);
        Assert.Equal(5, drawn.Distinct().Count());
        Assert.Same(boss, drawn[0]);
        Assert.Equal(elites.ToHashSet(), drawn[1..3].ToHashSet());
    }

    [Fact]
    public void Targets_can_be_picked_by_hit_points()
    {
        var hitPoints = new[] { 50, 80, 80, 10 };
        foreach (var points in hitPoints)
            _battle.AddEnemy().Stats.CurrentHp = points;
        Assert.Equal(_battle.Enemies[1..3], Finder.FindEnemiesHighCurHp(_battle.Enemies, 2));
        _battle.Enemies[0].Stats.SetStat(StatType.Hp, 60);
        Assert.Equal([_battle.Enemies[0], _battle.Enemies[3]], Finder.FindEnemiesLowMaxHpThenLowCurHp(_battle.Enemies, 2));
    }

    [Fact]
    public void The_grid_finds_the_same_target_as_a_linear_search()
    {
        for (var i = 0; i < 200; i++)
            _battle.AddEnemy(i % 9 == 0 ? CharacterType.Monster_Elite : CharacterType.Monster_Normal, RandomCoordinate(), RandomCoordinate());
        var seeker = _battle.World.Create("seeker").Add<Seeker>();
        seeker.Compare = () =>
        {
            var from = new Vector3(RandomCoordinate(), 0, RandomCoordinate());
            var range = _battle.World.Random.Range(0.5f, 12f);
            Assert.Same(
                Finder.FindClosestProjectileEnemyLinear(_battle.Enemies, from, range, _battle.Enemies[3]),
                Finder.FindClosestProjectileEnemy(_battle.Enemies, from, range, _battle.Enemies[3]));
            seeker.Comparisons++;
        };
        seeker.Object.IsActive = true;
        _battle.Run(2);
        _battle.IsElitePrimaryTarget = true;
        _battle.Run(2);
        Assert.Equal(200, seeker.Comparisons);

        float RandomCoordinate() => _battle.World.Random.Range(-20f, 20f);
    }

    [Fact]
    public void Neighbors_are_found_by_position()
    {
        foreach (var x in new[] { -3f, -1f, 0f, 2f, 2.6f, 30f })
            _battle.AddEnemy(x: x);
        Finder.UpdateGrid(_battle.Enemies);
        var near = new List<Character>();
        Finder.GetNearbyEnemiesNonAlloc(Vector3.Zero, 2.5f, near);
        Assert.Equal(_battle.Enemies[1..4].ToHashSet(), near.ToHashSet());
    }

    [Fact]
    public void The_aim_snaps_to_enemies_and_stays_in_range()
    {
        Assert.Equal(new Vector3(3, 0, 0), EnemyFinder.ClampAimPosition(Vector3.Zero, new Vector3(10, 4, 0), 3));
        Assert.Equal(90, Finder.ResolveAimAngle(_battle.Enemies, Vector3.Zero, new Vector3(10, 0, 0), 2), 3);
        _battle.AddEnemy(x: 10, z: 1);
        _battle.AddEnemy(CharacterType.Object, x: 10, z: -0.5f);
        Assert.Equal(84.29f, Finder.ResolveAimAngle(_battle.Enemies, Vector3.Zero, new Vector3(10, 0, 0), 2), 2);
    }

    private sealed class Seeker : Component
    {
        public Action Compare { get; set; } = () => { };
        public int Comparisons { get; set; }

        protected override void FixedStep() => Compare();
    }
}
