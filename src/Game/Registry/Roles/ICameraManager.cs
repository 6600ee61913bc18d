namespace Quorvane.Registry;

public interface ICameraManager
{
    SceneObject GetMainCam();
}
