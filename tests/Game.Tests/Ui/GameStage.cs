namespace Quorvane.Tests.Ui;

/// <summary>A stage on which the game's services run, with the account of somebody who has played for weeks.</summary>
public sealed class GameStage : Stage
{
    public GameStage(LanguageCode language = LanguageCode.En) : base(language)
    {
        TimeUtils.UpdateServerTime(TimeUtils.GetLocalCurrentTime());
        Main.Instance.SetSaveData(SampleAccount.Create());
        Main.Instance.Init(new SampleStats());
        SampleAccount.RegisterServices(Main.Instance);
        Main.Instance.Get<SaveManager>()!.InitSaveData();
    }

    public ItemManager Items => Main.Instance.Get<ItemManager>()!;

    private sealed class SampleStats : IStatData
    {
        public UserSimpleStatData GetUserSimpleStatData() => new();
    }
}
