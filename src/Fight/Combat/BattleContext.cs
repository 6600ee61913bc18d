namespace Quorvane.Combat;

/// <summary>Leads fighters and skills to the running battle.</summary>
public static class BattleContext
{
    /// <summary>None outside battles.</summary>
    public static IBattle? Current
    {
        get => (IBattle?)Session.Current.Battle;
        set => Session.Current.Battle = value;
    }
}
