namespace Quorvane.Combat;

/// <summary>Leads fighters and skills to the running battle.</summary>
public sealed class BattleContext
{
    private IBattle? _battle;

    /// <summary>None outside battles.</summary>
    public static IBattle? Current
    {
        get => Session.State<BattleContext>()._battle;
        set => Session.State<BattleContext>()._battle = value;
    }
}
