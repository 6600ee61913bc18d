using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>Plays every card whose text states an amount, in figures or words, and checks each one against the fight, within a tenth.</summary>
public partial class EveryNumberTests
{
    private const float Tolerance = 0.1f;

    /// <summary>Half the last digit shown for the smallest numbers.</summary>
    private const float Rounding = 0.06f;

    [Fact]
    public void It_is_what_the_fight_gives()
    {
        var faults = new ConcurrentBag<string>();
        var cards = Trial.GameSkills.GetAllSkills().Values.Where(static skill => skill.SkillCategory != SkillCategory.Monster);
        Parallel.ForEach(cards, new ParallelOptions { MaxDegreeOfParallelism = 4 }, card =>
        {
            try
            {
                if (FaultOf(card.SkillKey) is { } fault)
                    faults.Add($"{card.SkillKey}: {fault}");
            }
            catch (Exception failure)
            {
                faults.Add($"{card.SkillKey}: {failure}");
            }
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults.Order()));
    }

    /// <summary>The other card may change this one's numbers, and the text must show it.</summary>
    [Theory]
    [InlineData(SkillName.BloodBurst, SkillName.Purist)]
    [InlineData(SkillName.RecoveryRecoil, SkillName.SkillAggregation)]
    [InlineData(SkillName.LightningCluster, SkillName.SkillAggregation)]
    [InlineData(SkillName.Fire_Dark, SkillName.SkillDuration)]
    [InlineData(SkillName.Dagger_1, SkillName.Dagger_5)]
    [InlineData(SkillName.Dagger_3, SkillName.Dagger_5)]
    [InlineData(SkillName.ChainSawWeapon, SkillName.DoubleAttack)]
    [InlineData(SkillName.Sword_Evolve, SkillName.ChainSawWeapon)]
    [InlineData(SkillName.OrbitalSatellites, SkillName.SecondWind)]
    [InlineData(SkillName.JudgmentOfLight_1, SkillName.Wind_Light)]
    [InlineData(SkillName.JudgmentOfLight_1, SkillName.Fire_Light)]
    [InlineData(SkillName.Firebolt, SkillName.GiantPower)]
    [InlineData(SkillName.Dagger_Evolve, SkillName.PiercingSkill)]
    [InlineData(SkillName.Ice_Light, SkillName.UltraVibration)]
    [InlineData(SkillName.Fire_Light, SkillName.UltraVibration)]
    [InlineData(SkillName.Laser_2, SkillName.UltraVibration)]
    [InlineData(SkillName.LightningStorm, SkillName.SkillDuration)]
    [InlineData(SkillName.MarkOfLight, SkillName.Light_AttributeDamage)]
    public void It_stays_true_beside_another_card(SkillName card, SkillName other) => Assert.Null(FaultOf(card, other));

    [Fact]
    public void It_counts_more_frequent_hits()
    {
        using var fight = new CardFight(SkillName.BurningGround);
        var ground = fight.LearnCard();
        fight.Learn(SkillName.UltraVibration);

        Assert.True(IsSame(fight.WatchCasts()[0], ground.CastSummary!.Damage.Value));
    }

    [Fact]
    public void It_counts_all_hits_of_a_lasting_nova()
    {
        using var fight = new CardFight(SkillName.LightningNova_2);
        var strikes = fight.Play(3.5f).BlowsOf(SkillName.LightningNova).Where(blow => blow.Target == fight.Enemy);
        var shown = fight.Hero.GetSkillController(SkillName.LightningNova)!.CastSummary!;

        Assert.True(IsSame(100 * strikes.Sum(static blow => blow.Share), shown.Damage.Value * shown.Duration));
    }

    [Fact]
    public void It_counts_whole_icicles_before_and_after_it_is_learned()
    {
        using var fight = new CardFight(SkillName.IceSpike_1);
        fight.Learn(SkillName.ProjectileIncrease);
        var icicles = fight.Learn(SkillName.IceSpike);
        var text = fight.Read();

        Assert.StartsWith($"{fight.MeasureIncrease(() => icicles.GetSkillCount())} more", text);
        Assert.Equal(text, fight.Read());
    }

    private static string? FaultOf(SkillName card, SkillName other = SkillName.None)
    {
        using var fight = new CardFight(card);
        if (other != SkillName.None)
            fight.Learn(other);
        var text = fight.Read();
        float[] shown = [.. Amount().Matches(text).Select(static amount => Read(amount.Value))];
        if (shown.Length == 0)
            return null;
        if (MeasurementOf(fight) is not { } play)
            return $"no fight measures \"{text}\"";
        var measured = play(fight);
        return measured.Length == shown.Length && measured.Zip(shown).All(static pair => IsSame(Math.Abs(pair.First), pair.Second))
            ? null
            : $"\"{text.Replace('\n', ' ')}\", but the fight gives {string.Join(", ", measured)}";
    }

    private static bool IsSame(float measured, float shown) => Math.Abs(measured - shown) <= Math.Max(Tolerance * Math.Max(measured, shown), Rounding);

    /// <summary>Measures the value of each number of a card, in the order of its text.</summary>
    private static Func<CardFight, float[]>? MeasurementOf(CardFight fight) =>
        new[] { Skills, Elements, Augments, Survival, Gear, Belongings }.Select(table => table.GetValueOrDefault(fight.Row.SkillKey))
            .FirstOrDefault(static play => play is not null)
        ?? (fight.Sample.CastSummary is not null ? static fight => fight.WatchCasts()
            : fight.Row.SkillType == SkillType.Passive_StatApplyer ? static fight => fight.WatchStats()
            : fight.Row is { ParentSkill: not SkillName.None, SkillCategory: SkillCategory.Normal } ? static fight => fight.WatchUpgrade()
            : null);

    private static float Read(string amount) => amount switch
    {
        "all" => 100,
        "half" => 50,
        "two" or "twice" => 2,
        "three" or "third" => 3,
        "four" => 4,
        _ => float.TryParse(amount, CultureInfo.InvariantCulture, out var number) ? number : 1,
    };

    [GeneratedRegex(
        @"\d+(\.\d+)?|\b(all(?= your skills)|half|two|twice|three|third|four|one (hit|more)|first time|(?<!at )once(?=[,.])|([Ee]very|once a|for a) second)\b")]
    private static partial Regex Amount();
}
