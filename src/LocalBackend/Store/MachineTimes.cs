namespace Quorvane.LocalBackend;

/// <summary>What the machine's clock has shown: last, at the highest, and up to where time behind the highest has counted.</summary>
internal readonly record struct MachineTimes(long Last, long Highest, long Counted);
