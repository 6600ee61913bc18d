using Newtonsoft.Json;

namespace Quorvane.Core;

/// <summary>When the server last began a new day, hour, week and month (Unix milliseconds), and the number of its week.</summary>
public record struct TimeChangeData(long Day, long Hour, long Week, long Month, long WeekCount)
{
    [JsonIgnore]
    public readonly bool IsEmpty => Day == 0 && Hour == 0 && Week == 0 && Month == 0;
}
