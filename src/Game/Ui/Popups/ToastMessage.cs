using System.Text;
using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>A short message that stays just long enough to be noticed and read.</summary>
internal sealed class ToastMessage : Flow
{
    private const float SecondsToNotice = 1.5f;

    /// <summary>Bytes of UTF-8, because a message takes about as many in every language. In Chinese, it has only a third of the letters.</summary>
    private const float BytesPerSecond = 20;

    public ToastMessage(string message, string subject, SKColor color, Node? picture) : base(isRow: true)
    {
        Subject = subject;
        this.Spaced(24).Padded(48, 18).OnPill().With(picture, Label("txtMessage", () => message).Colored(color))
            .WhenShown(toast => toast.Play(SecondsToNotice + Encoding.UTF8.GetByteCount(message) / BytesPerSecond));
    }

    public string Subject { get; }

    protected override Vector2 MeasureContent(float maxWidth) => base.MeasureContent(Math.Min(maxWidth, 960));

    private void Play(float duration)
    {
        this.Animate(0.16f, Easing.BackOut, progress => (Opacity, Scale) = (Math.Min(1, progress), new Vector2(float.Lerp(0.8f, 1, progress))));
        this.Animate(0.24f, Easing.Linear, progress => Opacity = progress > 0 ? 1 - progress : Opacity).After(duration).Then(() => Parent?.Remove(this));
    }
}
