namespace Quorvane.Battle;

/// <summary>What the player has equipped right now. Each service places its own records here and keeps them current.</summary>
public sealed class StatData : IStatData
{
    public UpgradeSaveData Upgrade { get; set; } = new();

    public CharacterDataContainer? SelectedCharacter { get; set; }

    public UserSimpleStatData GetUserSimpleStatData() => new() { Upgrade = Upgrade.GetTotalStatLevel() };
}
