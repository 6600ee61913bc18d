using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public sealed class LiveStateTests
{
    [Fact]
    public void A_play_time_quest_is_marked_as_soon_as_it_is_complete()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var saves = Main.Instance.Get<SaveManager>();
        var quest = Main.Instance.Get<RepeatQuestManager>().QuestDataTable.Single(static quest => quest.Type == QuestType.PlayTime);
        saves.AddPlayTime((long)(quest.GetCurrentGoal() - saves.GetPlayTime()) - 2);
        quest.CheckBadge();

        Main.Instance.Get<TimerManager>().UpdateTimers(2 * TimeUtils.OneMinuteSecond);

        Assert.True(quest.IsBadge.Value);
    }

    [Theory]
    [InlineData(UserStateType.Play, "another", ExitType.DuplicatedDevice)]
    [InlineData(UserStateType.Ban, "", ExitType.Ban)]
    [InlineData(UserStateType.Checking, "", ExitType.Checking)]
    public void A_player_signed_in_elsewhere_or_banned_leaves_the_game(UserStateType state, string device, ExitType reason)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        SubscribeData.UserInfo.Value = new UserInfo { uid = "me", userState = state, deviceId = device + DeviceIdentity.Id };
        Assert.Equal((reason, true), (GameSceneConfig.ExitData.Reason, GameSceneConfig.Instance.IsChanging));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void An_account_has_room_for_three_heroes(int heroes, bool hasRoom)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        SubscribeData.UserInfo.Value = new UserInfo
        {
            uid = "me",
            deviceId = DeviceIdentity.Id,
            subUsers = Enumerable.Range(0, heroes)
                .ToDictionary(static index => index, static index => new SubUserInfo { userIndex = index, numberId = index + 1 }),
        };
        stage.Screens.Pop(PopupType.Popup_ServerSelect);
        stage.Step(0.1f);
        Assert.Equal(hasRoom, stage.Tree.Press("btnNewCharacter"));
    }

    [Fact]
    public void A_current_present_comes_once_the_account_is_known_and_the_next_one_follows()
    {
        using var stage = new GameStage();
        var noon = TimeUtils.GetCurrentDateTime().Date.AddHours(12 - TimeUtils.PlusKoreaHour);
        TimeUtils.UpdateServerTime(TimeUtils.DateTimeToTimestamp(noon));
        stage.EnterLobby();
        Assert.Empty(stage.Mails.Stored);
        foreach (var _ in new[] { "arrives", "changes" })
            SubscribeData.UserInfo.Value = new UserInfo { uid = "me", deviceId = DeviceIdentity.Id };
        Assert.Single(stage.Mails.Stored);
        TimeUtils.UpdateServerTime(TimeUtils.DateTimeToTimestamp(noon.AddDays(1)));
        Main.Instance.Get<TimerManager>().UpdateTimers(2 * TimeUtils.OneMinuteSecond);
        Assert.Equal(2, stage.Mails.Stored.Count);
    }

    [Fact]
    public void A_slow_machine_is_spared_half_the_frames()
    {
        using var stage = new GameStage();
        var window = new TestWindow();
        stage.Tree.Device = window;
        Main.Instance.Get<SettingManager>().LowQuality = true;
        stage.EnterLobby();
        Assert.Equal(30, window.FrameRate);
        stage.Screens.Pop(PopupType.Popup_Settings);
        foreach (var rate in new[] { 60, 30 })
        {
            stage.Tree.Press("toggleLowQuality");
            Assert.Equal(rate, window.FrameRate);
        }
    }
}
