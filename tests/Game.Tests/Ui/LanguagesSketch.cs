namespace Quorvane.Tests.Ui;

/// <summary>One sentence and one button in each of the ten languages.</summary>
public sealed class LanguagesSketch : IExhibit
{
    private static readonly (string Text, string Button)[] Languages =
    [
        ("Every 6s a meteor crashes into the crowd.", "Equip best"),
        ("Alle 6 s schlägt ein Meteor in die dichteste Menge ein.", "Beste ausrüsten"),
        ("Toutes les 6 s, une météorite frappe la foule.", "Équiper le meilleur"),
        ("Cada 6 s un meteorito cae sobre la multitud.", "Equipar lo mejor"),
        ("A cada 6 s um meteoro cai sobre a multidão.", "Equipar melhor"),
        ("Cứ 6 giây, một thiên thạch rơi xuống đám đông.", "Trang bị tốt nhất"),
        ("6초마다 운석이 가장 많은 적에게 떨어집니다.", "최고 장비 장착"),
        ("6秒ごとに隕石が敵の群れに落下する。", "最強装備"),
        ("每6秒一颗陨石落入最密集的敌群。", "装备最佳"),
        ("每6秒一顆隕石落入最密集的敵群。", "裝備最佳"),
    ];

    public Node Build()
    {
        var rows = Column().Spaced(20);
        foreach (var (text, button) in Languages)
            rows.Add(Row(Paragraph("txt", () => text).Sharing(), Button("btn", () => { }, () => button).Sized(300, 108))
                .Spaced(24).Padded(24, 16).OnCard().Wide(1000));
        return Group(new Box(Palette.Panel).Filling(), rows.Centered()).Filling();
    }
}
