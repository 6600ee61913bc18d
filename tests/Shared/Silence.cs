namespace Quorvane.Tests;

internal sealed class Silence : IBattleSound
{
    public void PlaySound(SFXType sound, bool isMultiSound = false) { }
    public void PlaySkillSound(SkillName skill) { }
}
