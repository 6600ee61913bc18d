namespace Quorvane.BattleUi;

/// <summary>
/// What the rune dungeon adds to the screen: time and damage, the reward of each half minute, and a final countdown. The
/// clock counts up, like the reward marks.
/// </summary>
internal sealed class RuneDungeonUI : Node
{
    private const float BarWidth = 980;
    private const float CellSize = 84;
    private const int CountdownFrom = 5;

    private readonly BattleManager _battle;

    public RuneDungeonUI(BattleManager battle)
    {
        _battle = battle;
        float lastRewardTime = RuneDungeonQuestTable.SecondsPerReward * RuneDungeonQuestTable.TimerRewards.Count;
        this.With(
            Row(
                Label("txtTime", () => ((int)battle.BattleElapsedTime, (int)battle.BattleTime),
                    static time => $"{FormatTime(time.Item1)} / {FormatTime(time.Item2)}")
                    .Styled(TextStyles.Name).Outlined(),
                Label("txtTotalDamage", () => battle.Player?.SkillDamageMeter.TotalDamage.ToBigInteger() ?? 0,
                    static damage => Lang.K.main_labelled(Lang.K.main_runedungeon_txt_total_damage, damage.GetUnitString()))
                    .Sized(34).Outlined().Colored(Palette.Value)).Spaced(40).Along(Align.Middle).At(0, 0, BarWidth, 60),
            Bar(() => Math.Min(1, battle.BattleElapsedTime / lastRewardTime), Palette.Progress).At(0, 96, BarWidth, 32),
            BigCountdown.Of(GetFinalCountdown).At(0, 880, BarWidth, 200));
        for (var index = 0; index < RuneDungeonQuestTable.TimerRewards.Count; index++)
            Add(TimerReward(index).CenterAt((index + 1) * BarWidth / RuneDungeonQuestTable.TimerRewards.Count - CellSize / 2, 112));
    }

    /// <summary>Checked off once the hero has lasted that long.</summary>
    private Node TimerReward(int index)
    {
        bool IsEarned() => index < _battle.BattleWaveLevel;
        return RewardCell(() => RuneDungeonQuestTable.TimerRewards[index], CellSize).With(
            Label("txtRewardTime", () => (index + 1) * RuneDungeonQuestTable.SecondsPerReward, FormatTime)
                .Styled(TextStyles.Small.Outlined()).Pinned(0.5f, 1, 0, -36),
            Icon("ui_check", 56).Centered().ShownWhile(IsEarned))
            .Bound(IsEarned, static (cell, isEarned) =>
            {
                if (isEarned)
                    cell.Animate(0.3f, Easing.Pop, progress => cell.Scale = new Vector2(progress));
            });
    }

    private static string FormatTime(int seconds) => TimeUtils.ToMMSS(seconds, isCountdown: false);

    private int GetFinalCountdown() => _battle.BattleRemainTime is > 0 and <= CountdownFrom and var remaining ? (int)MathF.Ceiling(remaining) : 0;
}
