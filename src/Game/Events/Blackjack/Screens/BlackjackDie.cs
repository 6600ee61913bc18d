namespace Quorvane.Events;

internal sealed class BlackjackDie : Image
{
    public const float FlightTime = 0.55f;

    private const int FaceCount = 6;
    private const int ShownFaceCount = 14;

    /// <summary>Fraction of the flight before its only bounce.</summary>
    private const float LandingProgress = 0.7f;

    public BlackjackDie() : base("dice_face_1") => this.Sized(116, 116);

    /// <param name="side">Where it comes from: -1 for the left, 1 for the right.</param>
    public void Throw(int face, int side, float flightTime)
    {
        Animate(flightTime, Easing.Linear, progress =>
        {
            Shift = new Vector2(side * 260 * (1 - Ease.At(Easing.QuadOut, progress)), -HeightAt(progress));
            Rotation = side * -720 * (1 - Ease.At(Easing.QuadOut, progress));
            // The faces change ever more slowly, ending on the one rolled.
            Sprite = "dice_face_" + ((face + ShownFaceCount - 1 - (int)(ShownFaceCount * Ease.At(Easing.QuadOut, progress) * 0.999f)) % FaceCount + 1);
        }).Then(() =>
        {
            Reset(face);
            Animate(0.12f, Easing.Swing, progress => Scale = new Vector2(1 + 0.18f * progress));
        });
    }

    public void Reset(int face)
    {
        Sprite = "dice_face_" + face;
        (Shift, Rotation, Scale) = (Vector2.Zero, 0, Vector2.One);
    }

    private static float HeightAt(float progress) => progress < LandingProgress
        ? 220 * Ease.At(Easing.Swing, progress / LandingProgress)
        : 36 * Ease.At(Easing.Swing, (progress - LandingProgress) / (1 - LandingProgress));
}
