using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class PortraitTests
{
    [Theory]
    [InlineData(3, 12, 7, 3_012_007)]
    [InlineData(1200, -4, 999, 999_000_999)]
    public void A_portrait_code_packs_three_parts(int image, int background, int frame, int code)
    {
        Assert.Equal(code, PortraitCode.Encode(image, background, frame));
        Assert.Equal((Math.Clamp(image, 0, 999), Math.Clamp(background, 0, 999), Math.Clamp(frame, 0, 999)), PortraitCode.Decode(code));
    }

    [Fact]
    public void A_portrait_part_can_be_used_only_once_it_is_unlocked()
    {
        using var stage = new GameStage();
        var portraits = Main.Instance.Get<PortraitManager>();
        stage.Screens.Pop(PopupType.Popup_SettingPortrait);
        var closed = portraits.GetList(PortraitType.PortraitFrame).First(part => !portraits.IsUnlocked(part.Type, part.PKey));
        Assert.False(portraits.SetUse(closed.Type, closed.PKey));

        stage.Items.Add(new PortraitItem(closed), ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.PvpTierPortrait);
        Assert.True(portraits.SetUse(closed.Type, closed.PKey));
        Assert.Equal(closed.PKey, PortraitCode.Decode(portraits.GetPortraitCode()).Frame);
    }

    [Fact]
    public void Meeting_a_monster_unlocks_its_portrait()
    {
        using var stage = new GameStage();
        var portraits = Main.Instance.Get<PortraitManager>();
        var parts = portraits.GetList(PortraitType.PortraitImage).Where(static part => part.UnlockType is PortraitUnlockType.MonsterCodex).ToList();
        Assert.Empty(Enum.GetValues<MonsterKey>().Except([MonsterKey.None]).Select(static key => key.ToString()).Except(parts.Select(static part => part.UnlockParam)));
        var part = parts.First(part => !portraits.IsUnlocked(part.Type, part.PKey));
        Main.Instance.Get<StageManager>().Record!.FindMonsterList.Add(part.UnlockParam!);
        Assert.True(portraits.IsUnlocked(part.Type, part.PKey));
    }

    [Fact]
    public void Reaching_a_tier_unlocks_its_portraits_and_those_below()
    {
        using var stage = new GameStage();
        var portraits = Main.Instance.Get<PortraitManager>();
        portraits.GrantPvpTierPortraits(PvpTier.Gold);
        Assert.All(portraits.GetList(PortraitType.PortraitFrame).Where(static part => part.RewardTier is not PvpTier.Unrank),
            part => Assert.Equal(part.RewardTier <= PvpTier.Gold, portraits.IsUnlocked(part.Type, part.PKey)));
    }

    [Fact]
    public void Earlier_seasons_unlock_their_parts_and_a_locked_part_is_replaced()
    {
        using var stage = new GameStage();
        var portraits = Main.Instance.Get<PortraitManager>();
        var (bronze, silver) = (KeyOf(PvpTier.Bronze), KeyOf(PvpTier.Silver));
        var save = new SaveData { PlayData = new PlayData { Portrait = new PortraitSaveData(), RepeatQuest = new RepeatQuestSaveData() } };
        save.PlayData.RepeatQuest.quests.Add(new QuestSaveData { key = "ReachPvpTier", Progress = (int)PvpTier.Bronze });
        save.PlayData.Portrait.SetUse(PortraitType.PortraitFrame, silver);
        portraits.InitSaveData(save, new StatData());
        Assert.Equal((true, false, 0), (
            portraits.IsUnlocked(PortraitType.PortraitFrame, bronze), portraits.IsUnlocked(PortraitType.PortraitFrame, silver),
            portraits.GetUsed(PortraitType.PortraitFrame)));

        int KeyOf(PvpTier tier) => portraits.GetList(PortraitType.PortraitFrame).First(part => part.RewardTier == tier).PKey;
    }
}
