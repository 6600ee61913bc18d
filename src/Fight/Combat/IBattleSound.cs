namespace Quorvane.Combat;

public interface IBattleSound
{
    /// <summary>Plays a sound once; the same sound is held back for a moment, later when it may overlap itself.</summary>
    void PlaySound(SFXType sound, bool isMultiSound = false);

    void PlaySkillSound(SkillName skill);
}
