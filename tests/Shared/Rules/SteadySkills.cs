namespace Quorvane.Tests;

/// <summary>
/// No skill of the hero casts far more often than its row allows, and none with a cooldown stays idle while an enemy is
/// in range. A skill that worked regularly keeps working, also after a revival, a stun or a new round.
/// </summary>
internal sealed class SteadySkills : IRule
{
    /// <summary>They need an unharmed, nearly dead or healed hero, or a crowd.</summary>
    private static readonly SkillName[] ConditionalSkills = [SkillName.ColdBlood, SkillName.Berserker, SkillName.VitalitySurge, SkillName.Ult_Tuskel];

    private readonly Dictionary<SkillController, SkillWatch> _skills = [];
    private BattleManager? _battle;
    private Vector3 _lastPosition;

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
        // A hero who circles a boss keeps it out of range of some skills.
        if (hero.Position != _lastPosition)
            distance = float.PositiveInfinity;
        _lastPosition = hero.Position;
        foreach (var skill in hero.OwnSkills.Values.Where(static skill => !ConditionalSkills.Contains(skill.SkillData.SkillKey)
            && skill.SkillData.SkillCategory is not SkillCategory.Status))
        {
            if (!_skills.TryGetValue(skill, out var watch))
                _skills[skill] = watch = new SkillWatch(skill);
            // Skills triggered by the weapon need an enemy in its range.
            var range = skill.SkillData.HasTag(SkillTag.Trigger) ? hero.GetAttackRange() : skill.GetSkillRange();
            if (watch.Follow(seconds, isNeeded: distance <= range) is { } breach)
                yield return $"{skill.SkillData.SkillKey} {breach}";
        }
    }

    private sealed class SkillWatch(SkillController skill)
    {
        /// <summary>Seconds of fight in which casts are counted.</summary>
        private const float CountedSeconds = 10;

        /// <summary>Repeated strikes and shorter cooldowns add casts, but not this many times more.</summary>
        private const float MaxCasts = 8;

        private const float MaxSilence = 60;

        /// <summary>Uses before a skill's silence counts as a fault.</summary>
        private const int MinUses = 8;

        /// <summary>Reactive skills fall silent when nobody survives a hit.</summary>
        private const int MinReactiveUses = 40;

        private (int Casts, BigNumber Damage, BigNumber Bonus) _lastState;
        private float _cooldown;
        private int _useCount;
        private float _silence;
        private float _longestSilence;
        private float _countedTime;
        private int _castsBefore;

        private SkillData Row => skill.SkillData;

        public string? Follow(float seconds, bool isNeeded)
        {
            var state = (skill.UseCount, Damage(), Bonus());
            // A combined skill strikes in place of its components.
            if (state != _lastState || skill.RemainCooltime > _cooldown)
                (_lastState, _useCount, _longestSilence, _silence) = (state, _useCount + 1, Math.Max(_longestSilence, _silence), 0);
            // Its bonus may have reached its cap.
            else if (isNeeded && state.Item3 == 0)
                _silence += seconds;
            _cooldown = skill.RemainCooltime;
            if (FindSilence() is { } silence)
            {
                (_useCount, _silence) = (0, float.NegativeInfinity);
                return silence;
            }
            return (_countedTime += seconds) < CountedSeconds ? null : CountCasts();
        }

        private string? FindSilence()
        {
            if (_useCount >= (Row.Cooltime > 0 ? MinUses : MinReactiveUses))
                return _silence > Math.Max(MaxSilence, 5 * _longestSilence) ? "has stopped working" : null;
            return _useCount == 0 && Row is { Cooltime: > 0, SkillCategory: SkillCategory.Normal or SkillCategory.Weapon }
                    && _silence > MaxSilence + 3 * Row.Cooltime
                ? "never works" : null;
        }

        private string? CountCasts()
        {
            var casts = skill.UseCount - _castsBefore;
            (_castsBefore, _countedTime) = (skill.UseCount, 0);
            return Row.Cooltime > 0 && casts > MaxCasts * (1 + CountedSeconds / Math.Max(0.1f, skill.GetCooldownDuration()))
                ? $"was cast {casts} times in {CountedSeconds} s" : null;
        }

        private BigNumber Damage() => ((Player)skill.Owner).SkillDamageMeter.DamageMeter.GetValueOrDefault(Row.GetSkillKey());

        /// <summary>What it adds to its owner's stats.</summary>
        private BigNumber Bonus()
        {
            var sum = default(BigNumber);
            for (var i = 0; skill.Owner.Stats.SkillStats.GetValueOrDefault(Row.SkillKey) is { } stats && i < stats.Count; i++)
                sum += stats[stats.KeyAt(i)];
            return sum;
        }
    }
}
