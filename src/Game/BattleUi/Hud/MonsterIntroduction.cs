namespace Quorvane.BattleUi;

/// <summary>Introduces the kinds of monsters that the player meets for the first time, one after another.</summary>
internal sealed class MonsterIntroduction : Node
{
    private const float DisplayTime = 5;

    private readonly BattleManager _battle;
    private readonly Queue<MonsterKey> _waiting = [];
    private MonsterKey _shownMonster = MonsterKey.None;
    private float _remainingTime;

    public MonsterIntroduction(BattleManager battle)
    {
        _battle = battle;
        this.Sized(456, 196).ShownWhile(() => _shownMonster != MonsterKey.None).Add(Row(
            Icon(() => _shownMonster == MonsterKey.None ? "" : _shownMonster.ToString(), 88),
            Column(Label("txtMonsterName", () => _shownMonster, static key => key == MonsterKey.None ? "" : key.GetMonsterName())
                    .Left().Colored(Palette.Heading),
                Paragraph("txtMonsterDesc", () => Describe(_shownMonster)).Sized(25).Sharing())
                .Spaced(0).Across(Align.Stretch).Sharing()).Spaced(10).Padded(12, 10).Across(Align.Stretch).OnCard().Filling());
    }

    /// <summary>Queues a monster unless it is shown or waiting.</summary>
    public void Enqueue(MonsterKey key)
    {
        if (key == _shownMonster || _waiting.Contains(key))
            return;
        _waiting.Enqueue(key);
        if (_shownMonster == MonsterKey.None)
            ShowNext();
    }

    /// <summary>Runs on battle time, so that no card expires behind a choice.</summary>
    public void Tick(float seconds)
    {
        if (_shownMonster == MonsterKey.None || (_remainingTime -= seconds) > 0)
            return;
        _battle.StageManager.Record?.UnknownMonsters.Remove(_shownMonster.ToString());
        ShowNext();
    }

    /// <summary>The temple's chest looks like any other, but is there to be guarded.</summary>
    private string Describe(MonsterKey key) => key switch
    {
        MonsterKey.None => "",
        MonsterKey.Chest when _battle.BattleContents is BattleContents.GoldTemple => Lang.K.monster_desc_GoldTemple_Chest,
        _ => key.GetMonsterDescription(),
    };

    private void ShowNext()
    {
        _shownMonster = _waiting.TryDequeue(out var next) ? next : MonsterKey.None;
        if (_shownMonster == MonsterKey.None)
            return;
        _remainingTime = DisplayTime;
        this.SlideIn();
        Animate(0.18f, Easing.Linear, progress => Opacity = progress);
    }
}
