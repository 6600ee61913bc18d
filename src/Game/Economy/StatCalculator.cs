namespace Quorvane.Economy;

public static partial class StatCalculator
{
    /// <summary>How strong the player's hero is, in one number.</summary>
    public static ReactiveProperty<BigNumber> BattlePower => Session.State<PlayerStats>().BattlePower;

    private sealed class PlayerStats
    {
        public ReactiveProperty<BigNumber> BattlePower { get; } = new();
    }
}
