namespace Quorvane.Tests.Skills.Objects;

/// <summary>A skill that does nothing by itself; tests launch its objects.</summary>
public sealed class Launcher : SkillController, ILandsHit
{
    /// <summary>Hits by its own objects.</summary>
    public List<(Character Target, DamageInfo Damage)> Hits { get; } = [];

    public void HitLanded(Character target, DamageInfo damage)
    {
        if (damage.SkillName == SkillData.SkillKey)
            Hits.Add((target, damage.Clone()));
    }
}

public static class LauncherExtensions
{
    /// <summary>Gives a fighter a skill of that name, with its damage and the lines a test needs.</summary>
    public static Launcher AddIdleSkill(this SkillField field, Character owner, SkillName skill,
            Func<SkillData, SkillData>? change = null, params (StatType Stat, float Value)[] lines) =>
        field.AddIdleSkill<Launcher>(owner, skill, change, lines);

    /// <summary>The same with the real skill, which won't cast by itself.</summary>
    public static T AddIdleSkill<T>(this SkillField field, Character owner, SkillName parent = SkillName.None, params (StatType Stat, float Value)[] lines)
        where T : SkillController, new()
    {
        var skill = field.AddIdleSkill<T>(owner, SkillNameCache.Find(typeof(T).Name), data => { data.ParentSkill = parent; return data; }, lines);
        skill.RemainCooltime = 1000;
        return skill;
    }

    public static Skill Launch(this SkillController skill, string asset, Vector3 position, Character? target = null, float angle = 0)
    {
        var shot = new SkillShot(asset, position, skill.GetSkillDamage()) { Target = target, Angle = angle, UniqueId = skill.Owner.GetSkillUniqueId() };
        return skill.CreateSkillObject(shot)!.Get<Skill>()!;
    }

    private static T AddIdleSkill<T>(
        this SkillField field, Character owner, SkillName skill, Func<SkillData, SkillData>? change, (StatType Stat, float Value)[] lines)
        where T : SkillController, new()
    {
        var data = new SkillData { SkillKey = skill, SkillCategory = SkillCategory.Normal, Size = [1, 1], Speed = 10, Range = 12, Duration = 5, MaxLevel = 5 };
        owner.Stats.SetBaseStat(StatType.SkillRange, 0);
        data = SkillDataTests.WithStats(change?.Invoke(data) ?? data, [(StatType.Damage, 1, 0, 0), .. lines.Select(line => (line.Stat, line.Value, 0f, 0))]);
        return field.AddSkill<T>(owner, data);
    }
}
