namespace Quorvane.Combat;

/// <summary>Marks where a boss attack will land, then spawns it there. Vanishes with its boss.</summary>
public sealed class BossSkillSpawner : Component
{
    private Character _owner = null!;
    private DamageInfo _hit = null!;
    private string _template = "";
    private float _remainingSeconds;

    public void SetSkill(Character owner, string template, float waitTime, DamageInfo hit) =>
        (_owner, _template, _remainingSeconds, _hit) = (owner, template, waitTime, hit);

    protected override void FrameStep()
    {
        var isOwnerAlive = _owner.IsAlive();
        _remainingSeconds -= World.DeltaTime;
        if (isOwnerAlive && _remainingSeconds > 0)
            return;
        if (isOwnerAlive && ObjectPoolManager.Instance.GetObject(_template) is { } attack)
        {
            (attack.Position, attack.Yaw, attack.LocalScale) = (Object.Position, Object.Yaw, Object.LocalScale);
            attack.Get<BossSkillObject>()!.InitSkill(_owner, _hit);
            attack.IsActive = true;
        }
        Object.IsActive = false;
    }

    protected override void Deactivated()
    {
        if (Session.IsRunning)
            ObjectPoolManager.Instance.ReleaseObject(Object);
    }
}
