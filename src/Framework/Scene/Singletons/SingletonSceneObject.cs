namespace GameFramework;

/// <summary>Finds or makes scene objects by name.</summary>
public static class SingletonSceneObject
{
    private const string s_objName = "SingletonObject";

    public static SceneObject getObject(string? name = null) => SceneObject.Find(name ?? s_objName) ?? new SceneObject(name ?? s_objName);
}
