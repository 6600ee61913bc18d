namespace Quorvane.Tests;

/// <summary>A hero whose stats others can't see.</summary>
internal sealed class NoStats : IStatData
{
    public UserSimpleStatData GetUserSimpleStatData() => new();
}
