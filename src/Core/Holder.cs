namespace Quorvane.Core;

/// <summary>A nullable value of the running game, which <see cref="Session.State{T}"/> keeps for a static member.</summary>
public sealed class Holder<T> where T : class
{
    public T? Value { get; set; }
}
