namespace Quorvane.Desktop;

/// <summary>What the command line is answered instead of a game, with the code with which the program ends.</summary>
internal sealed class Answer(int code, string text) : Exception(text)
{
    public int Code => code;
}
