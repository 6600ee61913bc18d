namespace Quorvane.Tests.Skills.Catalogue;

// What remains after the hero has left.
internal sealed partial class Trial
{
    private const float MaxEffectSeconds = 20;

    /// <summary>Marks last until used.</summary>
    private static readonly SkillEffectName[] Marks = [SkillEffectName.Debuff_MarkOfLight, SkillEffectName.Debuff_MarkOfLightning];

    /// <summary>Everything enemies still suffer long after the hero has left.</summary>
    public List<string> FindLastingHarm()
    {
        AdvanceTime(0.2f);
        Spawn();
        foreach (var enemy in _battle.Enemies)
        {
            enemy.Stats.SetBaseStat(StatType.Hp, 1e15);
            enemy.Stats.CurrentHp = 1e15;
        }
        var unharmed = _battle.Enemies.ToDictionary(static enemy => enemy, StateOf);
        AdvanceTime(0.4f);
        foreach (var skill in _hero.OwnSkills.Values)
            skill.SetRemainCooltime(0);
        Struggle(0.05f);
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            for (var i = 0; i < 20; i++)
                _battle.Enemies[i % 6].Damaged(HitOf(element, 10));
        }
        _hero.AddRageSeconds(1000, false);
        _hero.UseUltimateSkill();
        AdvanceTime(3);
        Struggle(0.05f);

        _hero.Object.Position = new Vector3(3000, 0, 3000);
        AdvanceTime(MaxEffectSeconds);
        return [.. unharmed.Where(static was => !was.Key.IsDead).SelectMany(was => StateOf(was.Key).Except(was.Value)).Distinct()];
    }

    private static List<string> StateOf(Character fighter) =>
    [
        .. Enum.GetValues<StatType>().Select(stat => $"{stat} {fighter.Stats.GetStat(stat).ToFloat():0.###}"),
        .. fighter.DebuffList.Select(static harm => harm.EffectName).Except(Marks).Select(static harm => $"{harm}"),
        $"held: {fighter.IsCCStopMove}", $"airborne: {fighter.Graphic.LocalPosition.Y:0.#}", $"animated: {fighter.Animator.Speed}",
    ];
}
