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

        Assert.DoesNotContain([.. monsters, .. weapons, .. relics], name => name != "None" && !sprites.Contains(name));
    }

    [Fact]
    public void Everything_that_can_be_held_learned_or_visited_has_an_icon()
    {
        using var session = new Session(new World());
        var sprites = ImageUtil.Sprites = SpriteStore.Load();
        var icons = new List<(string Value, string? Icon)>();
        Ask<CurrencyType>(value => value.GetImage());
        Ask<EventCurrencyType>(value => value.GetImage());
        Ask<ViewLocale>(value => value.GetImage());
        Ask<StatType>(value => value.GetStatImageName());
        Ask<AbilityType>(value => value.GetImage());
        Ask<SkillAttribute>(value => value.GetImage());
        Ask<PvpTier>(value => value.GetImage());
        Ask<Tier>(value => value.GetImage());
        icons.AddRange(EquipmentKeyHelper.GetAllTypes().Select(key => (key.ToString(), (string?)key.ToString())));
        icons.AddRange(new SkillManager().GetAllSkills().Values.Select(skill => (skill.SkillKey.ToString(), (string?)SkillIcons.NameOf(skill))));

        // The fallback icon is a statue's.
        Assert.Equal("", string.Join(" ", icons.Where(static row => row.Icon is null).Select(static row => row.Value)));
        Assert.DoesNotContain(icons, row => row.Icon is { } icon && (icon == "Statue_SkillCastSpeedIncrease" || !sprites.Contains(icon)));

        void Ask<T>(Func<T, Sprite?> icon) where T : struct, Enum =>
            icons.AddRange(Enum.GetValues<T>().Where(value => value.ToString() != "None").Select(value => ($"{typeof(T).Name}.{value}", icon(value)?.Name)));
    }
}
