namespace Quorvane.Core;

public static class ItemTraceExtension
{
    /// <summary>Whether the source only gives back what an earlier action took.</summary>
    public static bool IsReturnTrace(this ItemTrace source) => source is
        ItemTrace.EquipmentInitLevel or ItemTrace.EquipmentDownGrade or ItemTrace.MasteryReset or ItemTrace.EquipmentReset;
}
