using System.Reflection;

namespace Quorvane.Skills;

/// <summary>The classes of the concrete skills by name, and which events each of them answers.</summary>
public static class SkillTypes
{
    private static readonly string[] HookMethods =
    [
        nameof(SkillController.Hit_PassiveEffect_Once),
        nameof(SkillController.Hit_PassiveEffect_Multiple),
        nameof(SkillController.Damaged_PassiveEffect_Once),
        nameof(SkillController.Damaged_PassiveEffect_Multiple),
        nameof(SkillController.EnhanceAttack_PassiveEffect),
        nameof(SkillController.EnhancePassiveEffect),
        nameof(SkillController.CounterAttack_PassiveEffect),
        nameof(SkillController.Evade_PassiveEffect_Once),
        nameof(SkillController.Add_SkillValue),
        nameof(SkillController.Attack_PassiveEffect),
        nameof(SkillController.Activate_PassiveSkillWhenStartCasting),
        nameof(SkillController.Dead_PassiveEffect),
        nameof(SkillController.StageWaveUp_PassiveEffect),
        nameof(SkillController.AddSkill_PassiveEffect),
        nameof(SkillController.UseUltimate_PassiveEffect),
        nameof(SkillController.RemovePassiveEffectAfterAttack),
        nameof(SkillController.Activate_ShieldPassiveEffect),
        nameof(SkillController.Remove_ShieldPassiveEffect),
    ];

    private static readonly Dictionary<string, Type> Types = typeof(SkillTypes).Assembly.GetTypes()
        .Where(type => type is { IsAbstract: false, Namespace: nameof(Quorvane) } && type.IsSubclassOf(typeof(SkillController)))
        .ToDictionary(type => type.Name);

    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, int> Masks = new();

    public static IEnumerable<string> Names => Types.Keys;

    public static bool Exists(SkillName skill) => Types.ContainsKey(SkillNameCache.Get(skill));

    /// <summary>A new component of the skill's class; none where the skill has no class.</summary>
    public static SkillController? Create(SkillName skill) =>
        Types.TryGetValue(SkillNameCache.Get(skill), out var type) ? (SkillController)Activator.CreateInstance(type)! : null;

    public static bool Answers(Type skill, CombatHook hook) => (Masks.GetOrAdd(skill, FindMask) & (1 << (int)hook)) != 0;

    private static int FindMask(Type skill)
    {
        var mask = 0;
        foreach (var method in skill.GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            var hook = Array.IndexOf(HookMethods, method.Name);
            if (hook >= 0 && method.DeclaringType != typeof(SkillController)
                && method.GetBaseDefinition().DeclaringType == typeof(SkillController))
                mask |= 1 << hook;
        }
        return mask;
    }
}
