using Quorvane.Tests.Ui;
namespace Quorvane.Tests.Events;
public sealed class TmpSheet : IExhibit
{
    public Node Build()
    {
        var g = Group(new Box(Palette.Panel).Filling());
        var v = 2;
        for (var i = 0; i < 11; i++, v *= 2)
            g.Add(Icon("harvest_soil", 160).At(20 + i % 6 * 172, 20 + i / 6 * 172), Icon($"harvest_tile_{v}", 148).At(26 + i % 6 * 172, 26 + i / 6 * 172));
        g.Add(Icon("harvest_wild", 160).At(20 + 5 * 172, 192));
        for (var i = 1; i < 7; i++) g.Add(Icon("dice_face_" + i, 110).At(20 + i * 130, 370));
        g.Add(new Image("blackjack_hall").At(128, 500, 824, 720), new FigureImage("Tuskel") { IsMirrored = true }.At(140, 620, 300, 300), new Image("blackjack_statue").At(620, 590, 310, 310),
            new Image("blackjack_table").At(128, 890, 824, 330));
        g.Add(new Image("blackjack_card_player").At(200, 950, 180, 224), new Image("blackjack_card_statue").At(700, 950, 180, 224), new Image("blackjack_card_back").At(450, 1240, 180, 224));
        var x = 20;
        foreach (var n in "Spirit_Ice Spirit_Fire Spirit_Light burst_Fire burst_Light crit ring rays".Split(' ')) { g.Add(Icon(n, 120).At(x, 1500)); x += 130; }
        return g.Filling();
    }
}
