namespace Quorvane.Skills;

/// <summary>Hit effects of enchanted weapons, dozens per second: each element has a ring buffer of copies and restarts the oldest one.</summary>
public sealed class ElementalHitVisuals
{
    /// <summary>Copies for each element.</summary>
    public const int Capacity = 30;

    private const float SizePerTarget = 2;

    private readonly Dictionary<SkillName, Ring> _rings = new()
    {
        [SkillName.EnchantWeapon_Fire] = new("fx_Fire_Strike_Explosion"),
        [SkillName.EnchantWeapon_Ice] = new("fx_Ice_Strike_Explosion"),
        [SkillName.EnchantWeapon_Wind] = new("fx_Wind_Strike_Explosion"),
        [SkillName.EnchantWeapon_Light] = new("fx_Light_Strike_Explosion"),
        [SkillName.EnchantWeapon_Dark] = new("fx_Dark_Strike_Explosion"),
    };

    /// <param name="enchantment">Any other skill shows nothing.</param>
    public static void Play(Character target, SkillName enchantment)
    {
        if (Session.State<ElementalHitVisuals>()._rings.TryGetValue(enchantment, out var ring))
            ring.Play(target);
    }

    private sealed class Ring(string effectName)
    {
        private readonly SceneObject?[] _copies = new SceneObject?[Capacity];
        private int _nextIndex;

        public void Play(Character target)
        {
            ref var copy = ref _copies[_nextIndex];
            if (!copy.Exists())
                copy = ObjectPoolManager.Instance.Templates.Create(Session.Current.World, effectName);
            if (copy is null)
                return;
            _nextIndex = (_nextIndex + 1) % Capacity;
            copy.IsActive = false;
            (copy.Position, copy.LocalScale) = (target.BodyPosition, new Vector3(SizePerTarget * target.Object.LocalScale.X));
            copy.Get<ParticleView>()!.Order = target.FrontOrder;
            copy.IsActive = true;
        }
    }
}
