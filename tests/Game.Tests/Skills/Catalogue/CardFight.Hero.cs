namespace Quorvane.Tests.Skills.Catalogue;

// What happens to the hero, and how his cards respond. Shares are in percent.
internal sealed partial class CardFight
{
    private readonly Character _foe;

    /// <summary>A new hit by an enemy, for 1 damage.</summary>
    public DamageInfo IncomingHit => new(_foe, SkillName.None, SkillAttribute.None, 1, 0, _foe.GetSkillUniqueId(), true, _foe.Position, false);

    /// <summary>How much a stat rises when the event happens to the card's owner.</summary>
    public float Gain(StatType stat, Action<SkillController> trigger)
    {
        var card = LearnCard();
        Run(Frame);
        var before = ValueOf(stat);
        trigger(card);
        Run(Frame);
        return ValueOf(stat) - before;
    }

    /// <summary>The card's current bonus to a stat, in percent.</summary>
    public float CardBonus(StatType stat) => 100 * Hero.Stats.GetSkillStat(Row.SkillKey, stat).ToFloat();

    public float ShieldPercent => 100 * Hero.Stats.TotalShield.ToFloat() / Health;

    /// <summary>Tells his skills of hits until one gives him a buff.</summary>
    public void TakeHits()
    {
        var before = Hero.BuffList.Count;
        for (var i = 0; i < Tries && Hero.BuffList.Count == before; i++)
        {
            foreach (var skill in Hero.SkillsOfType<ITakesAttack>())
                skill.AttackTaken(IncomingHit);
            foreach (var skill in Hero.SkillsOfType<ITakesHit>())
                skill.HitTaken(IncomingHit);
        }
    }

    /// <summary>The health, in percent, at which a low-health effect starts.</summary>
    public float FindHealthThreshold(Action trigger, Func<bool> hasBegun)
    {
        for (var health = 100; health > 0; health--)
        {
            HealthPercent = health - 0.01f;
            trigger();
            if (hasBegun())
                return health;
        }
        return 0;
    }

    /// <summary>Seconds between two automatic activations of the card.</summary>
    public float IntervalOf(SkillController card)
    {
        WaitWhile(() => card.RemainCooltime > Frame);
        Run(2 * Frame);
        return WaitWhile(() => card.RemainCooltime > Frame);
    }

    public void Shield(BigNumber amount) => Hero.Stats.AddShield(SkillName.None, 0, amount, 0, false);

    public float HealthPercent
    {
        get => 100 * Hero.Stats.CurrentHp.ToFloat() / Hero.Stats.GetStat(StatType.Hp).ToFloat();
        set => Hero.Stats.CurrentHp = Hero.Stats.GetStat(StatType.Hp) * value / 100;
    }

    /// <summary>Percent healed when the event happens.</summary>
    public float Heal(Action<SkillController> trigger)
    {
        var card = LearnCard();
        HealthPercent = 50;
        trigger(card);
        return HealthPercent - 50;
    }

    /// <summary>Percent healed each time, and seconds between heals.</summary>
    public float[] WatchHeals()
    {
        HealthPercent = 50;
        LearnCard();
        var heals = HealsIn(12);
        return [heals[0].Share, (float)(heals[2].Time - heals[1].Time)];
    }

    /// <summary>How many deadly hits he survives, and with how much health.</summary>
    public float[] WatchRevivals()
    {
        LearnCard();
        var (deadly, lives) = (IncomingHit, new List<float>());
        deadly.Damage = 10 * Health;
        for (var hits = 0; hits < 3; hits++)
        {
            Hero.Damaged(deadly);
            if (!Hero.IsDead)
                lives.Add(HealthPercent);
            Run(2);
        }
        return [lives.Count, lives[0]];
    }

    public List<(float Share, double Time)> HealsIn(float seconds)
    {
        var (heals, last) = (new List<(float Share, double Time)>(), HealthPercent);
        Run(seconds, () =>
        {
            if (HealthPercent > last + 0.01f)
                heals.Add((HealthPercent - last, World.Time));
            last = HealthPercent;
        });
        return heals;
    }

    /// <summary>How much the event fills the ultimate, once it does.</summary>
    public float UltimateGain(Action<SkillController> trigger)
    {
        var card = LearnCard();
        Hero.RageSeconds = 0;
        for (var i = 0; i < Tries && Hero.RageSeconds == 0; i++)
            trigger(card);
        return 100 * Hero.GetRageShare();
    }

    /// <summary>Damage of a weapon hit, in percent of his attack.</summary>
    public float WeaponDamage() => 100 * (Hero.WeaponSkill!.FinalizeDamage() / Attack).ToFloat();

    /// <summary>The weapon's gain in damage and loss of speed, in percent.</summary>
    public float[] WatchWeapon()
    {
        var before = Watch();
        LearnCard();
        Run(3);
        var after = Watch();
        return [100 * (after.Share / before.Share - 1), 100 * (1 - before.Interval / after.Interval)];

        (float Share, float Interval) Watch()
        {
            Blows.Clear();
            Run(30);
            var blows = BlowsOf(Hero.PlayerState.EquipWeaponType);
            return (blows.Average(static blow => blow.Share), (float)(blows[^1].Time - blows[0].Time) / (blows.Count - 1));
        }
    }

    /// <summary>The health threshold below or above which enemies take more damage, and how much more.</summary>
    public float[] WatchBonusByHealth()
    {
        LearnCard();
        var hits = Enumerable.Range(1, 100).Select(share =>
        {
            Enemy.Stats.CurrentHp = Enemy.Stats.GetStat(StatType.Hp) * (share + 0.01f) / 100;
            return Hit(Enemy);
        }).ToList();
        var (least, most) = (hits.Min(), hits.Max());
        var harder = hits.FindAll(hit => hit > 1.01f * least);
        return [harder.Count < 50 && hits[0] > least ? harder.Count : 100 - harder.Count, 100 * (most / least - 1)];
    }
}
