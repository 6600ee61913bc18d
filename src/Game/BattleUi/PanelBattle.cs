namespace Quorvane.BattleUi;

/// <summary>The screen of every single-hero battle: main stage, challenges, dungeons, training.</summary>
public sealed partial class PanelBattle : BattleUIBase
{
    private readonly BossLines _bossLines = new();
    private readonly EffectIcons _bossEffects = new();
    private readonly DamageShares _damageShares;
    private readonly MonsterIntroduction _introduction;
    private readonly CoinMarket _market;
    private readonly AimTutorial _aimTutorial;

    public PanelBattle(BattleManager battle, BattleView view, SettingManager settings) : base(battle, view, settings)
    {
        _damageShares = new DamageShares(battle, 3);
        _ultimate = new UltimateButton(battle);
        _skillSlots = SkillSlots.Of(battle);
        _introduction = new MonsterIntroduction(battle).At(284, IsRuneDungeon ? 430 : 250);
        _market = new CoinMarket(battle);
        _aimTutorial = new AimTutorial(battle, view.Camera);
    }

    private bool IsRuneDungeon => Battle.BattleContents == BattleContents.Rune;

    protected override float FieldBottom => ControlsTop;

    public override void ShowMonster(MonsterKey key) => _introduction.Enqueue(key);

    protected override Node Build() => Group(
        FieldLayer(IsRuneDungeon ? null : () => _bossLines.NewestBoss), _aimTutorial, BigCountdown.Of(() => Battle.Countdown).At(0, 720, 1080, 200), Top(),
        IsRuneDungeon ? new RuneDungeonUI(Battle).At(50, 232) : null, Missions(), Speech, Kills(), BerserkWarning(), _introduction,
        Group(TargetInfo(), BossNotice(), CcEffects(), SkillSlots.OfAugments(Battle, 984, 1496), _market)
            .Filling().Bound(() => _skillSlots.ExtraHeight, static (layer, extra) => layer.Shift = new Vector2(0, -extra)),
        Controls()).Filling();

    protected override void OnStep(float seconds)
    {
        _remainingGlowTime = Math.Max(0, _remainingGlowTime - seconds);
        var battleSeconds = Session.Current.World.DeltaTime;
        // Also after the battle has ended, to show the last hit.
        _bossLines.Tick(Battle.Enemies, Battle.BossLineCount, battleSeconds);
        _bossEffects.Show(_bossLines.NewestBoss);
        RemoveEndedEffects();
        if (Battle.IsBattleStop())
            return;
        _damageShares.Tick(battleSeconds);
        _introduction.Tick(battleSeconds);
        _aimTutorial.Tick(battleSeconds);
    }
}
