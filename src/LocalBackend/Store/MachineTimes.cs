namespace Quorvane.LocalBackend;

/// <summary>Readings of the machine's clock: the last one and the highest one.</summary>
/// <param name="Counted">Below the highest reading, time up to here has been counted and doesn't count again.</param>
internal readonly record struct MachineTimes(long Last, long Highest, long Counted);
