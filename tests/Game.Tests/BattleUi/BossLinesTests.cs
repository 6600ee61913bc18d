namespace Quorvane.Tests.BattleUi;

public class BossLinesTests
{
    [Theory]
    [InlineData(950, 0, 10, 0.5f, "x10")]
    [InlineData(901, 0, 10, 0.01f, "x10")]
    [InlineData(850, 0, 9, 0.5f, "x9")]
    [InlineData(0, 0, 0, 0, "x0")]
    [InlineData(450, 1000, 5, 0.5f, "x5")]
    public void Hit_points_fall_line_by_line(int current, int shield, int left, float front, string text)
    {
        var lines = new BossLines();
        lines.Set(current, 1000, shield, 10, 0.02f);

        Assert.Equal((left, text), (lines.RemainingLines, lines.Text));
        Assert.Equal(front, lines.FrontShare, 0.001f);
    }

    [Fact]
    public void The_damage_of_a_hit_stays_visible_for_a_moment()
    {
        var lines = new BossLines();
        lines.Set(1000, 1000, 0, 10, 0.02f);
        lines.Set(850, 1000, 0, 10, 0.02f);
        Assert.InRange(lines.LagShare, 0.9f, 1);
        for (var i = 0; i < 100; i++)
            lines.Set(850, 1000, 0, 10, 0.02f);
        Assert.Equal(0.5f, lines.LagShare, 0.01f);
    }

    /// <summary>The shield may be greater than all his health, and may be renewed.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void Hits_on_a_shield_shrink_only_the_shield(int cuts)
    {
        var lines = new BossLines();
        lines.Set(950, 1000, 0, cuts, 0.02f);
        var (front, text) = (lines.FrontShare, lines.Text);
        foreach (var (shield, left) in new[] { (2000, 1), (500, 0.25f), (0, 0), (100, 1), (50, 0.5f) })
        {
            lines.Set(950, 1000, shield, cuts, 0.02f);
            Assert.Equal((front, text, left), (lines.FrontShare, lines.Text, lines.ShieldShare));
        }
    }

    [Fact]
    public void A_bar_without_lines_shows_all_hit_points_at_once()
    {
        var lines = new BossLines();
        lines.Set(250, 1000, 0, 0, 0.02f);
        Assert.Equal((0.25f, "250"), (lines.FrontShare, lines.Text));
    }

    [Fact]
    public void Two_bosses_share_one_bar()
    {
        using var field = new BattleField();
        var (lines, fallen) = (new BossLines(), field.AddEnemy(CharacterType.Monster_Boss));
        field.AddEnemy(CharacterType.Monster_Boss);
        lines.Tick(field.Enemies, 10, 0.1f);
        fallen.Dead(null, null, false);
        lines.Tick(field.Enemies, 10, 0.1f);
        Assert.Equal("x5", lines.Text);
    }

    [Fact]
    public void A_fallen_boss_leaves_an_empty_bar_for_a_moment()
    {
        using var field = new BattleField();
        var (lines, boss) = (new BossLines(), field.AddEnemy(CharacterType.Monster_Boss));
        lines.Tick(field.Enemies, 10, 0.1f);
        Assert.Equal("x10", lines.Text);
        boss.Dead(null, null, false);
        lines.Tick(field.Enemies, 10, 1);
        Assert.Equal((true, "x0", 0), (lines.BossKey is not null, lines.Text, lines.FrontShare));
        lines.Tick(field.Enemies, 10, 2);
        Assert.Null(lines.BossKey);
    }
}
