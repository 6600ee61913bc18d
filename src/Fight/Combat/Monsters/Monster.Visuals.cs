using SkiaSharp;

namespace Quorvane.Combat;

// A monster's visuals beyond its body.
public partial class Monster
{
    private const string EliteRing = "EliteRing";
    private static readonly SKColor RingColor = new(0xD9, 0x4F, 0x3D);

    private static readonly string[] DeadEffects =
        [.. Enum.GetValues<SkillAttribute>().Where(element => element >= 0).Order().Select(element => "Fx_Monster_Dead_" + element)];

    /// <summary>Its arms come off as it loses hit points.</summary>
    public bool HasLooseArms { get; init; }

    public void FlashSprite() => Animator.Flinch();

    /// <summary>Elites have red eyes, a ring under their feet and an arrow at the screen's edge.</summary>
    private void ShowRank()
    {
        Animator.HasRedEyes = Animator.IsDetailed = IsEliteMonster;
        OffscreenIndicator = IsEliteMonster ? "ResourceBar_Single_Icon_Monster" : null;
        var ring = Object.Find(EliteRing);
        if (ring is null && IsEliteMonster)
        {
            ring = Object.AddChild(EliteRing);
            var view = ring.Add<SpriteView>();
            (view.Sprite, view.Size, view.Order, view.Tint) = ("ring", MonsterTemplates.RingSize * 1.5f, -1, RingColor);
        }
        ring?.IsActive = IsEliteMonster;
    }

    private void UpdateArms()
    {
        if (!HasLooseArms || Animator.HiddenParts == PartKind.Arms)
            return;
        var lostParts = Stats.HealthShare switch { < 0.3f => PartKind.Arms, < 0.7f => PartKind.ArmBack, _ => default };
        if ((lostParts & ~Animator.HiddenParts) is var newlyLostParts && newlyLostParts == default)
            return;
        if (Stats.CurrentHp > 0)
            ShowRemains("Fx_Monster_Dead", newlyLostParts);
        Animator.HiddenParts |= lostParts;
    }

    protected void ShowDeadEffect(Character? attacker, DamageInfo? damageInfo)
    {
        ShowRemains(damageInfo is { Attribute: >= 0 } ? DeadEffects[(int)damageInfo.Attribute] : "Fx_Monster_Dead");
    }

    private void ShowRemains(string name, PartKind lostParts = default)
    {
        if (ObjectPoolManager.Instance.GetObject(name) is not { } effect)
            return;
        effect.Position = Graphic.Position;
        effect.LocalScale = Object.LocalScale;
        effect.Get<FxMonsterDead>()!.SetData(Animator, lostParts);
        effect.IsActive = true;
    }
}
