using System.Runtime.CompilerServices;

namespace Quorvane.Combat;

/// <summary>Leads fighters and skills to the running battle.</summary>
public static class BattleContext
{
    /// <summary>None outside battles. Only battles are ever set, so nothing is checked: fighters ask for it many times a frame.</summary>
    public static IBattle? Current
    {
        get => Unsafe.As<IBattle?>(Session.Current.Battle);
        set => Session.Current.Battle = value;
    }
}
