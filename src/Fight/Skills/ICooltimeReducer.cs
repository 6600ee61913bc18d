namespace Quorvane.Skills;

/// <summary>A skill that lets its owner's skills of some elements cool down faster.</summary>
public interface ICooltimeReducer
{
    float GetCooltimeReduce(SkillAttribute attribute);
}
