namespace Quorvane.Core;

public enum MasteryTag
{
    Normal = 0,
    Core = 1,
}
