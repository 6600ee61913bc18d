using Engine.Graphics;

namespace Quorvane.Tests.Art;

public sealed class DrawingTests
{
    [Fact]
    public void Every_monster_weapon_and_relic_has_a_drawing()
    {
        var sprites = SpriteStore.Load();
        var monsters = Enum.GetNames<MonsterKey>();
        var weapons = Enum.GetValues<EquipmentKey>().Where(key => key.IsEquipment() && key.HasFlag(EquipmentKey.WeaponSlot)).Select(key => key.ToString());
        var relics = Enum.GetNames<RelicKey>();

        Assert.DoesNotContain([.. monsters, .. weapons, .. relics], name => name != "None" && !sprites.Knows(name));
    }
}
