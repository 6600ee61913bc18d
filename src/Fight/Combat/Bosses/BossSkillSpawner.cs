namespace Quorvane.Combat;

/// <summary>Marks where a boss attack will land, then spawns it there unless the boss is gone.</summary>
public sealed class BossSkillSpawner : Component
{
    private Character _owner = null!;
    private DamageInfo _damage = null!;
    private string _template = "";
    private float _left;

    public void SetSkill(Character owner, string template, float waitTime, DamageInfo damage) =>
        (_owner, _template, _left, _damage) = (owner, template, waitTime, damage);

    protected override void FrameStep()
    {
        _left -= World.DeltaTime;
        if (_left > 0)
            return;
        if (_owner.Exists() && !_owner.IsDead
            && ObjectPoolManager.Instance.GetObject(_template) is { } attack)
        {
            (attack.Position, attack.Yaw, attack.LocalScale) = (Object.Position, Object.Yaw, Object.LocalScale);
            attack.Get<BossSkillObject>()!.InitSkill(_owner, _damage);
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
