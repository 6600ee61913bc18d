namespace Quorvane.Core;

public enum CharacterKey
{
    Tuskel = 0,
    LesserPanda = 1,
}
