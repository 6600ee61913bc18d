namespace Quorvane.Battle;

// Rush and elite waves: they end when their targets are dead, even if some targets got lost.
public sealed partial class StageBattleManager
{
    /// <summary>Counted from 0.</summary>
    private const int SecondBookWave = 14;

    /// <summary>Enough for a merchant's cheapest skill.</summary>
    private const int EventWaveCoins = 30;
    private const int CoinsPerDrop = 5;
    private const float MerchantDelay = 1.2f;

    /// <summary>Maximum seconds a merchant waits for the hero to collect his coins; usually one is enough.</summary>
    private const float MerchantTimeout = 3;

    private static readonly Vector3 BookOffset = new(0, 0, 10);
    private static readonly Vector3 OrbOffset = new(0, 0, 12);

    /// <summary>True once the current event wave is done. The time limit is then off until the next wave begins.</summary>
    private bool TryCompleteEventWave()
    {
        if (GetCurrentWave() is not { } wave)
            return false;
        if (_completedEventWave is not null)
            return true;
        if (!CanReconcile(wave))
            return false;
        Reconcile(wave);
        if (!wave.IsClear)
            return false;
        _completedEventWave = wave;
        if (IsLastWave)
        {
            BattleClear();
            return true;
        }
        if (WaveType != BattleWaveType.EliteWave)
            GiveWaveReward();
        if (!IsFirstChapter)
            RainCoins();
        StartRoutine(EndEventWave());
        return true;
    }

    /// <summary>Every few waves a merchant comes, but not in the first chapter, which teaches enough already.</summary>
    public bool IsMerchantDue(BattleWave wave) => !IsFirstChapter
        && wave.WaveData.Mode != BattleMode.Normal && (wave.WaveData.Level + 1) % WavePlan.EventSpacing == 0;

    private IEnumerator<Wait> EndEventWave()
    {
        // Mark it now: a wave is won with its last enemy.
        MarkRunning();
        if (!IsMerchantDue(GetCurrentWave()!))
        {
            NextWave(0);
            yield break;
        }
        yield return Wait.Seconds(MerchantDelay);
        // Let the hero collect all his coins first.
        var deadline = World.Time + MerchantTimeout;
        yield return Wait.Until(() => World.Time >= deadline || !DropItems.Exists(static item => item.Type == DropItemType.LuckyCoin));
        if (IsBossWave)
            Choices.Add(new BossSkillChoice());
        Choices.Add(new SkillShopChoice());
    }

    private void RainCoins()
    {
        for (var coins = 0; coins < EventWaveCoins; coins += CoinsPerDrop)
            DropItem(DropItemType.LuckyCoin, GetRandomPointInCircle(Player!.Position, 4), CoinsPerDrop, true, true);
    }

    private bool CanReconcile(BattleWave wave) => IsRushOrEliteWave
        && wave.IsFinishSpawn && _remainCount <= 0 && !Spawner.Exists(static marker => marker.IsSpawnPending);

    /// <summary>In a rush, every monster. Super elites only count in chapters of elite waves.</summary>
    private bool IsTarget(BattleWave wave, CharacterType type) => wave.WaveData.Mode == BattleMode.Rush || type == CharacterType.Monster_Elite
        || type == CharacterType.Monster_SuperElite && WaveType == BattleWaveType.EliteWave;

    /// <summary>Corrects the counts to the targets left.</summary>
    private void Reconcile(BattleWave wave)
    {
        var (alive, targets) = (0, 0);
        foreach (var enemy in Enemies)
        {
            if (!IsCounted(enemy))
                continue;
            alive++;
            if (IsTarget(wave, enemy.Type))
                targets++;
        }
        if (_eventWaveMission is { } mission && Missions.Contains(mission))
            mission.ReduceGoalToRemainingTargets(targets, alive == 0);
        if (alive == 0)
            wave.ClearLevel();
        if (targets == 0 && alive > 0 || targets >= EventWaveRemainCount)
            return;
        EventWaveGoal = Math.Max(0, targets + EventWaveGoal - EventWaveRemainCount);
        EventWaveRemainCount = targets;
    }

    private void GiveWaveReward()
    {
        var heroPosition = Player!.Position;
        if (BattleWaves.Length / 2 == BattleWaveLevel + 1)
            DropItem(DropItemType.BossSkillBox_0, heroPosition + BookOffset, 1, false, true);
        else if (BattleWaveLevel == SecondBookWave)
            DropItem(DropItemType.BossSkillBox_1, heroPosition + BookOffset, 1, false, true);
        DropItem(DropItemType.LifeOrb, heroPosition + OrbOffset, 1, false, true);
    }
}
