namespace Quorvane.Core;

public static class CharacterTypeExtensions
{
    public static bool IsMonster(this CharacterType type) => type is >= CharacterType.Monster_Normal and <= CharacterType.Monster_Minion;
}
