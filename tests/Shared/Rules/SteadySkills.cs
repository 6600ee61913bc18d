namespace Quorvane.Tests;

/// <summary>
/// No skill of the hero casts far more often than its row allows, and none that cools down stays silent while somebody is
/// within its reach. What a skill did regularly it goes on doing, also after a revival, a stun or a new round.
/// </summary>
internal sealed class SteadySkills : IRule
{
    /// <summary>They help the unharmed, those who nearly fall, or whoever is healed.</summary>
    private static readonly SkillName[] Moody = [SkillName.ColdBlood, SkillName.Berserker, SkillName.VitalitySurge];

    private readonly Dictionary<SkillController, Watch> _skills = [];
    private BattleManager? _battle;
    private Vector3 _place;

    public IEnumerable<string> FindBreaches()
    {
        if (_battle != BattleManager.Instance)
            _skills.Clear();
        _battle = BattleManager.Instance;
        var seconds = Session.Current.World.DeltaTime;
        if (seconds <= 0 || _battle is not { Player: { IsDead: false } hero } || _battle.IsBattleStop())
            yield break;
        var distance = _battle.GetOpponents(hero).Where(static enemy => !enemy.IsDead)
            .Select(enemy => Vector3.Distance(enemy.Position, hero.Position)).DefaultIfEmpty(float.PositiveInfinity).Min();
        // Whoever runs around a boss keeps him out of the reach of some.
        if (hero.Position != _place)
            distance = float.PositiveInfinity;
        _place = hero.Position;
        foreach (var skill in hero.OwnSkills.Values.Where(static skill => !Moody.Contains(skill.SkillData.SkillKey) && skill.SkillData.SkillCategory is not SkillCategory.Status))
        {
            if (!_skills.TryGetValue(skill, out var watch))
                _skills[skill] = watch = new Watch(skill);
            // What the weapon sets off waits until that reaches somebody.
            var reach = skill.SkillData.HasTag(SkillTag.Trigger) ? hero.GetAttackRange() : skill.GetSkillRange();
            if (watch.Follow(seconds, isNeeded: distance <= reach) is { } breach)
                yield return $"{skill.SkillData.SkillKey} {breach}";
        }
    }

    private sealed class Watch(SkillController skill)
    {
        /// <summary>Seconds of fight in which casts are counted.</summary>
        private const float Span = 10;

        /// <summary>Second strikes and shortened waits bring more casts than the row says, but not so many more.</summary>
        private const float MaxCasts = 8;

        private const float MaxSilence = 60;

        /// <summary>So often a skill must have worked before it is missed.</summary>
        private const int Habit = 8;

        /// <summary>Those that answer hits fall silent when nobody survives one.</summary>
        private const int HabitOfAnswers = 40;

        private (int Casts, BigNumber Damage, BigNumber Gifts) _last;
        private float _cooldown;
        private int _works;
        private float _silence;
        private float _longestSilence;
        private float _span;
        private int _castsBefore;

        private SkillData Row => skill.SkillData;

        public string? Follow(float seconds, bool isNeeded)
        {
            var now = (skill.UseCount, Damage(), Gifts());
            // A combined skill strikes in the place of those that it was made of.
            if (now != _last || skill.RemainCooltime > _cooldown)
                (_last, _works, _longestSilence, _silence) = (now, _works + 1, Math.Max(_longestSilence, _silence), 0);
            // What it gives may have reached its limit.
            else if (isNeeded && now.Item3 == 0)
                _silence += seconds;
            _cooldown = skill.RemainCooltime;
            if (FindSilence() is { } silence)
            {
                (_works, _silence) = (0, float.NegativeInfinity);
                return silence;
            }
            return (_span += seconds) < Span ? null : CountCasts();
        }

        private string? FindSilence()
        {
            if (_works >= (Row.Cooltime > 0 ? Habit : HabitOfAnswers))
                return _silence > Math.Max(MaxSilence, 5 * _longestSilence) ? "has stopped working" : null;
            return _works == 0 && Row is { Cooltime: > 0, SkillCategory: SkillCategory.Normal or SkillCategory.Weapon } && _silence > MaxSilence + 3 * Row.Cooltime
                ? "never works" : null;
        }

        private string? CountCasts()
        {
            var casts = skill.UseCount - _castsBefore;
            (_castsBefore, _span) = (skill.UseCount, 0);
            return Row.Cooltime > 0 && casts > MaxCasts * (1 + Span / Math.Max(0.1f, skill.GetCooldownDuration())) ? $"was cast {casts} times in {Span} s" : null;
        }

        private BigNumber Damage() => ((Player)skill.Owner).SkillDamageMeter.DamageMeter.GetValueOrDefault(Row.Name);

        /// <summary>What it adds to its owner's stats.</summary>
        private BigNumber Gifts()
        {
            var sum = default(BigNumber);
            for (var i = 0; skill.Owner.Stats.SkillStats.GetValueOrDefault(Row.SkillKey) is { } stats && i < stats.Count; i++)
                sum += stats[stats.KeyAt(i)];
            return sum;
        }
    }
}
