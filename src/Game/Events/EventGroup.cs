namespace Quorvane.Events;

public enum EventGroup
{
    RushEvent = 0,
    Minigame = 1,
    Seasonal = 2,
}
