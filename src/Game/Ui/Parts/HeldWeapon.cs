namespace Quorvane.Ui;

public static class HeldWeapon
{
    private const float Handle = 0.8f;

    /// <summary>Puts a weapon into a fighter's hand, and daggers into both.</summary>
    public static void Hold(this FigureImage figure, EquipmentKey? weapon)
    {
        var type = weapon?.GetEquipmentType();
        figure.Held = weapon is null or EquipmentKey.None ? "" : weapon.Value.ToString();
        figure.Grip = type is EquipmentType.Sword or EquipmentType.Dagger ? Handle : 0.5f;
        figure.HoldsTwo = type is EquipmentType.Dagger;
    }
}
