using Zelk.Templates;

namespace GameFramework;

/// <summary>A pool of clones of one template object.</summary>
public class SceneObjectPool(SceneObject template, Transform? parent, Transform? spawnContainer = null)
    : ScenePool<SceneObject>(template, template, parent, spawnContainer)
{
    public override SceneObject CreateInstance() => Template.Clone(PoolContainer);

    /// <summary>Hands an instance out under the pool's own container, at its plain size.</summary>
    public SceneObject GetInstance(bool active)
    {
        var instance = GetInstance();
        instance.Transform.SetParent(PoolContainer);
        instance.Transform.LocalScale = Vector3.One;
        instance.SetActive(active);
        return instance;
    }

    private protected override SceneObject ObjectOf(SceneObject instance) => instance;

    private protected override void Prepare(SceneObject instance) => instance.Transform.LocalScale = Template.Transform.LocalScale;
}
