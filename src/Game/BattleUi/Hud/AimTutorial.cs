namespace Quorvane.BattleUi;

/// <summary>A hand that moves from the hero to a good target, a boss within reach or an obelisk, until the player aims for the first time.</summary>
internal sealed class AimTutorial : Node
{
    /// <summary>Later everybody knows how to aim.</summary>
    private const int ChapterCount = 3;

    /// <summary>Counted from 0. By then the hero has explained how to aim.</summary>
    private const int FirstWave = 3;

    private const float MoveSpeed = 1200;
    private const float WaitTime = 0.5f;

    /// <summary>Seconds it points at obelisks, and as many at bosses; any longer would be annoying.</summary>
    private const float TimeLimit = 8;

    private readonly BattleManager _battle;
    private readonly Camera _camera;
    private Character? _target;
    private Vector2 _handPosition;
    private float _remainingWaitTime;
    private float _obeliskTime;
    private float _bossTime;

    public AimTutorial(BattleManager battle, Camera camera)
    {
        (_battle, _camera) = (battle, camera);
        this.Filling().With(Icon("ui_hand", 150).EachFrame((hand, _) => hand.Shift = _handPosition - new Vector2(50, 10)))
            .ShownWhile(() => _target is not null);
    }

    /// <summary>Once a frame while the battle runs.</summary>
    public void Tick(float seconds)
    {
        var target = FindTarget();
        if (target is null || target != _target)
        {
            _target = target;
            ReturnToHero();
            return;
        }
        (IsBoss(target) ? ref _bossTime : ref _obeliskTime) += seconds;
        if (_remainingWaitTime > 0)
        {
            if ((_remainingWaitTime -= seconds) <= 0)
                ReturnToHero();
            return;
        }
        var offset = _camera.ToScreen(target.HitPos.Position) - _handPosition;
        var step = MoveSpeed * seconds;
        if (offset.Length() <= step)
            _remainingWaitTime = WaitTime;
        _handPosition += offset.Length() <= step ? offset : Vector2.Normalize(offset) * step;
    }

    private void ReturnToHero() => (_handPosition, _remainingWaitTime) = (_battle.Player is { } hero ? _camera.ToScreen(hero.HitPos.Position) : default, 0);

    private static bool IsBoss(Character target) => target.Type == CharacterType.Monster_Boss;

    private Character? FindTarget()
    {
        if (_battle is not StageBattleManager
            {
                MoveMode: false, IsChallengeMode: false, BattleLevel: < ChapterCount, BattleWaveLevel: >= FirstWave,
                Player: { IsDead: false, HasAimed: false } hero
            } stage)
            return null;
        var range = hero.WeaponSkill?.GetSkillRange() ?? 0;
        foreach (var enemy in stage.Enemies)
        {
            if (_bossTime < TimeLimit && IsBoss(enemy) && enemy is { IsDead: false, IsInit: true } && Vector3.Distance(enemy.Position, hero.Position) <= range)
                return enemy;
        }
        return _obeliskTime > TimeLimit ? null : stage.ObeliskList.Find(static obelisk => obelisk is { IsDead: false, IsInit: true });
    }
}
