namespace Quorvane;

/// <summary>Summons minions around its owner and replaces fallen ones. They die with him.</summary>
public sealed class Summon : SkillController
{
    private const float SpawnGap = 3;

    private readonly List<Monster> _minions = [];
    private MonsterKey _summonMinionName;
    private int _summonCount;

    public void SetSummonData(MonsterKey key, int count) => (_summonMinionName, _summonCount) = (key, count);

    protected override void FrameStep()
    {
        base.FrameStep();
        // A dead minion's object is soon reused by the pool.
        _minions.RemoveAll(static minion => minion.IsDead);
        if (_minions.Count >= _summonCount || !IsReady)
            return;
        SetCooltime();
        var distance = Owner.BodyWidth / 2 + SpawnGap;
        for (var i = _minions.Count; i < _summonCount && Battle!.Enemies.Count < IBattle.MaxEnemies; i++)
        {
            var position = Owner.Position + Flat.Direction(i * 360f / _summonCount) * distance;
            if (Battle.Spawn(_summonMinionName.ToString(), CharacterType.Monster_Minion, Battle.BattleWaveLevel, position, 1, true) is { } minion)
                _minions.Add(minion);
        }
    }

    protected override void Deactivated()
    {
        if (Session.IsRunning)
        {
            foreach (var minion in _minions)
            {
                if (minion is { IsDead: false, IsDestroyed: false })
                    minion.Dead(null, null, false);
            }
        }
        _minions.Clear();
    }
}
