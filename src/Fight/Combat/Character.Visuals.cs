namespace Quorvane.Combat;

// A fighter's visuals. Effects come from the pool; unregistered ones are skipped.
public partial class Character
{
    /// <summary>How high the middle of a body of size 1 is.</summary>
    private const float CenterPerSize = 1.5f;

    private readonly Dictionary<(AttachPoint, string), SceneObject> _followingEffects = [];
    private readonly Dictionary<SkillName, double> _elementalHitVisuals = [];
    private SceneObject? _fxShield;

    /// <summary>Where on a fighter's body an effect is attached: at its feet, in its middle or above its head.</summary>
    public enum AttachPoint
    {
        Root = 0,
        Body = 1,
        HPPos = 2,
    }

    /// <summary>The drawing order of what covers the body. Pooled effects need it each time, because bodies differ.</summary>
    public int FrontOrder => Animator.Order + 1;

    /// <summary>Icon shown at the screen's edge, towards the fighter, while it is out of sight.</summary>
    public string? OffscreenIndicator { get; protected set; }

    private Vector3 BodyCenter => new(0, CenterPerSize * Animator.Size, 0);

    /// <summary>Shows an effect at the fighter, or following it; the same following effect shows only once.</summary>
    public SceneObject? ShowSkillEffect(
        string assetName, bool isFollowing = true, AttachPoint attachPoint = AttachPoint.Root, bool isFixedSize = false, float manualScale = 1,
        bool isVfxPool = false)
    {
        var anchor = attachPoint == AttachPoint.HPPos ? HpPos : Graphic;
        if (anchor is null)
            return null;
        var offset = attachPoint == AttachPoint.Body ? BodyCenter : Vector3.Zero;
        if (isFollowing && _followingEffects.TryGetValue((attachPoint, assetName), out var existing)
            && existing.Exists() && existing.IsActive && existing.Parent == anchor)
            return existing;
        var effect = isVfxPool
            ? ObjectPoolManager.Instance.GetVfxObject(assetName)
            : ObjectPoolManager.Instance.GetObject(assetName);
        if (effect is null)
            return null;
        if (isFollowing)
        {
            Attach(effect, anchor, offset, manualScale * (isFixedSize ? 1 : Animator.Size * MathF.Abs(Object.LocalScale.X)));
            _followingEffects[(attachPoint, assetName)] = effect;
        }
        else
        {
            effect.Position = anchor.ToWorld(offset);
            effect.LocalScale = new Vector3(manualScale);
        }
        // What rises or falls from a body is seen in front of it.
        for (var i = 0; i < effect.Components.Count; i++)
        {
            if (effect.Components[i] is ParticleView { Style.RiseSpeed: not 0 } moving)
                moving.Order = FrontOrder;
        }
        effect.IsActive = true;
        return effect;
    }

    /// <summary>Skips detached effects, which another fighter may use by now.</summary>
    public void HideEffect(SceneObject? effect)
    {
        if (effect?.Parent is { } anchor && (anchor == Graphic || anchor == HpPos))
            ObjectPoolManager.Instance.ReleaseObject(effect);
    }

    public void SetMaterialState(Material_State state, bool forceChange)
    {
        if (!CheckIsFixedObject())
            BaseModelMat.SetMaterialByState(state, forceChange);
    }

    public void SetOpacity(float opacity) => Animator.Opacity = opacity;

    /// <summary>Makes the body face left or right along a direction.</summary>
    public void SetSide(Vector3 direction)
    {
        if (!CheckIsFixedObject())
            Animator.IsMirrored = direction.X > 0;
    }

    /// <summary>Whether a skill's hit visual may play again, so that many hits don't flood the screen.</summary>
    public bool TryPlayElementalHitVisual(SkillName skill, double interval)
    {
        if (_elementalHitVisuals.TryGetValue(skill, out var last) && World.Time - last < interval)
            return false;
        _elementalHitVisuals[skill] = World.Time;
        return true;
    }

    internal void ShowShieldEffect(bool isShown)
    {
        if (isShown)
            _fxShield = ShowSkillEffect("Shield", attachPoint: AttachPoint.Body);
        else
            HideEffect(_fxShield);
    }

    /// <summary>Idle, at normal speed and color.</summary>
    private void ResetBody()
    {
        (Animator.Speed, Animator.IsUnscaled, Animator.Opacity) = (1, false, 1);
        Animator.Play(Motion.Idle);
        BaseModelMat.SetMaterialByState(Material_State.None, true);
    }

    private static void Attach(SceneObject effect, SceneObject anchor, Vector3 offset, float scale)
    {
        effect.SetParent(anchor, keepWorldPosition: false);
        (effect.LocalPosition, effect.LocalYaw) = (offset, 0);
        var anchorScale = MathF.Abs(anchor.Scale.X);
        effect.LocalScale = new Vector3(scale / (anchorScale < 0.0001f ? 1 : anchorScale));
    }

    private void ShowFxHit()
    {
        if (FxHitCooltime > 0)
            return;
        FxHitCooltime = HitSparkInterval;
        if (ObjectPoolManager.Instance.GetVfxObject("FxHit") is not { } spark)
            return;
        var offset = DamageTextRandom.InCircle(0.3f);
        spark.Position = BodyPosition + offset;
        spark.Get<ParticleView>()!.Order = FrontOrder;
        spark.IsActive = true;
    }
}
