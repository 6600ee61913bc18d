namespace Quorvane.Tests;

/// <summary>Stands for a hero of whom others see nothing.</summary>
internal sealed class NoStats : IStatData
{
    public UserSimpleStatData GetUserSimpleStatData() => new();
}
