namespace Quorvane.BattleUi;

/// <summary>Introduces the kinds of monsters that the player meets for the first time, one after another.</summary>
internal sealed class MonsterIntroduction : Node
{
    private const float DisplayTime = 5;

    private readonly BattleManager _battle;
    private readonly Queue<MonsterKey> _waiting = [];
    private MonsterKey _shown = MonsterKey.None;
    private float _left;

    public MonsterIntroduction(BattleManager battle)
    {
        _battle = battle;
        this.Sized(456, 196).ShownWhile(() => _shown != MonsterKey.None).Add(Row(
            Icon(() => _shown == MonsterKey.None ? "" : _shown.ToString(), 88),
            Column(Label("txtMonsterName", () => _shown, static key => key == MonsterKey.None ? "" : key.GetMonsterName()).Left().Coloured(Palette.Heading),
                Paragraph("txtMonsterDesc", () => Describe(_shown)).Sized(25).Sharing())
                .Spaced(0).Across(Side.Stretch).Sharing()).Spaced(10).Padded(12, 10).Across(Side.Stretch).OnCard().Filling());
    }

    /// <summary>Queues a monster unless it is shown or waiting.</summary>
    public void Request(MonsterKey key)
    {
        if (key == _shown || _waiting.Contains(key))
            return;
        _waiting.Enqueue(key);
        if (_shown == MonsterKey.None)
            ShowNext();
    }

    /// <summary>Runs on battle time, so that no card expires behind a choice.</summary>
    public void Follow(float seconds)
    {
        if (_shown == MonsterKey.None || (_left -= seconds) > 0)
            return;
        _battle.StageManager.Record?.UnknownMonsters.Remove(_shown.ToString());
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
        _shown = _waiting.TryDequeue(out var next) ? next : MonsterKey.None;
        if (_shown == MonsterKey.None)
            return;
        _left = DisplayTime;
        this.SlideIn();
    }
}
