using Quorvane.Ui;
using SkiaSharp;

namespace Quorvane.Combat;

// What there is to see of a monster beyond its body.
public partial class Monster
{
    private const string EliteRing = "EliteRing";
    private static readonly SKColor Brick = new(0xD9, 0x4F, 0x3D);

    private static readonly string[] DeadEffects =
        [.. Enum.GetValues<SkillAttribute>().Where(element => element >= 0).Order().Select(element => "Fx_Monster_Dead_" + element)];

    /// <summary>Its arms come off as it loses hit points.</summary>
    public bool HasLooseArms { get; init; }

    public void FlashSprite() => animator.Trigger("Hit");

    /// <summary>Elites have red eyes, a ring under their feet and an arrow at the screen's edge.</summary>
    private void ShowRank()
    {
        animator.HasRedEyes = animator.IsDetailed = IsEliteMonster;
        offscreenIndicator = IsEliteMonster ? "ResourceBar_Single_Icon_Monster" : null;
        var ring = Object.Find(EliteRing);
        if (ring is null && IsEliteMonster)
        {
            ring = Object.AddChild(EliteRing);
            var view = ring.Add<SpriteView>();
            (view.Sprite, view.Size, view.Order, view.Tint) = ("ring", MonsterTemplates.RingSize * 1.5f, -1, Brick);
        }
        if (ring is not null)
            ring.IsActive = IsEliteMonster;
    }

    private void LoseArms()
    {
        if (!HasLooseArms || animator.HiddenParts == PartKind.Arms)
            return;
        var left = (stats.currentHP / stats.GetStat(StatType.Hp)).ToFloat();
        if (left < 0.3f)
            animator.HiddenParts = PartKind.Arms;
        else if (left < 0.7f)
            animator.HiddenParts = PartKind.ArmBack;
    }

    protected void ShowDeadEffect(Character? attacker, DamageInfo? damageInfo)
    {
        var name = damageInfo is { attribute: >= 0 } ? DeadEffects[(int)damageInfo.attribute] : "Fx_Monster_Dead";
        if (ObjectPoolManager.Instance.GetObject(PoolType.IngamePool, name) is not { } effect)
            return;
        effect.Position = Position;
        effect.LocalScale = Object.LocalScale;
        effect.Get<Fx_Monster_Dead>()!.SetData(animator);
        effect.IsActive = true;
    }
}
