namespace Quorvane.Tests.Skills.Objects;

/// <summary>A skill that does nothing by itself; tests set its objects into the field.</summary>
public class Launcher : SkillController
{
    public List<(Character Target, DamageInfo Damage)> Hits { get; } = [];

    /// <summary>Calls of its hooks by other skills' objects.</summary>
    public List<object> Calls { get; } = [];

    public float Value { get; set; }

    public override float GetSkillValue() => Value;
    public override float GetSkillValue(Vector3 posA, Vector3 posB) => Value;
    public override void ActivatePassiveEffect(Character target) => Calls.Add(target);
    public override void ActivatePassiveEffect(Vector3 position) => Calls.Add(position);
    public override void HitPassiveEffectMultiple(Character target, DamageInfo damage) => Hits.Add((target, damage.Clone()));

    public Skill Launch(string asset, Vector3 place, Character? target = null, float angle = 0) =>
        CreateSkillObject(new SkillShot(asset, place, GetSkillDamage()) { Target = target, Angle = angle, UniqueId = Owner.GetSkillUniqueId() })!.Get<Skill>()!;
}

public static class LauncherExtensions
{
    /// <summary>Lets a fighter own a skill of that name, with its damage and whatever lines a test needs.</summary>
    public static Launcher Own(this Arena arena, Character owner, SkillName skill, Func<SkillData, SkillData>? change = null, params (StatType Stat, float Value)[] lines)
    {
        var data = new SkillData { SkillKey = skill, SkillCategory = SkillCategory.Normal, Size = [1, 1], Speed = 10, Range = 12, Duration = 5, MaxLevel = 5 };
        owner.Stats.SetBaseStat(StatType.SkillRange, 0);
        data = SkillDataTests.With(change?.Invoke(data) ?? data, [(StatType.Damage, 1, 0, 0), .. lines.Select(line => (line.Stat, line.Value, 0f, 0))]);
        return arena.Give<Launcher>(owner, data);
    }
}
