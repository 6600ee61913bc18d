namespace Quorvane.Tests.Skills.Objects;

public sealed class RingTests
{
    [Fact]
    public void A_ring_follows_the_number_of_its_pieces_and_ends_without_them()
    {
        using var field = new SkillField();
        SkillObjectTemplates.Instance.Add("Hub", new SkillObjectTemplate(() => new Hub()));
        SkillObjectTemplates.Instance.Add("Piece", new SkillObjectTemplate(() => new Piece()) { Radius = 0.3f });
        var skill = field.AddIdleSkill(field.Hero, SkillName.OrbitalSatellites, data => { (data.BaseSkillCount, data.Speed) = (3, 0.5f); return data; });
        var hub = (Hub)skill.Launch("Hub", Vector3.Zero);
        Assert.Equal([0, 120, 120], Turns(hub));

        field.Hero.Stats.SetBaseStat(StatType.SkillCount_Flat, 2);
        field.Run(0.2f);
        Assert.Equal([0, 72, 72, 72, 72], Turns(hub));
        Assert.All(hub.Projectiles, piece => Assert.Equal(2, Flat.Distance(piece.Position, Vector3.Zero), 3));

        hub.Projectiles[0].Get<Piece>()!.ApplyMovementEffect(SkillEffectName.Debuff_Chill, 0, 1);
        var yaw = hub.Object.Yaw;
        field.Run(0.5f);
        Assert.Equal(yaw, hub.Object.Yaw);

        skill.RemainChannelingTime = 9;
        foreach (var piece in hub.Projectiles)
            piece.IsActive = false;
        field.Run(0.02f);
        Assert.Equal((false, 0), (hub.Object.IsActive, skill.RemainChannelingTime));
    }

    [Fact]
    public void A_piece_strikes_every_time_it_passes_an_enemy()
    {
        using var field = new SkillField();
        SkillObjectTemplates.Instance.Add("Hub", new SkillObjectTemplate(() => new Hub()));
        SkillObjectTemplates.Instance.Add("Piece", new SkillObjectTemplate(() => new Piece()) { Radius = 0.3f });
        field.AddEnemy(2, 0);
        var skill = field.AddIdleSkill(field.Hero, SkillName.OrbitalSatellites, data => { data.Speed = 1; return data; });
        skill.Launch("Hub", Vector3.Zero);
        field.Run(2.9f);
        Assert.Equal(3, skill.Hits.Count);
    }

    private static int[] Turns(Hub hub)
    {
        var yaws = hub.Projectiles.Where(piece => piece.IsActive).Select(piece => Flat.YawOf(piece.Position)).ToArray();
        return [0, .. yaws.Skip(1).Select((yaw, i) => (int)MathF.Round((yaw - yaws[i] + 360) % 360))];
    }

    private sealed class Hub : SpinningSkill
    {
        protected override void InitSkillValues()
        {
            base.InitSkillValues();
            (AssetName, Distance) = ("Piece", 2);
        }
    }

    private sealed class Piece : SpinningSkillProjectile;
}
