namespace Quorvane.BattleUi;

/// <summary>The battle stands still: go on, look at what the hero has, or leave.</summary>
internal sealed class Popup_BattlePause : BattlePopup
{
    private readonly BattleManager _battle;

    public Popup_BattlePause(BattleManager battle)
    {
        _battle = battle;
        var hero = battle.player!;
        SetFrame(Frame(() => _battle.StageTitle(),
            new OwnSkills(hero).Sized(824, 1000),
            Row(Button("btnHome", GoHome, static () => Lang.K.main_giveup).Danger().Sharing(),
                Button("btnOwnSkills", () => Parent!.Add(new Popup_DamageMeter(battle)), static () => Lang.K.main_panel_battle_damagerecord).Neutral().Sharing(),
                Button("btnResume", Close, static () => Lang.K.main_continue).Primary().Sharing()).Spaced(20).Wide(824)));
    }

    protected override void Closed() => _battle.ResumeGame(true);

    private void GoHome()
    {
        Parent?.Remove(this);
        _battle.Leave();
    }
}
