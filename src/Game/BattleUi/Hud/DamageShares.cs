namespace Quorvane.BattleUi;

/// <summary>The skills that have dealt the most damage so far, updated at intervals.</summary>
internal sealed class DamageShares(BattleManager battle, int count)
{
    private const float UpdateInterval = 0.5f;

    private readonly List<Entry> _entries = [];
    private float _timeUntilUpdate;

    public IReadOnlyList<Entry> Entries => _entries;

    public void Tick(float seconds)
    {
        if ((_timeUntilUpdate -= seconds) > 0 || battle.Player is not { } hero)
            return;
        _timeUntilUpdate = UpdateInterval;
        _entries.Clear();
        var meter = hero.SkillDamageMeter;
        foreach (var (key, damage) in meter.GetTopDamageSkills(count))
        {
            if (damage > 0 && hero.OwnSkills.TryGetValue(key, out var skill))
                _entries.Add(new Entry(skill.SkillData, skill.SkillData.IconFor(hero), (damage / meter.TotalDamage).ToFloat()));
        }
    }

    public readonly record struct Entry(SkillData Skill, string Icon, float Share);
}
