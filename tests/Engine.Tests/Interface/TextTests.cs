using Engine.Graphics;
using Engine.Interface;
using Engine.Scene;
using Engine.Text;

namespace Engine.Tests.Interface;

public sealed class TextTests
{
    [Theory]
    [InlineData("<color=#FFDA50>6s</color> a <size=40>big</size> one", "6s a big one")]
    [InlineData("3 < 4 and <3, <b>, </color>", "3 < 4 and <3, <b>, </color>")]
    [InlineData("one<br>two", "one\ntwo")]
    [InlineData("<color=red>x</color>", "<color=red>x</color>")]
    public void Only_known_markup_is_parsed(string source, string plain) => Assert.Equal(plain, new RichText(source).Plain);

    [Fact]
    public void Texts_shrink_first_and_then_break()
    {
        using var test = new TestTree();
        var width = Show(test, "Wiederherstellung", Node.Auto, Node.Auto).Width;
        Assert.True(Show(test, "Wiederherstellung", width, 40).Fits);
        Assert.True(Show(test, "Wiederherstellung", width * 0.85f, 40).Fits);
        Assert.False(Show(test, "Wiederherstellung", width * 0.7f, 40).Fits);
        Assert.True(Show(test, "Fortschritt Wiederherstellung", width, 84).Fits);
        Assert.False(Show(test, "Fortschritt Wiederherstellung", width, 40).Fits);
    }

    [Fact]
    public void East_Asian_texts_break_anywhere_but_not_before_a_full_stop()
    {
        using var fonts = new FontSet(HanForms.Simplified);
        var shapedText = new ShapedText(fonts, new RichText("每六秒落下一颗陨石。"), TestTree.Plain);
        Assert.Equal(2, shapedText.Break(9 * 30).LineCount);
        Assert.Equal(8 * 30, shapedText.Break(9 * 30).Size.X, 1f);
    }

    [Theory]
    [InlineData("敵を倒すたびに少し強くなります。", 14, 9)]
    [InlineData("よい装備を手に入れましょう。", 13, 7)]
    [InlineData("順位に応じた報酬。", 7, 6)]
    [InlineData("ひとりでにふさがります。", 6, 6)]
    public void Japanese_lines_end_with_a_phrase_unless_they_get_too_short(string text, int maxLetters, int letters)
    {
        using var fonts = new FontSet(HanForms.Japanese);
        Assert.Equal(letters * 30, new ShapedText(fonts, new RichText(text), TestTree.Plain).Break(maxLetters * 30).Size.X, 1f);
    }

    [Theory]
    [InlineData(HanForms.Japanese, HanForms.Simplified, false)]
    [InlineData(HanForms.Simplified, HanForms.Traditional, false)]
    [InlineData(HanForms.Korean, HanForms.Japanese, true)]
    public void Han_characters_take_the_forms_of_their_country_and_Latin_stays_the_same(HanForms first, HanForms second, bool isLatin)
    {
        Assert.Equal(isLatin, Draw(first).SequenceEqual(Draw(second)));

        byte[] Draw(HanForms han) => TextTests.Draw(isLatin ? "Rg5" : "骨直", new FontSet(han));
    }

    [Theory]
    [InlineData("A", "B")]
    [InlineData("한", "글")]
    [InlineData("直", "骨")]
    public void A_machine_without_our_fonts_uses_its_own(string first, string second)
    {
        Assert.NotEqual(Draw(first), Draw(second));

        byte[] Draw(string text) => TextTests.Draw(text, new FontSet(HanForms.Korean, ["No Such Font"], ["Nor This One"]));
    }

    [Fact]
    public void Links_react_where_they_are_drawn()
    {
        using var test = new TestTree();
        var label = Show(test, "See <link=\"burn\">Burn</link> there", 600, 40);
        label.Align = TextAlign.Left;
        var clicked = "";
        label.LinkClicked = id => clicked += id;
        var link = label.RectOf("burn");
        test.Click(link.MidX, link.MidY);
        test.Click(link.Right + 20, link.MidY);
        // A drag isn't a click.
        test.Drag(link.Left + 2, link.MidY, link.Right - 2, link.MidY);
        Assert.Equal("burn", clicked);
    }

    [Fact]
    public void A_button_can_be_clicked_beside_a_link_on_it()
    {
        using var test = new TestTree();
        var label = Show(test, "<link=\"burn\">Burn</link>", 600, 200);
        label.LinkClicked = static _ => { };
        var card = new Button().At(0, 0, 600, 200);
        label.Parent!.Add(card);
        card.Add(label);
        test.Tree.Refresh();
        Assert.True(test.Tree.IsReachable(label, new(300, 100)));
        Assert.Equal(new(300, 20), test.Tree.ClickPointOf(card));
    }

    private static byte[] Draw(string text, FontSet fonts)
    {
        using var tree = new NodeTree(new World(), new SpriteStore(), fonts);
        tree.Root.Add(new Label(TestTree.Plain with { Size = 400 }) { Text = text });
        using var picture = tree.TakePicture(270);
        return picture.PeekPixels().GetPixelSpan().ToArray();
    }

    private static Label Show(TestTree test, string text, float width, float height)
    {
        var label = new Label(TestTree.Plain) { Text = text }.At(0, 0, width, height);
        test.Tree.Root.Add(label);
        test.Tree.Refresh();
        return label;
    }
}
