namespace Quorvane.Tests.Registry;

/// <summary>These copies are written out member by member. A new member must not get lost there.</summary>
public sealed class CopyTests
{
    [Fact]
    public void A_copied_hit_keeps_every_value()
    {
        var (hit, filler) = (new DamageInfo(null!, default, default, 0, 0, 0, false, default, false), new Filler());
        foreach (var field in typeof(DamageInfo).GetFields().Where(static field => field.Name != nameof(DamageInfo.Attacker)))
            field.SetValue(hit, filler.Make(field.FieldType));
        // Not copied: the target sets it.
        hit.WasFirstHit = false;

        Assert.Equal(Values(hit), Values(hit.Clone()));

        static IEnumerable<(string, object?)> Values(DamageInfo hit) =>
            typeof(DamageInfo).GetFields().Select(field => (field.Name, field.GetValue(hit)));
    }

    [Fact]
    public void A_copied_piece_keeps_everything_but_its_id_and_lock()
    {
        var piece = new Filler().Make<EquipmentSave>();

        Assert.Equivalent(piece, new EquipmentSave(piece) { Id = piece.Id, IsLocked = piece.IsLocked });
    }
}
