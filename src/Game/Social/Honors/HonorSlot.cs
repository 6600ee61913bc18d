using System.Globalization;

namespace Quorvane.Social;

/// <summary>A goal for which the first who reaches it is honored.</summary>
public sealed record HonorSlot(HonorContentType Type, int Milestone)
{
    public string Key { get; } = string.Create(CultureInfo.InvariantCulture, $"{Type}_{Milestone:D4}");
}
