namespace Quorvane.BattleUi;

/// <summary>The screen of every single-hero battle: main stage, challenges, dungeons, training.</summary>
public sealed partial class PanelBattle : BattleUIBase
{
    private readonly BossLines _boss = new();
    private readonly EffectIcons _bossEffects = new();
    private readonly DamageShares _damage;
    private readonly MonsterIntroduction _introduction;
    private readonly CoinMarket _market;
    private readonly AimTutorial _aimHint;

    public PanelBattle(BattleManager battle, BattleView view, SettingManager settings) : base(battle, view, settings)
    {
        _damage = new DamageShares(battle, 3);
        _ultimate = new UltimateButton(battle);
        _skills = SkillSlots.Of(battle);
        _introduction = new MonsterIntroduction(battle).At(284, IsRuneDungeon ? 430 : 250);
        _market = new CoinMarket(battle);
        _aimHint = new AimTutorial(battle, view.Camera);
    }

    private bool IsRuneDungeon => Battle.BattleContents == BattleContents.Rune;

    protected override float FieldBottom => ControlsTop;

    public override void ShowMonster(MonsterKey key) => _introduction.Request(key);

    protected override Node Build() => Group(
        FieldLayer(IsRuneDungeon ? null : () => _boss.Fighter), _aimHint, BigCount.Of(() => Battle.Countdown).At(0, 720, 1080, 200), Top(),
        IsRuneDungeon ? new RuneDungeonUI(Battle).At(50, 232) : null, Missions(), Speech, Kills(), Rage(), _introduction,
        Group(TargetInfo(), CcEffects(), SkillSlots.OfAugments(Battle, 984, 1496), _market).Filling().Bound(() => _skills.ExtraHeight, static (above, extra) => above.Shift = new Vector2(0, -extra)), Controls()).Filling();

    protected override void OnStep(float seconds)
    {
        _glow = Math.Max(0, _glow - seconds);
        var passed = Session.Current.World.DeltaTime;
        // Also after the battle has ended, to show the last hit.
        _boss.Follow(Battle.Enemies, Battle.BossLineCount, passed);
        _bossEffects.Show(_boss.Fighter);
        if (Battle.IsBattleStop())
            return;
        _damage.Follow(passed);
        _introduction.Follow(passed);
        _aimHint.Follow(passed);
        ForgetEnded();
    }
}
