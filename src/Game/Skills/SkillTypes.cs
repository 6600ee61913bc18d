using System.Reflection;

namespace Quorvane.Skills;

/// <summary>The classes of the concrete skills by name, and which events each of them answers.</summary>
public static class SkillTypes
{
    private static readonly string[] HookMethods =
    [
        nameof(SkillController.HitPassiveEffectOnce),
        nameof(SkillController.HitPassiveEffectMultiple),
        nameof(SkillController.DamagedPassiveEffectOnce),
        nameof(SkillController.DamagedPassiveEffectMultiple),
        nameof(SkillController.EnhanceAttackPassiveEffect),
        nameof(SkillController.EnhancePassiveEffect),
        nameof(SkillController.CounterAttackPassiveEffect),
        nameof(SkillController.EvadePassiveEffectOnce),
        nameof(SkillController.AddSkillValue),
        nameof(SkillController.AttackPassiveEffect),
        nameof(SkillController.ActivatePassiveSkillWhenStartCasting),
        nameof(SkillController.DeadPassiveEffect),
        nameof(SkillController.StageWaveUpPassiveEffect),
        nameof(SkillController.AddSkillPassiveEffect),
        nameof(SkillController.UseUltimatePassiveEffect),
        nameof(SkillController.RemovePassiveEffectAfterAttack),
        nameof(SkillController.ActivateShieldPassiveEffect),
        nameof(SkillController.RemoveShieldPassiveEffect),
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
