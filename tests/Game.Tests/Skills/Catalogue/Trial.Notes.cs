namespace Quorvane.Tests.Skills.Catalogue;

// The visible state of a fight at one moment.
internal sealed partial class Trial
{
    private void RecordState()
    {
        _moment = default;
        RecordState(_hero);
        Add(_hero.PlayerState.CurrentExp.ToFloat());
        Add(_hero.PlayerState.CurrentLuckyCoin);
        Add(_hero.GetRageShare());
        foreach (var buff in _hero.BuffList)
            Add(buff.Duration);
        foreach (var skill in _hero.OwnSkills.Values)
        {
            if (skill.SkillData.SkillKey != TestedSkill)
                Add(skill.RemainCooltime);
        }
        foreach (var enemy in _battle.Enemies)
            RecordState(enemy);
        foreach (var found in _world.Objects)
        {
            // A larger weapon counts as an effect. Other skill objects must hit more for it, so their size doesn't.
            if (found.IsActive && found.Get<Skill>() is { } thing)
                Add(found.Position.X + found.Position.Z + (thing is BaseSkillObject ? found.LocalScale.X : 0));
        }
        _moment.Add(_battle.Calls.Count);
        _trace.Add(_moment.ToHashCode());
        _isDifferent = _baseline is not null && _trace[^1] != _baseline[_trace.Count - 1];
    }

    private void RecordState(Character fighter)
    {
        Add(fighter.Stats.CurrentHp.ToFloat());
        Add(fighter.Stats.GetStat(StatType.Hp).ToFloat());
        Add(fighter.Stats.TotalShield.ToFloat());
        Add(fighter.Position.X + fighter.Position.Z);
        Add(fighter.Object.LocalScale.X + fighter.Graphic.LocalPosition.Y);
    }

    private void Add(float value) => _moment.Add(value);
}
