namespace Quorvane.Skills;

public abstract partial class BaseSkillObject
{
    public bool IsChainSaw { get; private set; }
}
