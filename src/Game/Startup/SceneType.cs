namespace Quorvane.Startup;

public enum SceneType
{
    LandingScene = 0,
    GameScene = 1,
}
