using System.Globalization;

namespace Quorvane.Social;

/// <summary>A goal that honors the first to reach it.</summary>
public sealed record HonorSlot(HonorContentType Type, int Milestone)
{
    public string Key { get; } = string.Create(CultureInfo.InvariantCulture, $"{Type}_{Milestone:D4}");
}
