namespace Quorvane.Skills;

// What skill objects ask of their owner's other skills beyond the common hooks. The skills that do these things carry
// the roles.

/// <summary>Keeps its beams, so that each finds a target of its own.</summary>
public interface IBeamSkill
{
    List<Laser_Projectile> Lasers { get; }
}

/// <summary>Adds to every hit of a storm, the more the longer that lasts.</summary>
public interface IStormCompanion
{
    void ActivatePassiveEffect(Character target, DamageInfo damage, float elapsedTime);
}

/// <summary>Lets a blizzard go along with a storm.</summary>
public interface IBlizzardSkill : IStormCompanion
{
    void CreateBlizzard(Vector3 position, float duration);
    void SetBlizzardSize(Vector3 size);
}

/// <summary>Rewards every bounce of a cast.</summary>
public interface IBounceReward
{
    /// <param name="damageId">The same for all objects of the cast.</param>
    /// <param name="ricochetIndex">Counted from 1.</param>
    void ReduceCoolDown(int damageId, int ricochetIndex);
}

/// <summary>Can set a fighter on fire.</summary>
public interface IBurner
{
    void BurnTarget(Character target);
}

/// <summary>Bursts out where another object strikes, with a share of that one's damage.</summary>
public interface IStrikeBurst
{
    void ActivatePassiveEffect(Vector3 position, DamageInfo damage);
}

/// <summary>Slows what is inside its field.</summary>
public interface ISlowingField
{
    void ApplyDebuff(Character target);
    void ApplyDebuff(IMovementEffectTarget target);
}

/// <summary>Turns a beam around its owner.</summary>
public interface IBeamTurner
{
    void ActivateSkill(SceneObject obj, float spinDuration);
}

/// <summary>The skill that lets holy ground freeze as well.</summary>
public interface ISanctuaryFrost
{
    /// <summary>Lays frost on the ground for as long as it is there.</summary>
    void Follow(Sanctuary_Area ground);

    void Touch(Character enemy, float elapsedTime);
}
