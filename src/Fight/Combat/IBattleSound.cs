namespace Quorvane.Combat;

public interface IBattleSound
{
    /// <summary>Plays a sound. Quick repeats are dropped; a few are allowed if it may overlap itself.</summary>
    void PlaySound(SFXType sound, bool isMultiSound = false);

    void PlaySkillSound(SkillName skill);
}
