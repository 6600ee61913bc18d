namespace Quorvane.Core;

/// <summary>One thing of the running game, or none yet; <see cref="Session.State{T}"/> keeps it for the static member that leads there.</summary>
public sealed class Holder<T> where T : class
{
    public T? Value { get; set; }
}
