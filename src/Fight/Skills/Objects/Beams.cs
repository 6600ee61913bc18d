namespace Quorvane.Skills;

/// <summary>Beams in the colors of an element.</summary>
internal static class Beams
{
    public static BeamView Of(SkillAttribute element, bool isZigzag = false)
    {
        var beam = new BeamView { Order = 8, IsZigzag = isZigzag, Width = isZigzag ? 0.42f : 1 };
        beam.SetElement(element);
        return beam;
    }

    public static void SetElement(this BeamView beam, SkillAttribute element)
    {
        var colors = ElementColors.Of(element);
        (beam.Deep, beam.Main, beam.Hot) = (colors.Deep, colors.Main, colors.Hot);
        beam.Flare = beam.IsZigzag ? "" : "burst_" + element;
    }
}
