namespace Quorvane.Core;

public enum PortraitType
{
    None = -1,
    PortraitImage = 0,
    PortraitBackground = 1,
    PortraitFrame = 2,
}
