namespace Quorvane.Ui;

public static class HeldWeapon
{
    /// <summary>Puts a weapon into a fighter's hand, and daggers into both.</summary>
    public static void Hold(this FigureImage figure, EquipmentKey? weapon) => figure.Held = weapon?.GetEquipmentType() switch
    {
        EquipmentType.Sword => new HeldItem($"{weapon}", 0.72f, new Vector2(0.5f, 0.8f), 48),
        EquipmentType.Dagger => new HeldItem($"{weapon}", 0.6f, new Vector2(0.5f, 0.8f), 48, IsInBothHands: true),
        EquipmentType.Bow => new HeldItem($"{weapon}", 0.52f, new Vector2(0.3f, 0.42f), 180),
        EquipmentType.Shield => new HeldItem($"{weapon}", 0.5f, new Vector2(0.74f, 0.6f), 0),
        _ => null,
    };
}
