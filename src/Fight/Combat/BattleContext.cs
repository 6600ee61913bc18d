using System.Runtime.CompilerServices;

namespace Quorvane.Combat;

/// <summary>Gives access to the running battle.</summary>
public static class BattleContext
{
    /// <summary>Null outside battles. Read many times a frame, so the type isn't checked; only battles are ever set.</summary>
    public static IBattle? Current
    {
        get => Unsafe.As<IBattle?>(Session.Current.Battle);
        set => Session.Current.Battle = value;
    }
}
